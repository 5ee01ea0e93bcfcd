namespace Brimquaver.Persistence.Tests;

/// <summary>Tests how <see cref="JSONBinder"/> loads and saves single values.</summary>
[WithForeignCulture]
public sealed class BinderTests : IDisposable
{
    readonly GameLoop _loop = new(new ManualClock());

    public void Dispose()
    {
        _loop.Dispose();
    }

    /// <summary>Each row gives the JSON that is loaded and the JSON that is saved afterwards.</summary>
    [Theory]
    [InlineData(
        """{"scale":[2.5,-1],"json":[1],"text":"b","flag":true,"place":"-3,4e2","time":9007199254740993,"souls":16777217,"speed":-0.5}""",
        """{"souls":16777217,"time":9007199254740993,"speed":-0.5,"place":"-3.00,400.00","flag":true,"text":"b","json":[1],"scale":[2.5,-1.0]}""")]

    // A missing field takes its default. One without a default keeps its value.
    [InlineData(
        "{}",
        """{"souls":5,"time":6,"speed":1.5,"place":"0.13,0.00","flag":true,"text":"none","json":{"a":1},"scale":[1.0,1.0]}""")]
    [InlineData(
        "[1,2]",
        """{"souls":5,"time":6,"speed":1.5,"place":"0.13,0.00","flag":true,"text":"none","json":{"a":1},"scale":[1.0,1.0]}""")]

    // A field of the wrong type is read as empty, 0 or false.
    [InlineData(
        """{"souls":2.9,"time":3.0,"speed":"fast","place":7,"flag":"true","text":7,"json":null,"scale":[3]}""",
        """{"souls":2,"time":0,"speed":0.0,"place":"0.00,0.00","flag":false,"text":"","json":null,"scale":[1.0,1.0]}""")]
    public void EachValueTypeIsLoadedAndSaved(string loaded, string saved)
    {
        JSONBinder binder = new();
        binder.AddScale(new GameObject("Wall").Transform, "scale");
        binder.Add("json", new Ref<JsonValue?>(null), JsonValue.Parse("""{"a":1}"""));
        binder.Add("text", new Ref<string?>("a"), "none");
        binder.Add("flag", new Bool(false), true);
        binder.Add("place", new Ref<Vector2>(Vector2.One), new Vector2(0.125f, 0f));
        binder.Add("speed", new Float(1f), 1.5f);
        binder.Add("time", new Long(1), 6);
        binder.Add("souls", new Int(1), 5);

        binder.Load(JsonValue.Parse(loaded));
        Assert.Equal(saved, binder.Raw().ToString());

        binder.Load(null);
        Assert.Equal(saved, binder.Raw().ToString());
    }
}
