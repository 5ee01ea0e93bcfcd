namespace Brimquaver.Ui;

/// <summary>Scales its object down while the parent rectangle is narrower than the content needs.</summary>
public sealed class ShrinkToFit : Component
{
    float _prefWidth;

    /// <param name="width">The parent's width at which the content has its full size.</param>
    public static void Add(Rect content, float width) => content.GameObject.Add<ShrinkToFit>(fit => fit._prefWidth = width);

    /// <summary>Returns a centred 16:9 rectangle that shrinks as a whole in narrower windows.</summary>
    public static Rect BuildPage(Rect page, string name = "Layout")
    {
        const float Width = 1920f;
        Rect layout = page.Place(Spot.Middle(Width, UserInterface.Height), name);
        Add(layout, Width);
        return layout;
    }

    protected override void OnEnabled() => Fit();

    protected override void OnFrame() => Fit();

    void Fit() => Transform.LocalScale = new Vector2((Get<Rect>()!.Parent!.Size.X / _prefWidth).Clamp01());
}
