using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>Marks a card as ready to upgrade or claim: its background turns golden and a gleam sweeps across it.</summary>
public sealed class GoldenAnimation : Component
{
    const float _kPeriod = 2.4f;

    /// <summary>The share of the period in which the gleam is on the card.</summary>
    const float _kSweepShare = 0.45f;

    /// <summary>Keeps the gleam off the frame and its cut corners.</summary>
    const float _kInset = 16f;

    static readonly Color _kGleam = PageLight.kGolden.Faded(0.3f);

    Image _prefTargetBg = null!;
    PageLight _prefGleam = null!;
    Picture? _spriteBgOff;
    Picture? _spriteBgOn;
    float _time;

    /// <summary>Adds the effect, hidden. Call it before the card's content is added, so that the gleam passes behind the content.</summary>
    /// <param name="golden">The kit picture that replaces the background while the effect is visible.</param>
    public static GoldenAnimation Build(Image background, string golden = "panel.svg#golden")
    {
        Rect overlay = background.Rect.Place(Fill(new Edges(_kInset, _kInset)), "Golden");
        overlay.IsFree = true;
        overlay.GameObject.Add<Mask>();
        PageLight gleam = PageLight.Build(overlay, Middle(), Color.Clear, radius: 90f, flat: 5f);
        GoldenAnimation effect = overlay.GameObject.Add<GoldenAnimation>(made =>
        {
            made._prefTargetBg = background;
            made._prefGleam = gleam;
            made._spriteBgOff = background.Picture;
            made._spriteBgOn = UserInterface.Current.Kit.Find(golden);
        });
        effect.SetVisible(false);
        return effect;
    }

    public void SetVisible(bool isVisible)
    {
        _prefTargetBg.Picture = isVisible ? _spriteBgOn : _spriteBgOff;
        GameObject.SetActive(isVisible);
    }

    protected override void OnFrame()
    {
        _time = (_time + Time.Delta) % _kPeriod;
        float progress = MathF.Min(_time / (_kPeriod * _kSweepShare), 1f);
        _prefGleam.Get<Rect>()!.AnchoredPosition = new Vector2((progress - 0.5f) * Get<Rect>()!.Size.X, 0f);
        _prefGleam.Color = _kGleam.Faded(MathF.Sin(progress * MathF.PI));
    }
}
