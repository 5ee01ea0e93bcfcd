/*
 * Turns script lines into calls on tasks, tweens, time scales and the game loop. Do picks an
 * action by the first word and runs it, while three dictionaries keep tasks, tweens and owners by
 * name for later commands. Callbacks report through Record, which also triggers a reaction waiting
 * for that name, so one command can set off others while it runs. Owners join in through their
 * frame hook, which triggers the reaction for their own name.
 */
namespace Brimquaver.Framework.Tests;

// Parses and runs the commands of a script.
sealed partial class SchedulerScript
{
    /// <summary>
    /// "cancel" ignores a null entry, whereas "repeat" and "left" need a real task. A name that was
    /// never added throws.
    /// </summary>
    readonly Dictionary<string, GameController.DelayedTask?> _tasks = [];
    readonly Dictionary<string, AnimXFloat> _tweens = [];
    readonly Dictionary<string, Actor> _owners = [];

    void Do(string command)
    {
        string[] words = command.Split(' ');
        string name = words.Length > 1 ? words[1] : "";
        // The arms only build the action, and nothing runs before the call below. For "when a:
        // cancel b", the event is "a" and the command "cancel b"; splitting into at most two parts
        // keeps any later ": " in the command. Any other word must name a stop type, or parsing
        // throws.
        Action action = words[0] switch
        {
            "task" => () => AddTask(name, words),
            "soon" => () => OwnerIn(words)!.DelayOneFrame(() => Record(name)),
            "repeat" => () => _tasks[name] = _tasks[name]!.Value.Duplicate(Number(words)),
            "cancel" => () => _tasks[name]?.Cancel(),
            "left" => () => Record(Text(_tasks[name]!.Value.TimeLeft())),
            "tween" => () => AddTween(name, words),
            "play" => () => _tweens[name].Play(Number(words)),
            "reverse" => () => _tweens[name].PlayReverse(Number(words)),
            "mirror" => () => _tweens[name].PlayMirror(Number(words)),
            "pace" => () => TimeX.SetTimeScale(this, Number(words, 1), [.. Named<TimeX.TimeLayer>(words)]),
            "forget" => () => _owners[name].ClearDelays(clearNonFixed: true, clearFixed: true),
            "destroy" => () => _owners[name].GameObject.Destroy(),
            "clear" => () => GameController.I!.ClearAll(),
            "frame" => () => _clock.Play(_loop, 0.1, framesPerSecond: 10),
            "step" => () => _clock.Play(_loop, 0.025, framesPerSecond: 40),
            "scene" => ChangeScene,
            "when" => () => _reactions.Add(command[5..].Split(": ")[0], command.Split(": ", 2)[1]),
            "throw" => () => throw new InvalidOperationException("failed"),
            _ => () => _tweens[name].Stop(Enum.Parse<AnimX.StopType>(words[0])),
        };
        action();
    }

    void AddTask(string name, string[] words)
    {
        GameObject? owner = OwnerIn(words)?.GameObject;
        // Single throws unless the command names exactly one layer.
        TimeX.TimeLayer layer = Named<TimeX.TimeLayer>(words).Single();
        _tasks[name] = GameController.I!.Delay(Number(words), () => Record(name), words.Contains("fixed"), owner, layer);
    }

    void AddTween(string name, string[] words)
    {
        // Options are found by their word, wherever they stand. For "after 0.1", the words are cut
        // at "after", which puts the number at place 1.
        AnimXFloat tween = new(words.Contains("fixed"))
        {
            levelTimeLayer = Named<TimeX.TimeLayer>(words).FirstOrDefault(),
            delay = words.Contains("after") ? Number(words[Array.IndexOf(words, "after")..], 1) : 0f,
            loopType = Named<AnimX.LoopType>(words).FirstOrDefault(),
        };
        if (tween.loopType != AnimX.LoopType.NONE)
        {
            // The count is taken from the last word, so a looping tween has to end with it.
            tween.loopsCount = int.Parse(words[^1]);
        }
        tween.Clear();
        tween.AddStep(Number(words), 0f, 1f, UMath.Easing.LINEAR);
        tween.onUpdate += () => Record($"{name} {Text(tween.GetValue())}");
        tween.onLooped += () => Record($"{name} looped");
        tween.onCompleted += () => Record($"{name} done");
        // Stored before Play, so that a reaction set off by an early event can already find the
        // tween by name.
        _tweens[name] = tween;
        tween.Play();
    }

    /// <summary>Returns the owner named at the end of a command, creating it on first use. Returns null if the command names none.</summary>
    Actor? OwnerIn(string[] words)
    {
        if (!words.Contains("of"))
        {
            return null;
        }
        string name = words[^1];
        if (!_owners.TryGetValue(name, out Actor? owner))
        {
            GameObject made = new(name);
            // The owner named Early gets the type whose hook runs ahead of the tasks.
            owner = name == "Early" ? made.Add<EarlyActor>() : made.Add<Actor>();
            owner.Script = this;
            _owners[name] = owner;
        }
        return owner;
    }

    static IEnumerable<T> Named<T>(string[] words) where T : struct, Enum
    {
        // Filters by exact name before parsing, because Enum.Parse would throw on words such as
        // "tween". "pace 0.5 HERO ENEMIES" yields the two layers.
        return words.Where(Enum.GetNames<T>().Contains).Select(Enum.Parse<T>);
    }

    /// <summary>
    /// The default place is the word after the command and its name. A missing word gives -1, so
    /// "play t" passes -1 on.
    /// </summary>
    static float Number(string[] words, int place = 2)
    {
        return words.Length > place ? float.Parse(words[place], CultureInfo.InvariantCulture) : -1f;
    }
}

/// <summary>A task owner that triggers the script's reactions from its frame hook.</summary>
class Actor : Component
{
    /// <summary>
    /// OwnerIn sets this right after adding the component, before a frame can run the hook that
    /// reads it.
    /// </summary>
    public SchedulerScript Script = null!;

    protected override void OnFrame()
    {
        Script.Trigger(GameObject.Name);
    }
}

/// <summary>An owner whose frame hook runs before the delayed tasks.</summary>
[Order(-2)]
sealed class EarlyActor : Actor;
