namespace Engine.Tests;

/// <summary>Parses input events from text such as "press Space", "move 640 360", "leave" or <c>type "Hello"</c>.</summary>
static class InputScript
{
    public static InputEvent Parse(string line)
    {
        string[] words = line.Split(' ', 2);
        InputKind kind = Enum.Parse<InputKind>(words[0], ignoreCase: true);
        return kind switch
        {
            InputKind.Press or InputKind.Repeat or InputKind.Release => new InputEvent(kind, Enum.Parse<Key>(words[1])),
            InputKind.Move or InputKind.Scroll => new InputEvent(kind, Place: new Vector2([.. words[1].Split(' ').Select(float.Parse)])),
            InputKind.Type or InputKind.Compose => new InputEvent(kind, Text: words[1][1..^1]),
            _ => new InputEvent(kind),
        };
    }

    /// <summary>Parses lines that start with a time in seconds.</summary>
    public static IEnumerable<(double Time, InputEvent Event)> ParseTimed(string script)
    {
        return script.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Select(line => line.Split(' ', 2))
            .Select(parts => (double.Parse(parts[0]), Parse(parts[1])));
    }
}
