namespace Brimquaver.Menu;

/// <summary>An additive light over the menu's backdrop that flares after an upgrade or a purchase. Its colour follows the adventure mode.</summary>
public sealed class BackHighlight : Component
{
    const float _kLength = 0.9f;
    const float _kPeakAlpha = 0.32f;

    /// <summary>Pages bring opaque backdrops of their own, which would hide a light below them.</summary>
    const int _kOrder = 1;

    PageLight _prefLight = null!;
    float _time;

    /// <summary>Builds the light, switched off.</summary>
    public static BackHighlight Build()
    {
        return Canvas.Build("BackHighlight", _kOrder, static page =>
        {
            PageLight light = PageLight.Build(page, Spot.Bottom(0f), Color.Clear, radius: 1500f, flat: 0.7f);
            light.GameObject.SetActive(false);
            light.GameObject.Add<BackHighlight>(highlight => highlight._prefLight = light);
        }).GameObject.GetAllBelow<BackHighlight>(activeOnly: false)[0];
    }

    public void Play()
    {
        _time = 0f;
        _prefLight.Color = Color.Clear;
        GameObject.SetActive(true);
    }

    protected override void OnFrame()
    {
        const float Rise = 0.12f;
        _time += Time.Delta;
        float progress = _time / _kLength;
        float strength = progress < Rise ? progress / Rise : MathF.Pow(MathF.Max(1f - progress, 0f) / (1f - Rise), 2f);
        _prefLight.Color = ModeStyle.Current.StartColor.Faded(_kPeakAlpha * strength);
        GameObject.SetActive(progress < 1f);
    }
}
