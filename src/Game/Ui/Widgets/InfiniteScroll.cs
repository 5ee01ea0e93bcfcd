using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>Fills a rectangle with an endlessly scrolling tile. The tile repeats only along axes with a nonzero speed.</summary>
public sealed class InfiniteScroll : Component
{
    /// <summary>The tile limit per axis, which guards against a tile of zero size.</summary>
    const float _kMaxTiles = 100f;

    /// <summary>Canvas units per second.</summary>
    public Vector2 scrollSpeed;

    readonly List<Rect> _tiles = [];

    Rect _prefTarget = null!;
    Vector2 _offset;

    /// <param name="picture">The kit name of a seamless tile.</param>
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

    /// <summary>Creates the tiles. Call after the rectangle has its size. Later calls do nothing.</summary>
    public void Init()
    {
        if (_tiles.Count > 0)
        {
            return;
        }
        Vector2 area = Get<Rect>()!.Size;
        Vector2 tiles = area / _prefTarget.Size;
        if (_prefTarget.Size.Smallest() <= 0f || tiles.Biggest() > _kMaxTiles)
        {
            CheckSize();
            D.Print("[InfiniteScroll] [CreateTargets]: cannot creates clones due to broken size!", D.LogType.ERROR);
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

    /// <summary>Logs the sizes now and a second later, which shows whether the layout was only late.</summary>
    public void CheckSize()
    {
        Vector2 area = Get<Rect>()!.Size;
        LogSizes();
        this.Delay(1f, LogSizes, isFixed: false, TimeX.TimeLayer.NONE);

        void LogSizes() => D.Print($"Tile {_prefTarget.Size.Str()}, area {area.Str()}, canvas enabled {_prefTarget.Canvas?.Enabled}", D.LogType.INFO);
    }

    public void SetTint(Color tint) => GameObject.GetAllBelow<Image>().ForEach(tile => tile.Tint = tint);

    protected override void OnFrame()
    {
        if (_tiles.Count > 0)
        {
            Vector2 moved = _offset + scrollSpeed * Time.Delta;
            _offset = new Vector2(moved.X % _prefTarget.Size.X, moved.Y % _prefTarget.Size.Y);
            Place();
        }
    }

    /// <summary>Returns the number of tiles on an axis: one more than fit, because the first and last are partly visible.</summary>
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

    /// <summary>Returns the first tile's offset, which is between minus one tile and 0.</summary>
    static float StartOf(float offset, float size, float speed) => speed == 0f ? 0f : offset - (offset / size).ICeil() * size;
}
