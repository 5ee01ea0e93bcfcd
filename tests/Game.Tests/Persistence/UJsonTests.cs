/*
 * Checks the JSON helpers on small parsed documents, without a game loop or files. The expected
 * values separate three cases that are easy to mix up: a name that is absent, a value of the wrong
 * kind, and a value that has to be converted. Several tests compare the serialized text, because
 * the order of the fields is part of the result.
 */
namespace Brimquaver.Persistence.Tests;

/// <summary>Tests the JSON helper extensions.</summary>
public sealed class UJsonTests
{
    [Theory]
    [InlineData("16777217", 16777217, 16777217L, 16777216f, null, false)]
    [InlineData("5000000000", int.MaxValue, 5000000000L, 5e9f, null, false)]
    [InlineData("-2.9", -2, 0L, -2.9f, null, false)]
    [InlineData("\"7\"", 0, 0L, 0f, "7", false)]
    [InlineData("\"NaN\"", 0, 0L, float.NaN, null, false)]
    [InlineData("true", 0, 0L, 0f, null, true)]
    [InlineData("[7]", 0, 0L, 0f, null, false)]
    public void GettersConvertEachJsonKind(string field, int asInt, long asLong, float asFloat, string? asText, bool asFlag)
    {
        // The tested value comes first and a text follows under the same name, so a lookup that
        // took the last match would fail.
        JsonValue json = JsonValue.Parse($$"""{"a":{{field}},"a":"the second of a name is never found"}""");

        // The fallbacks differ from the expected results, which shows that a value of the wrong
        // kind gives zero, null or false and not the fallback. 5000000000 is above the int range
        // and stops at int.MaxValue, and 16777217 is rounded to 16777216 as a float.
        Assert.Equal(
            (asInt, asLong, asFloat, asText, asFlag),
            (json.GetInt("a", 9), json.GetLong("a", 9), json.GetFloat("a", 9f), json.GetStr("a", "9"), json.GetBool("a", true)));
        // There is no "b", and this is the case in which the fallback is returned.
        Assert.Equal(
            (9, 9L, 9f, "9", true),
            (json.GetInt("b", 9), json.GetLong("b", 9), json.GetFloat("b", 9f), json.GetStr("b", "9"), json.GetBool("b", true)));
    }

    [Fact]
    public void SortingGivesTheSameTextWhateverTheOrder()
    {
        JsonValue json = JsonValue.Parse("""{"b":1,"a":{"d":1,"c":2},"_":0,"ab":0,"B":[{"z":1,"y":2},3]}""");
        // Sorts in place by character code, so "B" (66) comes before "_" (95) and "a" (97).
        // Objects inside arrays are sorted too, but array items keep their places.
        UJson.Sort(json);
        Assert.Equal("""{"B":[{"y":2,"z":1},3],"_":0,"a":{"c":2,"d":1},"ab":0,"b":1}""", json.ToString());
    }

    [Fact]
    public void AStoredFieldMovesToTheEnd()
    {
        JsonValue json = JsonValue.Parse("""{"a":1,"b":2,"a":3}""");
        // Removes the first "a" and appends the new one, so the duplicate with 3 stays in front of
        // it. Storing null under the new name "c" adds no field.
        json["a"] = 4;
        json["c"] = null;
        Assert.Equal("""{"b":2,"a":3,"a":4}""", json.ToString());

        JsonValue array = JsonValue.NewArray(1, "two");
        // A named value turns the array into an object, in which the earlier items are named by
        // their index.
        array.Add("name", 3);
        Assert.Equal("""{"0":1,"1":"two","name":3}""", array.ToString());
    }

    [Fact]
    public void CopyToDictMergesIntoExistingEntries()
    {
        Dictionary<string, int> table = new() { ["y"] = 1, ["z"] = 2 };
        // "y" is overwritten in place with 4.5 cut to 4, "z" is left alone and "x" is added.
        UJson.CopyToDict(JsonValue.Parse("""{"x":3,"y":4.5}"""), table, name => name, UJson.AsInt);
        Assert.Equal("""{"y":4,"z":2,"x":3}""", UJson.ToJson(table).ToString());

        // A JSON null is accepted and changes nothing, while an array throws. The count of 3
        // afterwards shows that neither touched the table.
        UJson.CopyToDict(JsonValue.Parse("null"), table, name => name, UJson.AsInt);
        Assert.Throws<FormatException>(() => UJson.CopyToDict(JsonValue.Parse("[5]"), table, name => name, UJson.AsInt));
        Assert.Equal(3, table.Count);
    }

    [Fact]
    public void EnumListsUseTheFallbackForInvalidItems()
    {
        JsonValue json = JsonValue.Parse("""{"numbers":[1,"x",5],"names":["EDGE",1,"0"],"other":1}""");
        Assert.Equal([World.FIRE_LAIR, World.UNKNOWN, World.EDGE], UJson.GetIntEnumList(json, "numbers", World.UNKNOWN)!);
        // A text holding a number is accepted, so "0" gives BROKEN_WORLD, but the bare number 1
        // gives the fallback. The list above does the reverse and accepts numbers.
        Assert.Equal([World.EDGE, World.UNKNOWN, World.BROKEN_WORLD], UJson.GetStrEnumList(json, "names", World.UNKNOWN)!);
        // A value that is not an array gives null and not an empty list, and so does a null name.
        Assert.Null(UJson.GetIntEnumList(json, "other", World.UNKNOWN));
        Assert.Null(UJson.GetIntEnumList(json, null, World.UNKNOWN));
    }

    [Fact]
    public void SetCellSizeScalesByTheCellSize()
    {
        JsonValue json = JsonValue.Parse("""{"size":[2,-3.5],"short":[2],"text":"2,3"}""");
        Vector2 size = Vector2.One;
        Assert.False(json.SetCellSize("missing", new Vector2(4f, 2f), ref size));
        Assert.Equal(Vector2.One, size);
        // Scaled per axis: 2 * 4 = 8 and -3.5 * 2 = -7. A missing name, as above, returns false
        // and leaves the vector as it was.
        Assert.True(json.SetCellSize("size", new Vector2(4f, 2f), ref size));
        Assert.Equal(new Vector2(8f, -7f), size);
        // A text gives zero and not the fallback of one, while an array that is too short throws.
        Assert.Equal(Vector2.Zero, json.GetVector(Vector2.One, "text"));
        Assert.Throws<FormatException>(() => json.GetVector(Vector2.One, "short"));
    }
}
