using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>Shows a hero or an ability as a medal, with its level and stars.</summary>
public sealed class TokenFrame : Component
{
    /// <summary>The medal's design size. Other sizes are scaled from it.</summary>
    const float _kSize = 154f;

    const float _kSignSize = 98f;
    const float _kLevelHeight = 44f;
    const float _kStarSize = 21f;

    StarRow _prefStars = null!;

    /// <summary>The medal's frame. Hidden for heroes, whose icons include one.</summary>
    Image _prefBg = null!;

    Image _prefIcon = null!;
    Image _prefHighlight = null!;
    Rect _prefLevelGroup = null!;
    Label _prefLevelText = null!;

    LibToken.Data? _data;

    /// <summary>Builds a medal that fills the spot. The level and stars extend below it.</summary>
    public static TokenFrame Build(Rect parent, Spot spot)
    {
        Rect place = parent.Place(spot, "Token");
        Rect card = place.Place(Middle(_kSize, _kSize), "Card");
        card.Transform.LocalScale = new Vector2(spot.Size.X / _kSize);
        Image highlight = card.Picture("control.svg#medal_light", Middle(_kSize * 1.3f, _kSize * 1.3f));
        Image medal = card.Picture("control.svg#medal", Fill());
        Image icon = card.Place(Middle(_kSize, _kSize), "Icon").GameObject.Add<Image>();
        Rect level = card.Plate("level", Bottom(-20f, 0f, _kLevelHeight), 0.42f).InRow(0f, new Edges(18f, 0f), Align.Middle);
        level.Get<LayoutGroup>()!.FitsWidth = true;
        Label text = level.Bold("", 27f, Next(0f, _kLevelHeight));
        StarRow stars = StarRow.Build(card, Bottom(-48f, 0f, _kStarSize), spacing: -2f);
        return place.GameObject.Add<TokenFrame>(frame =>
        {
            frame._prefHighlight = highlight;
            frame._prefBg = medal;
            frame._prefIcon = icon;
            frame._prefLevelGroup = level;
            frame._prefLevelText = text;
            frame._prefStars = stars;
            frame.SetHighlightVisible(false);
        });
    }

    /// <summary>Builds the medal without level and stars.</summary>
    public static TokenFrame BuildPlain(Rect parent, Spot spot)
    {
        TokenFrame frame = Build(parent, spot);
        frame.SetStarsVisible(false);
        frame.SetLabelVisible(false);
        return frame;
    }

    public void SetData(LibToken.Data data)
    {
        _data = data;
        _prefIcon.Picture = data.GetIconAddress() is { } address ? AddressManager.I.GetSprite(address) : null;
        _prefBg.Enabled = data.meta.libType != LibToken.LibType.HERO;
        _prefIcon.Rect.Size = new Vector2(_prefBg.Enabled ? _kSignSize : _kSize);
        SetLabelText($"{G.lang.levelShort} {data.level.v}");
        SetStarsCount(data.stars);
    }

    /// <summary>Shows that many gained stars out of the token's total.</summary>
    public void SetStarsCount(int stars) => _prefStars.Show(stars, _data?.meta.TotalStars ?? 0);

    /// <summary>Returns the star images from left to right. Call it after <see cref="SetData"/>.</summary>
    public IReadOnlyList<Image> GetStars() => _prefStars.Stars;

    public void SetStarsVisible(bool isVisible) => _prefStars.GameObject.SetActive(isVisible);

    /// <summary>Replaces the level text.</summary>
    public void SetLabelText(string text) => _prefLevelText.Text = text;

    public void SetLabelVisible(bool isVisible) => _prefLevelGroup.GameObject.SetActive(isVisible);

    /// <summary>Shows or hides the glow that marks a selected or new token.</summary>
    public void SetHighlightVisible(bool isVisible) => _prefHighlight.Enabled = isVisible;
}
