namespace Brimquaver.Editor;

/// <summary>Draws a line at every world unit behind the level, and a stronger one at every fifth.</summary>
sealed class EditorGrid : Visual
{
    const int _kMajorEvery = 5;

    static readonly Color _kMinor = Color.Parse("#dcfff2").Faded(0.13f);
    static readonly Color _kMajor = Color.Parse("#dcfff2").Faded(0.3f);

    public override void Draw(Batch batch)
    {
        Camera camera = WorldView.Current.MainCamera;
        Box view = camera.View;
        float pixel = view.Height / camera.ScreenSize.Y;
        // Counted in steps, because far from the origin adding 1 to a float changes nothing.
        for (int i = 0; i <= view.Width; i++)
        {
            float x = MathF.Ceiling(view.Left) + i;
            batch.DrawBox(view with { Left = x, Right = x + pixel }, ColorAt(x));
        }
        for (int i = 0; i <= view.Height; i++)
        {
            float y = MathF.Ceiling(view.Bottom) + i;
            batch.DrawBox(view with { Bottom = y, Top = y + pixel }, ColorAt(y));
        }
    }

    static Color ColorAt(float coordinate) => coordinate % _kMajorEvery == 0f ? _kMajor : _kMinor;
}
