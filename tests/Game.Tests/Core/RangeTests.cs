/*
 * Covers integer ranges, boxes given as left, top, right and bottom with y pointing up, and pairs
 * that can be parsed and swapped. Boxes and pairs are mutable objects: some methods change the
 * instance and return it, others make a new one, and the tests use Assert.Same where the caller
 * must get its own object back. The pull-in tests check that a body of a given half size ends up
 * inside a box.
 */
namespace Brimquaver.Core.Tests;

/// <summary>Tests ranges, boxes and pairs.</summary>
[WithForeignCulture]
public sealed class RangeTests
{
    [Fact]
    public void IntRangesTestInterpolateAndScale()
    {
        IntRange range = new(2, 5);
        // The upper end belongs to the range only when the second argument is true.
        Assert.Equal((true, false, true), (range.Has(2), range.Has(5), range.Has(5, true)));
        // Lerp clamps its argument and truncates the result: 0.99 gives 4.97 and therefore 4.
        Assert.Equal((2, 4, 5, 2), (range.Lerp(-1f), range.Lerp(0.99f), range.Lerp(2f), range.Divided));
        // Both products are ties, 1.5 and 4.5, and go to the even neighbors 2 and 4. Dividing by
        // zero yields an empty range instead of an exception.
        IntRange scaled = new IntRange(1, 3) * 1.5f;
        IntRange none = range / 0;
        Assert.Equal((2, 4, 0, 0), (scaled.min, scaled.max, none.min, none.max));
    }

    /// <summary>
    /// A half width of 1 limits x to -3..3. A body wider than the box, as with 99, is centered on
    /// that axis. The z value passes through unchanged.
    /// </summary>
    [Theory]
    [InlineData(5f, 5f, 1f, 1f, 3f, 1f)]
    [InlineData(-9f, 0f, 1f, 0.5f, -3f, 0f)]
    [InlineData(1f, -7f, 99f, 0f, 0f, -2f)]
    public void PullingInKeepsABodyInside(float x, float y, float halfWidth, float halfHeight, float insideX, float insideY)
    {
        VectorBox box = new(-4f, 2f, 4f, -2f);
        Vector3 inside = box.PullIn(new Vector3(x, y, 7f), new Vector2(halfWidth, halfHeight));
        Assert.Equal(new Vector3(insideX, insideY, 7f), inside);
    }

    [Fact]
    public void PullingInTowardAPointStaysOnTheLine()
    {
        Random random = new(3);
        VectorBox box = new(-4f, 2f, 4f, -2f);
        Vector2 extents = new(1f, 0.5f);
        // The area left for the body's center: the 8 by 4 box minus the half size on both sides,
        // which is 6 by 3. The random targets below stay inside it.
        VectorBox free = new(Vector2.Zero, new Vector2(6f, 3f));
        for (int round = 0; round < 500; round++)
        {
            Vector2 pos = new(random.Next(-10, 11), random.Next(-10, 11));
            Vector2 toward = new(random.Next(-5, 6) * 0.5f, random.Next(-2, 3) * 0.5f);

            Vector2 pulled = box.PullInToward(pos.V3(), toward.V3(), extents).V2();

            Assert.True((free * 1.0001f).IsIn(pulled), $"{pos} toward {toward} ends at {pulled}");
            // The two partial distances add up to the whole only if the result lies on the line
            // between target and start.
            Assert.Equal(toward.DistTo(pos), toward.DistTo(pulled) + pulled.DistTo(pos), 0.0001f);
            bool isOnEdge = !(free * 0.9999f).IsIn(pulled);
            // The body may stop only at the edge of the free area or at its own start, so a result
            // that is valid but pulled too far fails.
            Assert.True(isOnEdge || pulled.IsNear(pos, 1e-8f), $"{pos} toward {toward} stops early at {pulled}");
        }
        Vector3 outside = new(-9f, 9f, 0f);
        // If the target itself is outside, no point on the way is sure to fit, and the target is
        // returned.
        Assert.Equal(outside, box.PullInToward(new Vector3(-20f, 20f, 0f), outside, extents));
    }

