using Brimquaver.Level.Tests.Play;

namespace Brimquaver.Level.Tests;

public class LevelFileTests
{
    /// <summary>The level editor must be able to open and save any level without changing it.</summary>
    [Fact]
    public void EveryShippedRecordSurvivesALoadAndSave()
    {
        using Playground playground = new();
        int checkedRecords = 0;
        foreach (string file in Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "authored", "Assets"), "*.json", SearchOption.AllDirectories))
        {
            foreach (JsonValue record in JsonValue.Parse(File.ReadAllText(file)).GetArray("level_objects") ?? [])
            {
                // A bundle saves the objects inside its frame, which only the editor computes.
                if (playground.Add(record) is { } made and not LevelObjectsBundle)
                {
                    checkedRecords++;
                    Assert.Equal(Describe(record), Describe(made.Raw()));
                }
            }
        }
        Assert.True(checkedRecords > 300);
    }

    /// <summary>Formats a value with normalized numbers, because files may write 1, 1.0 or 1.00.</summary>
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

    /// <summary>Counts how many of 200 objects are active when the level starts.</summary>
    [Theory]
    [InlineData("0", 0, 0)]
    [InlineData("0.5", 70, 130)]
    [InlineData("1", 200, 200)]
    public void TheSpawnChanceDecidesWhichObjectsAppear(string chance, int least, int most)
    {
        using Playground playground = new();
        LevelObject[] walls = [.. Enumerable.Range(0, 200).Select(x =>
            playground.Add($$"""{"type":45,"pos":"{{x}},0","spawn_chance":{{chance}},"scale":[1,1]}"""))];
        playground.Wait(0.05f);
        Assert.InRange(walls.Count(static wall => wall.GameObject.IsActive), least, most);
    }
}
