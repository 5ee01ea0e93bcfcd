namespace Brimquaver.Ui;

/// <summary>Builds a strip of a world's ground tiles for heroes to stand on in the UI.</summary>
public static class Podium
{
    /// <summary>The distance between tiles, in art pixels.</summary>
    const float _kSpacing = 117f;

    static readonly Vector2 _kSurface = new(0.5f, 0.86f);

    /// <param name="feet">The center of the podium's surface.</param>
    /// <param name="fronts">The number of front tiles. Back tiles fill the gaps between them.</param>
    public static void Build(Rect feet, World.Type world, int fronts, float scale)
    {
        string tiles = $"worlds/{WorldLook.GetGroup(world)}/tiles.svg#big_";
        for (int i = 1; i < fronts; i++)
        {
            Add(feet, tiles + "back", (2 * i - fronts) * _kSpacing * scale, scale, _kSurface);
        }
        for (int i = 0; i < fronts; i++)
        {
            bool isEdge = i == 0 || i == fronts - 1;
            Rect tile = Add(feet, tiles + (isEdge ? "edge" : "middle"), (2 * i + 1 - fronts) * _kSpacing * scale, scale, _kSurface);
            tile.Transform.LocalScale *= new Vector2(2 * i >= fronts ? -1f : 1f, 1f);
        }
    }

    /// <param name="foot">The sprite's pivot, which is placed on the surface.</param>
    public static Rect Add(Rect feet, string address, float x, float scale, Vector2 foot)
    {
        Image image = feet.Art(address, Spot.Middle());
        image.Rect.Pivot = foot;
        image.Rect.AnchoredPosition = new Vector2(x, 0f);
        image.Transform.LocalScale = new Vector2(scale);
        return image.Rect;
    }
}
