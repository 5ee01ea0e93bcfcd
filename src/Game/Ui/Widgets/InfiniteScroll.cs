using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>Covers a rectangle with copies of a tile that move on without end. Along an axis without speed there is only one.</summary>
public sealed class InfiniteScroll : Component
{
    /// <summary>A tile that hasn't got its size yet would be copied for ever.</summary>
    const float MostTiles = 100f;

    /// <summary>Units of the page in a second.</summary>
    public Vector2 scrollSpeed;

    readonly List<Rect> _tiles = [];

    Rect _prefTarget = null!;
    Vector2 _offset;

    /// <param name="picture">Its edges fit to each other.</param>
    public static InfiniteScroll Build(Rect parent, Spot spot, string picture, Vector2 speed)
    {
        Rect area = parent.Place(spot, "Scroll");
        area.GameObject.Add<Mask>();
        Image tile = area.Picture(picture, TopLeft(0f, 0f));
        return area.GameObject.Add<InfiniteScroll>(scroll =>
        {
            scroll._prefTarget = tile.Rect;
            scroll.scrollSpeed = speed;
        });
    }

    /// <summary>Lays the tiles, once the rectangle has its size. A second call does nothing.</summary>
    public void Init()
    {
        if (_tiles.Count > 0)
        {
            return;
        }
        Vector2 tiles = Get<Rect>()!.Size / _prefTarget.Size;
        if (!(tiles.Biggest() <= MostTiles))
        {
            D.Log("[InfiniteScroll] [Init]: the tile has no size, or far too small a one!", D.FlagLog.NONE, D.LogType.ERROR);
            return;
        }
        _tiles.Add(_prefTarget);
        int count = CountOf(tiles.X, scrollSpeed.X) * CountOf(tiles.Y, scrollSpeed.Y);
        while (_tiles.Count < count)
        {
            _tiles.Add(_prefTarget.Copy());
        }
        Place();
    }

    public void SetTint(Color tint) => GameObject.GetAllBelow<Image>().ForEach(tile => tile.Tint = tint);

    protected override void OnFrame()
    {
        if (_tiles.Count > 0)
        {
            _offset += scrollSpeed * Time.Delta;
            Place();
        }
    }

    /// <summary>One more than fit, since the first and the last are seen in part.</summary>
    static int CountOf(float tiles, float speed) => speed == 0f ? 1 : tiles.ICeil() + 1;

    void Place()
    {
        Vector2 size = _prefTarget.Size;
        int columns = CountOf(Get<Rect>()!.Size.X / size.X, scrollSpeed.X);
        Vector2 start = new(StartOf(_offset.X, size.X, scrollSpeed.X), -StartOf(-_offset.Y, size.Y, scrollSpeed.Y));
        for (int i = 0; i < _tiles.Count; i++)
        {
            Vector2 place = new(i % columns, -(i / columns));
            _tiles[i].AnchoredPosition = start + place * size;
        }
    }

    /// <summary>Where the first tile lies, at most its own size before the edge.</summary>
    static float StartOf(float offset, float size, float speed) => speed == 0f ? 0f : offset - (offset / size).ICeil() * size;
}
