using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>A page's main purchase: amber, glowing and pulsing while the player can pay, dark otherwise. It can be clicked in both states.</summary>
public sealed class PurchaseButton : Component
{
    const float _kPulsePeriod = 1.4f;
    const float _kPulseGrowth = 0.025f;

    PageLight _prefGlow = null!;
    float _time;

    public Button Button { get; private set; } = null!;

    public bool IsAffordable { get; private set; }

    public static PurchaseButton Build(Rect parent, Spot spot, string caption, float textSize, Action does)
    {
        Rect place = parent.Place(spot, "Purchase");
        return place.GameObject.Add<PurchaseButton>(purchase =>
        {
            purchase._prefGlow = PageLight.Build(place, Middle(), PageLight.kWarm.Faded(0.35f), spot.Size.X * 0.7f, flat: 0.28f);
            purchase.Button = place.Button(ButtonKind.Main, Middle(spot.Size.X, spot.Size.Y), caption, size: textSize, does: does);
        });
    }

    public void SetAffordable(bool isAffordable)
    {
        IsAffordable = isAffordable;
        _prefGlow.Enabled = isAffordable;
        Button.Look = UserInterface.Current.Kit.Button(isAffordable ? ButtonKind.Main : ButtonKind.Quiet);
    }

    /// <summary>Writes one part of the price, in red when the player is short of it. Call <see cref="SetAffordable"/> first.</summary>
    public void ShowPrice(Label label, int price, int owned)
    {
        label.Text = price.ToThousands(' ');
        label.Color = owned < price ? K.redTextColor : Button.Look!.Ink;
    }

    protected override void OnFrame()
    {
        _time = IsAffordable ? (_time + Time.Delta) % _kPulsePeriod : 0f;
        float wave = (1f - MathF.Cos(_time * MathF.Tau / _kPulsePeriod)) / 2f;
        Button.Transform.LocalScale = new Vector2(1f + _kPulseGrowth * wave);
    }
}
