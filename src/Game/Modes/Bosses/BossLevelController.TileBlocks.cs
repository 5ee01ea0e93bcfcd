namespace Brimquaver.Modes;

// The Mirror Sands have no ends: one strip of boards repeats as far as anybody goes. What he leaves behind comes up before him again.
public partial class BossLevelController
{
    /// <summary>From left to right, without gaps.</summary>
    readonly LinkedList<TileBlock> _tileBlocks = [];

    /// <summary>What all blocks are copied from. It stays hidden itself. Null in a level that has none.</summary>
    (List<LevelLayoutTile> Tiles, float Width, float X)? _tileBlockData;

    /// <summary>The left edges of the first and the last block that a view needs: at least one more than is seen, to each side.</summary>
    public static (float Left, float Right) GetTileBlockRegion(float viewLeft, float viewRight, float width)
    {
        return (viewLeft - viewLeft % width - width * (viewLeft < 0f ? 2f : 1f), viewRight - viewRight % width + width * (viewRight < 0f ? 1f : 2f));
    }

    void PickTileBlock()
    {
        List<LevelObjectsBundle> bundles = [.. loadedLevelObjectsMap.Values.OfType<LevelObjectsBundle>()];
        bundles.ForEach(static bundle => bundle.Init());
        // A level file may name any width, and thousands of narrow blocks would stop the game.
        if (bundles.FindAll(static bundle => bundle.GetSize().X >= 1f).Pick() is { } picked)
        {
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
        // Edges are sums of widths, and not exact.
        float slack = width / 2f;
        while (_tileBlocks.First!.Value.leftPos > left + slack)
        {
            _tileBlocks.AddFirst(TakeTileBlock(_tileBlocks.Last!, _tileBlocks.First.Value.leftPos - width));
        }
        while (_tileBlocks.Last!.Value.leftPos < right - slack)
        {
            _tileBlocks.AddLast(TakeTileBlock(_tileBlocks.First, _tileBlocks.Last.Value.leftPos + width));
        }

        // The one from the other end if it isn't needed there, and else a new one.
        TileBlock TakeTileBlock(LinkedListNode<TileBlock> farthest, float leftPos)
        {
            if (_tileBlocks.Count == 1 || !farthest.Value.IsMovable(left - slack, right + slack))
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

    sealed class TileBlock(List<LevelLayoutTile> tiles, float leftPos)
    {
        public readonly List<LevelLayoutTile> tiles = tiles;
        public float leftPos = leftPos;

        /// <summary>One with a board that has collapsed stays where it is.</summary>
        public bool IsMovable(float neededFrom, float neededTo)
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
