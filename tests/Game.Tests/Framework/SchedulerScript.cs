namespace Brimquaver.Framework.Tests;

/// <summary>
/// Runs a script of delayed tasks and tweens, one command per line, and writes the resulting events beside each line. The commands:
/// <code>
/// task a 0.15 HERO of Imp     queues a delayed task; the owner is optional, and "fixed" makes it a fixed-step task
/// soon a of Imp               queues a task for the next frame
/// cancel a                    cancels a task; also: repeat a 0.15, left a (records the time left)
/// tween t 0.25 HERO           starts a tween from 0 to 1; options: fixed, after 0.1, LOOP 2, PING_PONG 2
/// play t 0.5                  plays a tween; also: reverse, mirror, STOP, PAUSE, RESET_TO_START, RESET_TO_END
/// pace 0.5 HERO ENEMIES       sets the time scale of layers
/// forget Imp                  cancels an owner's tasks; "destroy Imp" destroys the owner, and "clear" drops all tasks and tweens
/// frame                       runs a frame of 0.1 s with four fixed steps; "step" runs 0.025 s with one
/// scene                       changes to a new scene
/// when a: ...                 runs the rest of the line once, when that event occurs; "throw" throws an exception
/// </code>
/// An owner's frame hook is an event too. It runs after the tasks, except for the owner named Early, whose hook runs before them.
/// </summary>
sealed partial class SchedulerScript : IDisposable
{
    readonly ManualClock _clock = new();
    readonly GameLoop _loop;
    readonly List<string> _events = [];
    readonly Dictionary<string, string> _reactions = [];

    SchedulerScript()
    {
        _loop = new GameLoop(_clock, log: (_, exception) => _events.Add(exception.Message));
        LogCapture.OnLine = RecordOwner;
        ChangeScene();
    }

    /// <summary>
    /// Runs a script and returns it with the actual events after each "|". The result equals the input if they were the expected ones.
    /// </summary>
    public static string Play(string text)
    {
        using SchedulerScript story = new();
        IEnumerable<string> lines = text.Split('\n').Select(line => line.Split('|')[0]);
        return string.Join('\n', lines.Select(story.PlayLine));
    }

    public void Dispose()
    {
        _loop.Dispose();
        LogCapture.OnLine = null;
    }

    /// <summary>Runs the "when" command that waits for this event, if there is one.</summary>
    public void Trigger(string name)
    {
        if (_reactions.Remove(name, out string? command))
        {
            Do(command);
        }
    }

    string PlayLine(string command)
    {
        _events.Clear();
        Do(command.Trim());
        return $"{command}| {string.Join(", ", _events)}".TrimEnd();
    }

    /// <summary>Records the owner of a failed task, which is the last word of its log line.</summary>
    void RecordOwner(string line)
    {
        string owner = line.Split(' ')[^1];
        _events.Add($"logged for {(owner == "" ? "nobody" : owner)}");
    }

    void Record(string name)
    {
        _events.Add(name);
        Trigger(name);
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
