using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>Shows a hero or an ability as a medal, with its level and stars.</summary>
public sealed class TokenFrame : Component
{
    /// <summary>The medal's design size. Other sizes are scaled from it.</summary>
    const float _kSize = 154f;

    const float _kLightSize = _kSize * 1.3f;
    const float _kSignSize = 98f;
    const float _kLevelHeight = 44f;
    const float _kStarSize = 21f;

    StarRow _prefStars = null!;

    /// <summary>The medal's frame. Hidden for heroes, whose icons include one.</summary>
    Image _prefMedal = null!;

    /// <summary>The shadow that grounds a medal without a level label.</summary>
    Image _prefBg = null!;

    Image _prefIcon = null!;
    Image _prefHeroHighlight = null!;
    Image _prefCircleHighlight = null!;
    Rect _prefLevelGroup = null!;
    Label _prefLevelText = null!;

    bool _prefIsHighlightVisible;

    LibToken.Data? _data;

    bool IsHero => _data?.meta.libType == LibToken.LibType.HERO;

    /// <summary>Builds a medal that fills the spot. The level and stars extend below it.</summary>
    public static TokenFrame Build(Rect parent, Spot spot)
    {
        Rect place = parent.Place(spot, "Token");
        Rect card = place.Place(Middle(_kSize, _kSize), "Card");
        card.Transform.LocalScale = new Vector2(spot.Size.X / _kSize);
        Image shadow = card.Picture("control.svg#medal_shadow", Fill().Moved(0f, 6f));
        Image heroLight = card.Picture("control.svg#medal_rays", Middle(_kLightSize, _kLightSize));
        Image circleLight = card.Picture("control.svg#medal_light", Middle(_kLightSize, _kLightSize));
        Image medal = card.Picture("control.svg#medal", Fill());
        Image icon = card.Place(Middle(_kSize, _kSize), "Icon").GameObject.Add<Image>();
        Rect level = card.Plate("level", Bottom(-20f, 0f, _kLevelHeight), 0.42f).InRow(0f, new Edges(18f, 0f), Align.Middle);
        level.Get<LayoutGroup>()!.FitsWidth = true;
        Label text = level.Bold("", 27f, Next(0f, _kLevelHeight));
        StarRow stars = StarRow.Build(card, Bottom(-48f, 0f, _kStarSize), spacing: -2f);
        return place.GameObject.Add<TokenFrame>(frame =>
        {
            frame._prefHeroHighlight = heroLight;
            frame._prefCircleHighlight = circleLight;
            frame._prefBg = shadow;
            frame._prefMedal = medal;
            frame._prefIcon = icon;
            frame._prefLevelGroup = level;
            frame._prefLevelText = text;
            frame._prefStars = stars;
            frame.SetHighlightVisible(false);
            frame.SetLabelVisible(true);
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
        _prefMedal.Enabled = !IsHero;
        _prefIcon.Rect.Size = new Vector2(IsHero ? _kSize : _kSignSize);
        SetLabelText($"{G.lang.levelShort} {data.level.v}");
        SetStarsCount(data.stars);
        UpdateHighlight();
    }

    /// <summary>Shows that many gained stars out of the token's total.</summary>
    public void SetStarsCount(int stars) => _prefStars.Show(stars, _data?.meta.TotalStars ?? 0);

    /// <summary>Returns the star images from left to right. Call it after <see cref="SetData"/>.</summary>
    public IReadOnlyList<Image> GetStars() => _prefStars.Stars;

    public void SetStarsVisible(bool isVisible) => _prefStars.GameObject.SetActive(isVisible);

    /// <summary>Replaces the level text.</summary>
    public void SetLabelText(string text) => _prefLevelText.Text = text;

    public void SetLabelVisible(bool isVisible)
    {
        _prefLevelGroup.GameObject.SetActive(isVisible);
        _prefBg.Enabled = !isVisible;
    }

    /// <summary>Shows or hides the glow that marks a selected or new token.</summary>
    public void SetHighlightVisible(bool isVisible)
    {
        _prefIsHighlightVisible = isVisible;
        UpdateHighlight();
    }

    /// <summary>Shows the glow of the token's kind, if one is wanted: rays for a hero, a circle for an ability.</summary>
    public void UpdateHighlight()
    {
        _prefHeroHighlight.Enabled = _prefIsHighlightVisible && IsHero;
        _prefCircleHighlight.Enabled = _prefIsHighlightVisible && !IsHero;
    }
}
