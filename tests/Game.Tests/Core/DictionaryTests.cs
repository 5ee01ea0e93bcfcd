/*
 * Checks the dictionary variants, the sorted pair helpers and the spatial grid, mostly by building
 * a small container and comparing its contents after a few calls. Many cases concern what a lookup
 * does when nothing matches, since some calls return null or a fallback, some add an entry and
 * some throw. The grid is compared with a plain filter over the full value list, which uses the
 * same tile indexes but no stored tiles.
 */
using System.Drawing;

namespace Brimquaver.Core.Tests;

/// <summary>Tests the dictionary types and the spatial grid.</summary>
[WithForeignCulture]
public sealed class DictionaryTests
{
    [Fact]
    public void MissingEntriesAreCreatedOnlyOnRequest()
    {
        Dict<string, List<int>> lists = [];
        // A plain lookup returns null for a missing or null key and leaves the dictionary empty.
        // AddToList and AddOrGet below create the list themselves.
        Assert.Null(lists.GetValue("a"));
        Assert.Null(lists.GetValue(null));
        Assert.Empty(lists);
        lists.AddToList("a", 1);
        lists.AddOrGet("a").Add(2);
        lists.AddOrGet("b").Add(3);
        Assert.Equal([1, 2], lists["a"]);
        Assert.Equal([3], lists["b"]);

        Dict<string, int> counts = [];
        // A missing key counts from 0, so "a" ends at 3 - 1 = 2. SetIf then refuses 1, because 1 >
        // 2 is false. For absent keys the last argument decides: "b" is left out and "c" is added.
        counts.Inc("a", 3);
        counts.Inc("a", -1);
        counts.SetIf("a", 1, (old, value) => value > old, true);
        counts.SetIf("b", 1, (old, value) => value > old, false);
        counts.SetIf("c", 5, (old, value) => value > old, true);
        Assert.Equal([KeyValuePair.Create("a", 2), KeyValuePair.Create("c", 5)], counts);
    }

    [Fact]
    public void SortByValueIsStable()
    {
        Dict<string, int> dict = new() { ["a"] = 2, ["b"] = 1, ["c"] = 2 };
        // "a" and "c" share the value 2 and keep their insertion order in both directions, so
        // descending order is not simply the ascending result reversed.
        Assert.Equal(["b", "a", "c"], dict.SortByValue(true).Select(pair => pair.Key));
        Assert.Equal(["a", "c", "b"], dict.SortByValue(false).Select(pair => pair.Key));
        // The selector turns the values into -2, -1 and -2, so ascending order puts "a" and "c"
        // first.
        Assert.Equal(["a", "c", "b"], dict.SortByValue(true, value => -value).Select(pair => pair.Key));
    }

    [Fact]
    public void PickKeyReturnsARandomKeyOrNull()
    {
        using TestLoop loop = new(2, 0);
        Dict<string, int> dict = new() { ["a"] = 2, ["b"] = 1, ["c"] = 2 };
        // The draws 2 and 0 select the third and the first key. The empty dictionary gives null.
        Assert.Equal(("c", "a", null), (dict.PickKey(), dict.PickKey(), new Dict<string, int>().PickKey()));
        // On an empty Dict, First returns a default pair, where the LINQ method would throw.
        Assert.Equal(("a", null), (dict.First().Key, new Dict<string, int>().First().Key));
    }

    [Fact]
    public void BiDictFindsKeysByValue()
    {
        // The second entry replaces the value of "A", but the way back from 'x' stays, so two
        // values lead to one key while Count is 1.
        BiDict<string, char> worlds = new() { { "A", 'x' }, { "A", 'y' } };
        Assert.Equal(('y', "A", "A", 1), (worlds["A"], worlds.GetKey('x'), worlds.GetKey('y'), worlds.Count));
        worlds.Add("B", 'y');
        // The way back from 'y' now leads to the newer key "B", while "A" still holds 'y'.
        Assert.Equal(('y', "B"), (worlds["A"], worlds.GetKey('y')));
        Assert.True(worlds.Remove("A"));
        // Removing "A" also removed the way back from its value 'y', so GetKey returns null even
        // though "B" still maps to 'y'.
        Assert.Equal((null, 'y', "none"), (worlds.GetKey('y'), worlds["B"], worlds.GetKey('z', "none")));
        Assert.Equal([KeyValuePair.Create("B", 'y')], worlds.ToList());
        // Contains looks at the key alone, so the wrong value 'q' is still reported as present.
        Assert.Equal((true, false), (worlds.Contains(new("B", 'q')), worlds.Contains(new("Q", 'q'))));
    }

