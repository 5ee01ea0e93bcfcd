/*
 * Shows an icon with a level's file name above its mode. Build creates the parts empty, and
 * Prepare fills them, as often as needed, so one instance can serve a reused list row. The icon
 * comes from the level object table: a fixed marker for player-made levels, otherwise the first
 * layout type of the level's world.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>Shows a level's name and mode, with a flag for a player-made level and the world's ground for a shipped one.</summary>
public sealed class PortalInfo : Component
{
    Image _prefPortal = null!;
    Label _prefTitle = null!;
    Label _prefMode = null!;

    public static PortalInfo Build(Rect parent, Spot spot)
    {
        Rect rect = parent.Place(spot, "Info");
        PortalInfo info = rect.GameObject.Add<PortalInfo>();
        info._prefPortal = rect.Place(Left(0f, 72f, 72f), "Icon").GameObject.Add<Image>();
        // Both texts start at 94, which leaves a gap of 22 after the icon of 72.
        info._prefTitle = rect.Bold("", 36f, AlongTop(46f, top: 12f, left: 94f));
        info._prefMode = rect.Text("", 28f, AlongTop(38f, top: 55f, left: 94f)).In(Kit.Cream);
        info._prefTitle.Align = info._prefMode.Align = Align.Start;
        return info;
    }

    public void Prepare(LevelMeta meta)
    {
        // Takes the first layout type, so each world used by a shipped level needs at least one,
        // and that type needs an entry in kTypeInfoMap.
        LevelObjectType icon = meta.isTemp ? LevelObjectType.DEV_MARK : World.GetLayoutTypes(meta.Visual)[0];
        _prefPortal.Picture = AddressManager.I.GetSprite(LevelObject.kTypeInfoMap[icon].mmIconPath);
        _prefTitle.Text = meta.baseFileName;
        _prefMode.Text = LevelMakerController.GetModeTitle(meta.Mode);
    }
}
