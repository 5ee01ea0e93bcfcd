namespace Engine.Loop;

/// <summary>
/// Writes a line for each failure, such as "error: heroes/ash: There is no motion "fly"." What fails in every frame is told once.
/// </summary>
public sealed class ErrorLog(TextWriter writer)
{
    readonly HashSet<string> _told = [];

    /// <summary>How many failures there were, each counted once.</summary>
    public int Count => _told.Count;

    public void Write(object source, Exception failure)
    {
        // What is wrong with a file tells its name; what is wrong with the code tells its place.
        bool isBadInput = failure is IOException or InvalidDataException or FormatException or KeyNotFoundException or System.Text.Json.JsonException;
        string message = isBadInput ? failure.Message : $"{failure.GetType().Name}: {failure.Message}";
        string line = $"error: {source}: {message.ReplaceLineEndings(" ")}";
        if (_told.Add(line))
        {
            writer.WriteLine(isBadInput ? line : $"{line}{Environment.NewLine}{failure.StackTrace}");
        }
    }
}