    [Fact]
    public void PrefDictImportsItsListOnce()
    {
        PrefDict<int, string> dict = new() { keyValues = [] };
        dict.SetListValue(1, "a");
        dict.SetListValue(1, "b");
        // Values set in the list are not visible in the dictionary until Init imports them.
        Assert.Equal((false, 0), (dict.IsInit(), dict.Count));
        dict.Init();
        dict[1] = "c";
        // This second call must leave "c" in place. After the import the list is null, and
        // ClearList throws.
        dict.Init();
        Assert.Equal((true, "c", 1), (dict.IsInit(), dict[1], dict.Count));
        Assert.Null(dict.keyValues);
        Assert.Throws<InvalidOperationException>(dict.ClearList);
    }

    [Fact]
    public void PairsAreSortedAndFound()
    {
        List<PairI> pairs = [new(2, 1), new(1, 5), new(2, 1), new(1, 3)];
        Utils.SortListPairInt(pairs);
        Assert.Equal([(1, 3), (1, 5), (2, 1), (2, 1)], pairs.Select(pair => (pair.first, pair.second)));
        // The pair (2, 1) is at indexes 2 and 3, and the search returns the first. A missing pair
        // gives -1.
        Assert.Equal((2, -1), (Utils.FindInListPair(pairs, new PairI(2, 1)), Utils.FindInListPair(pairs, new PairI(2, 2))));
        SortedDictionary<int, string> sorted = new() { [5] = "", [2] = "", [9] = "" };
        // The number is a position in key order, not a key: the keys are 2, 5 and 9, so position 1
        // holds 5.
        Assert.Equal(5, Utils.GetKeyFromSortedDictionary(1, sorted));
        Assert.ThrowsAny<ArgumentException>(() => Utils.GetKeyFromSortedDictionary(3, sorted));
    }

    [Fact]
    public void AGridQueryReturnsTheItemsOfAllOverlappedTiles()
    {
        Random random = new(4);
        Vector2 tile = new(1.5f, 2f);
        List<(int Value, Vector2 Position)> values = [];
        for (int value = 0; value < 300; value++)
        {
            // The fixed seed keeps runs repeatable. Positions lie between -9 and 8.9, so negative
            // tile indexes are covered too.
            values.Add((value, new Vector2(random.Next(-90, 90), random.Next(-90, 90)) * 0.1f));
        }
        SpacialGrid<int> grid = new(tile, values);
        for (int round = 0; round < 200; round++)
        {
            Vector2 corner = new(random.Next(-80, 70) * 0.1f, random.Next(-80, 70) * 0.1f);
            VectorBox box = new(new RectangleF(corner.X, corner.Y, random.Next(20) * 0.1f, random.Next(20) * 0.1f));
            IntVector2 from = grid.GetIndexInSpace(box.LeftBot());
            IntVector2 to = grid.GetIndexInSpace(box.RightTop());

            List<int> found = grid.FindAll(box, true);

            // A query works on whole tiles. An item outside the box is still expected if its tile
            // lies between those of the two corners.
            List<(int Value, Vector2 Position)> expected = values.Only(value => IsWithin(grid.GetIndexInSpace(value.Position)));
            // The grid collects items tile by tile, so the result is sorted before it is compared
            // with the ascending values.
            Assert.Equal(expected.Select(value => value.Value), found.Order());
            // With true, the grid hands out the same list again, so a caller must finish reading
            // it before the next such query.
            Assert.Same(found, grid.FindAll(box, true));
            Assert.NotSame(found, grid.FindAll(box, false));

            bool IsWithin(IntVector2 index) => index.X.In(from.X, to.X + 1) && index.Y.In(from.Y, to.Y + 1);
        }
        // Indexes round down: -0.5 / 1.5 gives -1, not 0, and 3.2 / 2 gives 1.
        Assert.Equal(new IntVector2(-1, 1), grid.GetIndexInSpace(new Vector2(-0.5f, 3.2f)));
    }

    [Fact]
    public void AQueryOutsideTheGridUsesTheNearestTiles()
    {
        Vector2 left = new(0.5f);
        SpacialGrid<string> grid = new(Vector2.One, [("a", left), ("b", new Vector2(2.5f, 0.5f)), ("a", left)]);
        // The box is far to the left, so the query falls back to the first tile. That tile holds
        // "a" twice, but FindAll returns it once, while GetAllTiles keeps both.
        Assert.Equal(["a"], grid.FindAll(new VectorBox(new Vector2(-90f, 0f), Vector2.One), false));
        Assert.Equal(["b"], grid.FindAll(new VectorBox(new Vector2(90f, 50f), Vector2.One), false));
        Assert.Equal(["a", "b", "a"], grid.GetAllTiles());
        // GetTile does not fall back to a near tile and returns null outside the grid.
        Assert.Null(grid.GetTile(new Vector2(3.5f, 0.5f)));
    }
}
