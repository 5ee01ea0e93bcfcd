namespace Brimquaver.Framework.Tests;

/// <summary>
/// Plays a text, one command a line, and writes beside each what happened, in its order. The commands:
/// <code>
/// task a 0.15 HERO of Imp     a delayed task; the owner may be missing, and "fixed" puts it into the fixed steps
/// soon a of Imp               a task for the next frame
/// cancel a                    also: repeat a 0.15, left a (tells the time left)
/// tween t 0.25 HERO           a tween from 0 to 1, started at once. May follow: fixed, after 0.1, LOOP 2, PING_PONG 2
/// play t 0.5                  also: reverse, mirror, STOP, PAUSE, RESET_TO_START, RESET_TO_END
/// pace 0.5 HERO ENEMIES       sets a factor on layers
/// forget Imp                  cancels the tasks of an owner; "destroy Imp" ends it, and "clear" drops everything
/// frame                       a tenth of a second with four fixed steps; "step" is a quarter of that with one
/// scene                       ends the scene and begins another
/// when a: ...                 does the rest of the line as soon as that happens, once; "throw" makes it fail
/// </code>
/// Owners have a frame hook that can be waited for, after the tasks or, for the one called Early, before them.
/// </summary>
sealed partial class Story : IDisposable
{
    readonly ManualClock _clock = new();
    readonly GameLoop _loop;
    readonly List<string> _told = [];
    readonly Dictionary<string, string> _reactions = [];

    Story()
    {
        _loop = new GameLoop(_clock, log: (_, exception) => _told.Add(exception.Message));
        LogBook.Heard = TellOwner;
        ChangeScene();
    }

    /// <summary>The same text with what really happened: equal to it when all went as expected.</summary>
    public static string Play(string text)
    {
        using Story story = new();
        IEnumerable<string> lines = text.Split('\n').Select(line => line.Split('|')[0]);
        return string.Join('\n', lines.Select(story.PlayLine));
    }

    public void Dispose()
    {
        _loop.Dispose();
        LogBook.Heard = null;
    }

    /// <summary>Something that a line can wait for.</summary>
    public void Happen(string what)
    {
        if (_reactions.Remove(what, out string? command))
        {
            Do(command);
        }
    }

    string PlayLine(string command)
    {
        _told.Clear();
        Do(command.Trim());
        return $"{command}| {string.Join(", ", _told)}".TrimEnd();
    }

    /// <summary>The line of a failed task ends with its owner.</summary>
    void TellOwner(string line)
    {
        string owner = line.Split(' ')[^1];
        _told.Add($"logged for {(owner == "" ? "nobody" : owner)}");
    }

    void Tell(string what)
    {
        _told.Add(what);
        Happen(what);
    }

    void ChangeScene()
    {
        _loop.Scenes.Change("Scene", () => new GameObject("Controller").Add<GameController>());
        _loop.RunFrame();
    }

    static string Text(float number)
    {
        return number.ToString("0.##", CultureInfo.InvariantCulture);
    }
}
