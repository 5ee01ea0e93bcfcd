namespace Brimquaver.Ui;

/// <summary>Scales its object down while the parent rectangle is narrower than the content needs.</summary>
public sealed class ShrinkToFit : Component
{
    float _prefWidth;

    /// <param name="width">The parent's width at which the content has its full size.</param>
    public static void Add(Rect content, float width) => content.GameObject.Add<ShrinkToFit>(fit => fit._prefWidth = width);

    protected override void OnEnabled() => Fit();

    protected override void OnFrame() => Fit();

    void Fit() => Transform.LocalScale = new Vector2((Get<Rect>()!.Parent!.Size.X / _prefWidth).Clamp01());
}
