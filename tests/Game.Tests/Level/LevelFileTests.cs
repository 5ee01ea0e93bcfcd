using Brimquaver.Level.Tests.Play;

namespace Brimquaver.Level.Tests;

public class LevelFileTests
{
    /// <summary>The level editor may open and save any level without changing it.</summary>
    [Fact]
    public void ObjectsWriteWhatTheyHaveRead()
    {
        using Playground playground = new();
        int checkedRecords = 0;
        foreach (string file in Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "authored", "Assets"), "*.json", SearchOption.AllDirectories))
        {
            foreach (JsonValue record in JsonValue.Parse(File.ReadAllText(file)).GetArray("level_objects") ?? [])
            {
                // A bundle writes whatever lies in its frame, which only the editor knows.
                if (playground.Add(record) is { } made and not LevelObjectsBundle)
                {
                    checkedRecords++;
                    Assert.Equal(Describe(record), Describe(made.Raw()));
                }
            }
        }
        Assert.True(checkedRecords > 300);
    }

    /// <summary>Files may write a number as 1, 1.0 or 1.00.</summary>
    static string Describe(JsonValue value)
    {
        return value.Kind switch
        {
            JsonKind.Number => $"{value.Number}",
            JsonKind.Object => string.Join("; ", value.Fields.Select(static field => $"{field.Key}: {Describe(field.Value)}")),
            JsonKind.Array => $"[{string.Join(", ", value.Items!.Select(Describe))}]",
            _ => $"{value}",
        };
    }

    /// <summary>How often an object is there when a level starts.</summary>
    [Theory]
    [InlineData("0", 0, 0)]
    [InlineData("0.5", 70, 130)]
    [InlineData("1", 200, 200)]
    public void ChanceDecidesWhoIsThere(string chance, int least, int most)
    {
        using Playground playground = new();
        LevelObject[] walls = [.. Enumerable.Range(0, 200).Select(x =>
            playground.Add($$"""{"type":45,"pos":"{{x}},0","spawn_chance":{{chance}},"scale":[1,1]}"""))];
        playground.Wait(0.05f);
        Assert.InRange(walls.Count(static wall => wall.GameObject.IsActive), least, most);
    }
}
