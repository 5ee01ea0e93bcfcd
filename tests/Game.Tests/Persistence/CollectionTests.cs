/*
 * Runs one Bag field at a time through loading and saving, and compares the JSON text that comes
 * out. A row either parses a one-field document and passes it to Load, or calls ResetJson on a new
 * Bag, and then reads the field back from Raw. Further tests cover object identity and unknown
 * enum members. The game loop built in the constructor hands logged exceptions to a list, so a
 * test can also check what was reported while loading.
 */
namespace Brimquaver.Persistence.Tests;

/// <summary>
/// Tests the collections of <see cref="Bag"/>. Each row gives a field, the JSON that is loaded, and the JSON that is saved afterwards.
/// </summary>
[WithForeignCulture]
public sealed class CollectionTests : IDisposable
{
    /// <summary>
    /// Compared with the row's text before anything is parsed, so it never reaches the JSON parser.
    /// It makes the test load an empty object, which shows what a field does when its key is
    /// absent.
    /// </summary>
    const string Missing = "missing";
    const string Reset = "reset";

    /// <summary>
    /// xUnit creates a new instance of the class for each row, so the list starts empty and holds
    /// the messages of one row.
    /// </summary>
    readonly List<string> _log = [];
    readonly GameLoop _loop;

    public CollectionTests()
    {
        _loop = new GameLoop(new ManualClock(), log: (_, exception) => _log.Add(exception.Message));
    }

    public void Dispose()
    {
        _loop.Dispose();
    }

    // A list keeps its items unless an array is loaded.
    [Theory]
    [InlineData("ints", "[16777217,2.9]", "[16777217,2]")]
    [InlineData("ints", "{}", "[1,2]")]
    [InlineData("ints", Missing, "[1,2]")]
    [InlineData("ints", Reset, "[1,2]")]
    [InlineData("flags", "[false,1]", "[false,false]")]
    [InlineData("texts", """["b",1]""", """["b",""]""")]
    [InlineData("texts", Missing, """["a"]""")]
    [InlineData("texts", Reset, "[]")]
    [InlineData("grid", "[[1,2],5,[]]", "[[1,2],[],[]]")]
    [InlineData("grid", Missing, "[[1,2],[]]")]
    [InlineData("coins", """[{"n":3},{}]""", """[{"n":3},{"n":1}]""")]
    [InlineData("coins", "[]", "[]")]
    [InlineData("coins", Reset, """[{"n":7},{"n":8}]""")]

    // A maintained list keeps its length.
    [InlineData("kept coins", """[{"n":3},{"n":4},{"n":5}]""", """[{"n":3},{"n":4}]""")]
    [InlineData("kept coins", """[{"n":3}]""", """[{"n":3},{"n":8}]""")]
    [InlineData("kept coins", Missing, """[{"n":1},{"n":1}]""")]

    // Enum members are read by number or by name.
    [InlineData("worlds", """["EDGE",1.6,-1]""", "[5,1,-1]")]
    [InlineData("worlds", """{"FIRE_LAIR":0,"77":0}""", "[1,77]")]
    [InlineData("worlds", Missing, "[]")]
    [InlineData("worlds", Reset, "[]")]
    [InlineData("world", "2.7", "2")]
    [InlineData("world", Missing, "1")]
    [InlineData("world", Reset, "1")]

    // A dictionary that is cleared on load holds only the loaded keys. An empty one is saved as null.
    [InlineData("by world", """{"FIRE_LAIR":{"n":3},"-3":{}}""", """{"FIRE_LAIR":{"n":3},"-3":{"n":1}}""")]
    [InlineData("by world", "null", "null")]
    [InlineData("by world", Missing, """{"EDGE":{"n":7}}""")]
    [InlineData("by world", Reset, """{"EDGE":{"n":1}}""")]
    [InlineData("by name", """{"c":{"n":3}}""", """{"c":{"n":3}}""")]
    [InlineData("by name", "null", "null")]
    [InlineData("by name", Reset, """{"a":{"n":7}}""")]
    [InlineData("by number", """{"-8":{"n":3}}""", """{"-8":{"n":3}}""")]

