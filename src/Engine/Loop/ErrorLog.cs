namespace Engine.Loop;

/// <summary>Writes each distinct error once, as "error: source: message".</summary>
public sealed class ErrorLog(Action<string> writeLine)
{
    readonly HashSet<string> _written = [];

    public ErrorLog(TextWriter writer) : this(writer.WriteLine) { }

    /// <summary>The number of distinct errors.</summary>
    public int Count => _written.Count;

    public void Write(object source, Exception failure)
    {
        // For bad data the message is enough; a bug also needs its stack trace.
        bool isBadInput = failure is IOException or InvalidDataException or FormatException or KeyNotFoundException or System.Text.Json.JsonException;
        string message = isBadInput ? failure.Message : $"{failure.GetType().Name}: {failure.Message}";
        string line = $"error: {source}: {message.ReplaceLineEndings(" ")}";
        if (_written.Add(line))
        {
            writeLine(isBadInput ? line : $"{line}{Environment.NewLine}{failure.StackTrace}");
        }
    }
}
