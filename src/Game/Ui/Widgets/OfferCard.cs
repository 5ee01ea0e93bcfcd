using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>A clickable card in a pick-one choice. The hovered or focused card rises and lights up, and its button turns amber.</summary>
public abstract class OfferCard : Button
{
    const float _kRise = 20f;

    /// <summary>Duration of the highlight transition in seconds.</summary>
    const float _kLightTime = 0.1f;

    /// <summary>The parent of the card's content.</summary>
    protected Rect _prefBody = null!;

    /// <summary>The button-like plate that names the card's action.</summary>
    protected Rect _prefAction = null!;

    protected Image _prefCard = null!;

    Group _prefLitParts = null!;
    PageLight _prefLight = null!;
    bool _wasLit;
    float _light;

    /// <summary>True for the only card of a choice, which is always highlighted.</summary>
    public bool IsAlone { get; set; }

    protected virtual bool IsLit => IsAlone || (UserInterface.Current.Focus is { IsVisible: true } focus ? focus.Is(this) : IsHovered);

    /// <param name="fill">Adds the card's content.</param>
    protected static T Build<T>(Rect parent, Spot spot, Action<T> fill) where T : OfferCard, new()
    {
        Rect place = parent.Place(spot, "Card");
        place.GameObject.Add<Shade>().CatchesPointers = true;
        return place.GameObject.Add<T>(card =>
        {
            card.SquashPower = 0.05f;
            card.HasFocusFrame = false;
            card.FocusPriority = 2;
            card._prefBody = place.Place(Fill(), "Body");
            card._prefLight = PageLight.Build(card._prefBody, Middle(), Color.Clear, spot.Size.Y * 0.75f);
            card._prefCard = card._prefBody.Picture("card.svg#card", Fill(), 1f);
            card._prefLitParts = card._prefBody.Picture("card.svg#card_on", Fill(), 1f).GameObject.Add<Group>(static lit => lit.Alpha = 0f);
            card._prefAction = card._prefBody.Picture("button.svg#plain", Bottom(28f, 300f, 92f), 0.84f).Rect.InRow(10f, new Edges(0f, 8f, 0f, 18f), Align.Middle);
            fill(card);
        });
    }

    /// <param name="part">The background's name in card.svg.</param>
    /// <param name="isReplacedWhenLit">False keeps this background under the pointer too.</param>
    protected void SetCard(string part, bool isReplacedWhenLit = true)
    {
        _prefCard.Picture = UserInterface.Current.Kit.Find($"card.svg#{part}");
        _prefLitParts.GameObject.SetActive(isReplacedWhenLit);
    }

    /// <summary>Sets the text colors of the action plate, whose background is amber while <paramref name="isLit"/> is true.</summary>
    protected abstract void UpdateTextColors(bool isLit);

    protected void AnimatePop(float from, float time)
    {
        Transform.Pop(from, time);
        UpdateTextColors(_wasLit);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        bool isLit = IsLit;
        if (isLit != _wasLit)
        {
            _wasLit = isLit;
            _prefAction.Get<Image>()!.Picture = UserInterface.Current.Kit.Find(isLit ? "button.svg#main" : "button.svg#plain");
            UpdateTextColors(isLit);
        }
        float light = _light.TowardValue(Time.Delta / _kLightTime, isLit ? 1f : 0f);
        if (light != _light)
        {
            _light = light;
            _prefBody.AnchoredPosition = new Vector2(0f, _kRise * light.OutQuad());
            _prefLitParts.Alpha = light;
            _prefLight.Color = PageLight.kWarm.Faded(0.5f * light);
        }
    }
}
