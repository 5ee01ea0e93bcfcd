namespace Brimquaver.Ui;

/// <summary>Shrinks a layout of fixed width when its parent is narrower, as in a 4:3 window.</summary>
public sealed class ScaleToFit : Component
{
    const float _kPageWidth = 1920f;

    /// <summary>Returns a centred rectangle of 1920 by 1080 units that always fits the page.</summary>
    public static Rect Build(Rect page, string name = "Layout")
    {
        Rect layout = page.Place(Spot.Middle(_kPageWidth, UserInterface.Height), name);
        layout.GameObject.Add<ScaleToFit>();
        return layout;
    }

    protected override void OnEnabled() => Fit();

    protected override void OnFrame() => Fit();

    void Fit()
    {
        Vector2 scale = new(MathF.Min(Get<Rect>()!.Parent!.Size.X / _kPageWidth, 1f));
        if (Transform.LocalScale != scale)
        {
            Transform.LocalScale = scale;
        }
    }
}
