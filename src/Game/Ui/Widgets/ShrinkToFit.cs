namespace Brimquaver.Ui;

/// <summary>Scales its object down while the parent rectangle is narrower than the content needs.</summary>
public sealed class ShrinkToFit : Component
{
    float _prefMargin;

    /// <param name="margin">The room that the content needs on each side of its rectangle.</param>
    public static void Add(Rect content, float margin) => content.GameObject.Add<ShrinkToFit>(fit => fit._prefMargin = margin);

    /// <summary>Returns a centred 16:9 rectangle that shrinks as a whole in narrower windows.</summary>
    public static Rect BuildPage(Rect page, string name = "Layout")
    {
        Rect layout = page.Place(Spot.Middle(1920f, UserInterface.Height), name);
        Add(layout, margin: 0f);
        return layout;
    }

    protected override void OnEnabled() => Fit();

    protected override void OnFrame() => Fit();

    void Fit()
    {
        Rect rect = Get<Rect>()!;
        Transform.LocalScale = new Vector2((rect.Parent!.Size.X / (rect.Size.X + 2f * _prefMargin)).Clamp01());
    }
}
