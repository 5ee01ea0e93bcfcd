/*
 * Shows one vision entry as a picture with a count below it. Both Prepare overloads load their own
 * picture and then call the private Show, which picks between the token frame and the enemy icon.
 * An entry can be prepared again with the other kind.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

/// <summary>Shows the progress made on one oracle vision: a token or enemy icon with a count.</summary>
public sealed class OracleVisionUIProgress : Component
{
    const float _kIconSize = 110f;

    TokenFrame _prefTokenFrame = null!;
    Image _prefIcon = null!;
    Label _prefCount = null!;

    public static OracleVisionUIProgress Build(Rect parent, Spot spot)
    {
        Rect place = parent.Place(spot with { Size = new Vector2(130f, 160f) }, "Vision");
        return place.GameObject.Add<OracleVisionUIProgress>(vision =>
        {
            vision._prefTokenFrame = TokenFrame.BuildPlain(place, Top(0f, _kIconSize, _kIconSize));
            // Takes the same place as the token frame, so the two must not be visible together.
            vision._prefIcon = place.Place(Top(0f, _kIconSize, _kIconSize), "Icon").GameObject.Add<Image>();
            vision._prefCount = place.Bold("", 34f, Bottom(0f, 130f, 44f)).In(Kit.Amber);
        });
    }

    public void Prepare(LibToken.Data tokenData, int count)
    {
        _prefTokenFrame.SetData(tokenData);
        Show(isToken: true, count);
    }

    public void Prepare(LevelObjectType npcType, int count)
    {
        // The type needs an entry in the map, which supplies the icon path.
        _prefIcon.Picture = AddressManager.I.GetSprite(LevelObject.kTypeInfoMap[npcType].mmIconPath);
        Show(isToken: false, count);
    }

    void Show(bool isToken, int count)
    {
        // Both pictures are set on each call, so nothing remains from an earlier Prepare of the
        // other kind.
        _prefTokenFrame.GameObject.SetActive(isToken);
        _prefIcon.Enabled = !isToken;
        _prefCount.Text = $"+{count}";
    }
}