    // Other dictionaries keep their keys.
    [InlineData("kept by world", """{"EDGE":{"n":3},"BROKEN_WORLD":{}}""", """{"EDGE":{"n":3},"FIRE_LAIR":{"n":8}}""")]
    [InlineData("kept by world", """{"1":{"n":3}}""", """{"EDGE":{"n":7},"FIRE_LAIR":{"n":3}}""")]
    [InlineData("kept by world", Reset, """{"EDGE":{"n":1},"FIRE_LAIR":{"n":1}}""")]
    [InlineData("kept by name", """{"b":{"n":3},"c":{}}""", """{"a":{"n":7},"b":{"n":3}}""")]
    [InlineData("kept by name", "null", """{"a":{"n":7},"b":{"n":8}}""")]
    [InlineData("counts", """{"FIRE_LAIR":3}""", """{"EDGE":7,"FIRE_LAIR":3}""")]
    [InlineData("counts", Reset, "null")]
    [InlineData("kept counts", Reset, """{"EDGE":0}""")]

    // Nested records.
    [InlineData("coin", "{}", """{"n":1}""")]
    [InlineData("coin", Missing, """{"n":7}""")]
    [InlineData("coin", Reset, """{"n":1}""")]
    [InlineData("pair", "[5]", "[5,0]")]
    [InlineData("pair", "{}", "[1,2]")]
    [InlineData("pair", Reset, "[0,0]")]
    [InlineData("named pair", """{"y":5}""", """{"x":0,"y":5}""")]
    [InlineData("coin list", """[{"n":3},{}]""", """[{"n":3},{"n":1}]""")]
    [InlineData("coin list", Missing, "[]")]
    [InlineData("world list", """[1,"EDGE",-1]""", "[1,0,-1]")]
    [InlineData("world list", Reset, "[]")]
    public void EachCollectionTypeIsLoadedResetAndSaved(string key, string loaded, string saved)
    {
        Bag bag = new();
        // Reset works on a new Bag with nothing loaded, so those rows show how the reset state
        // differs from the initial one: "coin" starts with n = 7 and is reset to 1.
        if (loaded == Reset)
        {
            bag.ResetJson();
        }
        else
        {
            // With two dollar signs, double braces insert a value and single ones are plain text.
            // The key "ints" with "[]" becomes {"ints":[]}.
            bag.Load(JsonValue.Parse(loaded == Missing ? "{}" : $$"""{"{{key}}":{{loaded}}}"""));
        }
        // If the indexer gives a C# null, the result is null and not the text "null", so a row
        // that expects "null" needs a JSON null under its key. The first row uses 16777217, which
        // is 2^24 + 1 and does not fit a float, so it fails if integers pass through one.
        Assert.Equal(saved, bag.Raw()[key]?.ToString());
        Assert.Empty(_log);
    }

    [Fact]
    public void KeptRecordsStayTheSameObjects()
    {
        Bag bag = new();
        // The reference is taken before loading, because the test is about identity: Load has to
        // write into this Coin and not replace it.
        Coin coin = bag.keptByWorld[World.EDGE];
        bag.Load(JsonValue.Parse("""{"kept by world":{"EDGE":{"n":3}}}"""));
        Assert.Same(coin, bag.keptByWorld[World.EDGE]);
    }

    [Fact]
    public void AnUnknownEnumMemberIsSkippedInAListAndThrowsInADictionary()
    {
        Bag bag = new();
        // The valid 1 is kept, while "GONE" and true are left out and reported in the order of the
        // array. The list is not padded with a fallback value.
        bag.Load(JsonValue.Parse("""{"worlds":["GONE",1,true]}"""));
        Assert.Equal("[1]", bag.Raw()["worlds"]?.ToString());
        Assert.Equal(
            ["Failed to parse json int enum key (value in list): \"GONE\",World", "Failed to convert json int enum key (value in list): true,World"],
            _log);

        // This comes after the log check, so whatever this load may report cannot disturb the two
        // expected messages.
        Assert.Throws<ArgumentException>(() => bag.Load(JsonValue.Parse("""{"counts":{"GONE":1}}""")));
    }
}
