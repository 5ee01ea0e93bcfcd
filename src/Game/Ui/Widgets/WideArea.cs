namespace Brimquaver.Ui;

/// <summary>
/// An area that zooms out a little to be as wide as in a 16:9 window, so that a list made for that width still fits a 16:10 or 3:2
/// window. In narrower windows it keeps its scale, and the list scrolls.
/// </summary>
public sealed class WideArea : Component
{
    const float _kWidth = 1920f;
    const float _kMinScale = 0.84f;

    public static Rect Build(Rect page, Spot spot)
    {
        Rect area = page.Place(spot).Place(Spot.Middle(), nameof(WideArea));
        area.GameObject.Add<WideArea>().Fit();
        return area;
    }

    protected override void OnEnabled() => Fit();

    protected override void OnFrame() => Fit();

    void Fit()
    {
        Rect rect = Get<Rect>()!;
        Vector2 room = rect.Parent!.Size;
        float scale = room.X / _kWidth is >= _kMinScale and < 1f ? room.X / _kWidth : 1f;
        Transform.LocalScale = new Vector2(scale);
        rect.Size = room / scale;
    }
}
