namespace Brimquaver.Modes;

// The endless platforms of the Mirror Sands. One block of platforms repeats horizontally, and blocks left behind are reused ahead.
public partial class BossLevelController
{
    /// <summary>The blocks, from left to right and without gaps.</summary>
    readonly LinkedList<TileBlock> _tileBlocks = [];

    /// <summary>The hidden prototype from which blocks are copied, or null if the level has none.</summary>
    (List<LevelLayoutTile> Tiles, float Width, float X)? _tileBlockData;

    /// <summary>Returns the left edges of the first and last block needed for a view, including at least one spare on each side.</summary>
    public static (float Left, float Right) GetTileBlockRegion(float viewLeft, float viewRight, float width)
    {
        return (viewLeft - viewLeft % width - width * (viewLeft < 0f ? 2f : 1f), viewRight - viewRight % width + width * (viewRight < 0f ? 1f : 2f));
    }

    void PickTileBlock()
    {
        List<LevelObjectsBundle> bundles = [.. loadedLevelObjects.OfType<LevelObjectsBundle>()];
        bundles.ForEach(static bundle => bundle.Init());
        // Ignore very narrow bundles: thousands of blocks would freeze the game.
        if (bundles.FindAll(static bundle => bundle.GetSize().X >= 1f).Pick() is { } picked)
        {
            WorldBackground.I?.Vary(bundles.IndexOf(picked));
            _tileBlockData = ([.. picked.levelObjects.OfType<LevelLayoutTile>()], picked.GetSize().X, picked.Transform.Position.X);
        }
    }

    void UpdateTileBlocks()
    {
        if (_tileBlockData is not { Width: var width } || LevelCamera.I is not { } camera)
        {
            return;
        }
        (float left, float right) = GetTileBlockRegion(camera.box.left, camera.box.right, width);
        if (_tileBlocks.Count == 0)
        {
            _tileBlocks.AddFirst(MakeTileBlock(left));
        }
        // A tolerance for rounding errors in the accumulated positions.
        float slack = width / 2f;
        while (_tileBlocks.First!.Value.leftPos > left + slack)
        {
            _tileBlocks.AddFirst(TakeTileBlock(_tileBlocks.Last!, _tileBlocks.First.Value.leftPos - width));
        }
        while (_tileBlocks.Last!.Value.leftPos < right - slack)
        {
            _tileBlocks.AddLast(TakeTileBlock(_tileBlocks.First, _tileBlocks.Last.Value.leftPos + width));
        }

        // Reuses the block at the opposite end if possible, and otherwise creates one.
        TileBlock TakeTileBlock(LinkedListNode<TileBlock> farthest, float leftPos)
        {
            if (_tileBlocks.Count == 1 || !farthest.Value.IsTileBlockMovable(left - slack, right + slack))
            {
                return MakeTileBlock(leftPos);
            }
            _tileBlocks.Remove(farthest);
            farthest.Value.MoveTo(leftPos);
            return farthest.Value;
        }
    }

    TileBlock MakeTileBlock(float leftPos)
    {
        (List<LevelLayoutTile> tiles, float width, float x) = _tileBlockData!.Value;
        TileBlock block = new(tiles.ConvertAll(static tile => (LevelLayoutTile)tile.Duplicate()), x - width / 2f);
        block.MoveTo(leftPos);
        block.tiles.ForEach(static tile => tile.ActSetActive(isActive: true, isAnimated: false));
        return block;
    }

    /// <summary>One copy of the repeating platforms.</summary>
    sealed class TileBlock(List<LevelLayoutTile> tiles, float leftPos)
    {
        public readonly List<LevelLayoutTile> tiles = tiles;
        public float leftPos = leftPos;

        /// <summary>True if the block is outside the needed range and none of its platforms has collapsed.</summary>
        public bool IsTileBlockMovable(float neededFrom, float neededTo)
        {
            return (leftPos < neededFrom || leftPos > neededTo) && tiles.TrueForAll(static tile => tile.IsVisible());
        }

        public void MoveTo(float x)
        {
            foreach (LevelLayoutTile tile in tiles)
            {
                tile.Transform.Position += new Vector2(x - leftPos, 0f);
            }
            leftPos = x;
        }
    }
}
