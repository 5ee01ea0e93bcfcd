/*
 * Builds a round button as a stack of four pictures: light, disc, icon and ring. Build keeps
 * references to the light and the ring, so that HideEffect can later turn off just those two.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

/// <summary>A round portal button with a light behind its icon and a ring in front of it.</summary>
public sealed class AdventurePortalTileButton : Component
{
    const float _kSize = 150f;

    Image _prefBgEffect = null!;
    Image _prefFgEffect = null!;

    public static AdventurePortalTileButton Build(Rect parent, Spot spot, string icon, Action onClick)
    {
        Rect tile = parent.Place(spot with { Size = new Vector2(_kSize) }, "PortalTile");
        Image light = tile.Icon("control.svg#medal_light", _kSize * 1.35f, Middle());
        // The disc is the picture set here to catch pointers, so it gives the button its clickable
        // area.
        tile.Icon("control.svg#spell", _kSize, Middle()).CatchesPointers = true;
        tile.Icon(icon, _kSize * 0.6f, Middle());
        Image ring = tile.Icon("control.svg#spell_ready", _kSize * 1.03f, Middle());
        tile.GameObject.Add<Button>().Does(onClick);
        return tile.GameObject.Add<AdventurePortalTileButton>(button => (button._prefBgEffect, button._prefFgEffect) = (light, ring));
    }

    /// <summary>
    /// Leaves the disc, the icon and the click action in place.
    /// </summary>
    public void HideEffect() => _prefBgEffect.Enabled = _prefFgEffect.Enabled = false;
}