    [Fact]
    public void BoxesThatShareAnEdgeDontTouch()
    {
        VectorBox box = new(2f);
        // The boxes share the edge x = 1, and overlap is strict. The true makes Shifted return a
        // new box, so box stays as it was.
        Assert.False(box.IsTouching(box.Shifted(new Vector2(2f, 0f), true)));
        // The second vector acts as a half size: the other box then starts at 0.9, below the edge
        // at 1.
        Assert.True(box.IsTouching(new Vector2(1.9f, 1.9f), Vector2.One));
        Assert.Equal((false, true), (box.IsIn(Vector2.UnitX), box.Contains(new Vector2(0.9f, -0.9f))));
        Assert.Equal(new Vector2(-1f, -1f), box.DiffToEdges(Vector2.Zero));
        Assert.True(VectorBox.MakeInvalid().IsEmpty());
    }

    [Fact]
    public void BoxesScaleAroundTheirCenter()
    {
        VectorBox box = new(1f, 4f, 3f, 0f);
        // The center (2, 2) stays and the size goes from 2 by 4 to 6 by 2, hence x from -1 to 5
        // and y from 1 to 3.
        VectorBox grown = box * new Vector2(3f, 0.5f);
        Assert.Equal((-1f, 3f, 5f, 1f), (grown.left, grown.top, grown.right, grown.bot));
        grown.SetSize(new Vector2(2f, 4f));
        Assert.Equal(box.MakeRect(), grown.MakeRect());
        grown.SetPosition(Vector2.Zero);
        // With false, the box itself moves and is returned. The next line depends on this move.
        Assert.Same(grown, grown.Shifted(box.Center(), false));
        Assert.Equal("VectorBox(center:(2.000,2.000), size:(2.000,4.000))", grown);
        Assert.Equal(box.MakeRect(), new VectorBox(box.MakeRect()).MakeRect());
    }

    /// <summary>
    /// A part that fails to parse keeps the fallback's value, and a wrong number of parts keeps
    /// both. 1.5 is valid for PairF but not for PairI, so the integer result keeps 7.
    /// </summary>
    [Theory]
    [InlineData("1.5,2", "[ (1.5) , (2) ]", "[ (7) , (2) ]")]
    [InlineData("3,x", "[ (3) , (8) ]", "[ (3) , (8) ]")]
    [InlineData("x,2", "[ (7) , (2) ]", "[ (7) , (2) ]")]
    [InlineData("1,2,3", "[ (7) , (8) ]", "[ (7) , (8) ]")]
    [InlineData("", "[ (7) , (8) ]", "[ (7) , (8) ]")]
    public void ParsingAPairKeepsTheFallbackForInvalidParts(string text, string floats, string integers)
    {
        PairF fallback = new(7f, 8f);
        Assert.Same(fallback, PairF.FromRaw(text, ',', fallback));
        // The floats are read from fallback because the call before has written into it.
        Assert.Equal((floats, integers), (fallback.ToString(), Utils.FromRaw(text, ',', new PairI(7, 8)).ToString()));
    }

    [Fact]
    public void ParsingAPairWithoutFallbackNeedsOneValidPart()
    {
        Assert.Equal("[ (0) , (2) ]", PairF.FromRaw("x,2", ',', null)?.ToString());
        Assert.Equal("[ (3) , (0) ]", Utils.FromRaw("3;x", ';', null)?.ToString());
        Assert.Null(PairF.FromRaw("x,y", ',', null));
    }

    [Fact]
    public void SwapConvertsBetweenTheTwoTypes()
    {
        Pair<int, float> pair = Pair.Make(3, 2.5f);
        pair.Swap();
        Assert.Equal((2, 3f), (pair.first, pair.second));

        Pair<string, int> mixed = Pair.Make("none", 4);
        Assert.Throws<FormatException>(mixed.Swap);
        // A failed conversion must leave both values as they were, so Swap may assign only after
        // both have been converted.
        Assert.Equal(("none", 4), (mixed.first, mixed.second));
    }
}
