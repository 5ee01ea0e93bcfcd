namespace Engine.Loop;

/// <summary>Writes each distinct error once, as "error: source: message".</summary>
public sealed class ErrorLog(TextWriter writer)
{
    readonly HashSet<string> _written = [];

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
            writer.WriteLine(isBadInput ? line : $"{line}{Environment.NewLine}{failure.StackTrace}");
        }
    }
}
