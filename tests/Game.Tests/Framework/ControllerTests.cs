/*
 * Runs a GameController in a real loop with a clock that moves only when told, and records what
 * happens in one shared list. Test callbacks, the Sound and Made helpers and the loop's error log
 * all write to that list, so an assertion on it checks order as well as content. Frame empties the
 * list before running one frame.
 */
namespace Brimquaver.Framework.Tests;

/// <summary>Tests <see cref="GameController"/>. Task and tween ordering have test classes of their own.</summary>
public sealed class ControllerTests : IDisposable
{
    readonly ManualClock _clock = new();
    readonly GameLoop _loop;
    readonly List<string> _events = [];

    public ControllerTests()
    {
        // Exceptions caught by the loop become entries, so a failure can be checked in its place
        // among the other events.
        _loop = new GameLoop(_clock, log: (_, exception) => _events.Add(exception.Message));
    }

    public void Dispose()
    {
        _loop.Dispose();
    }

    [Fact]
    public void ABugReportHidesTheHomeFolder()
    {
        string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        JsonValue report = BugReport.Make(new IOException($"{home}/level is locked"), AddController().GameObject);
        Assert.Equal(
            """
            {"function":"GameController.DelayTaskContainer.Process","exception":["System.IO.IOException: ~/level is locked"],"caller":"Controller"}
            """,
            report.ToString());
    }

    [Fact]
    public void AnObjectCreatedByATaskGetsItsFirstFrameBeforeItsTweens()
    {
        // The lambda runs inside the loop as a task, so the object is born in the middle of a
        // frame.
        AddController().Delay(-1f, () => new GameObject("Made").Add<Made>().Events = _events, isFixed: false, TimeX.TimeLayer.MENU);
        _clock.Play(_loop, 0.1, framesPerSecond: 10);
        Assert.Equal(["first frame", "tween"], _events);
    }

    [Fact]
    public void GroupObjectsAreCachedAndRecreatedAfterDestruction()
    {
        GameController controller = AddController();
        // Record is called once for each level of the path that has to be made, with the parent
        // first.
        GameObject? imps = controller.GetGO(Record, "Enemies", "Imps");
        Assert.Same(imps, controller.GetGO(Record, "Enemies", "Imps"));
        Assert.Same(imps!.Transform.Parent, controller.GetGO(Record, "Enemies")!.Transform);
        // Without any group name there is nothing to return, and Record isn't called.
        Assert.Null(controller.GetGO(Record));
        imps.Destroy();
        // Destruction is given a frame to take effect before the group is asked for again.
        _loop.RunFrame();
        Assert.True(controller.GetGO(Record, "Enemies", "Imps").Exists());
        // Enemies appears once because the parent outlived its child, so only Imps was made again.
        Assert.Equal(["Enemies Enemies", "Imps Enemies/Imps", "Imps Enemies/Imps"], _events);

        void Record(GameObject made, string name, string path)
        {
            _events.Add($"{name} {path}");
        }
    }

    /// <summary>
    /// Each frame lists the sounds that were updated. A stopped sound is dropped only from the end of the list, so earlier ones can
    /// resume.
    /// </summary>
    [Fact]
    public void PositionalSoundsAreUpdatedWhileTheyPlay()
    {
        GameController controller = AddController();
        Sound loop = new("loop", _events);
        Sound brief = new("brief", _events);
        Sound longer = new("longer", _events);
        Sound broken = new("broken", _events) { IsBroken = true };
        controller.AddAdaptiveSFXPlayer(loop, 0f);
        controller.AddAdaptiveSFXPlayer(brief, 1f);
        controller.AddAdaptiveSFXPlayer(longer, 2f);
        controller.AddAdaptiveSFXPlayer(broken, 3f);
        // The sounds are updated in reverse order of adding. The failure of the first one updated
        // doesn't keep the others from their turn.
        Assert.Equal("broken, failed, longer, brief, loop", Frame());
        longer.IsPlaying = false;
        loop.IsPlaying = false;
        // The broken sound is no longer updated after its exception, although its IsPlaying is
        // still true.
        Assert.Equal("brief", Frame());
        longer.IsPlaying = true;
        loop.IsPlaying = true;
        brief.IsPlaying = false;
        Assert.Equal("longer, loop", Frame());
        brief.IsPlaying = true;
        // Having stopped for a frame, brief isn't updated again when it resumes, unlike longer and
        // loop above.
        Assert.Equal("longer, loop", Frame());
    }

    string Frame()
    {
        _events.Clear();
        _loop.RunFrame();
        return string.Join(", ", _events);
    }

    static GameController AddController()
    {
        return new GameObject("Controller").Add<GameController>();
    }

    sealed class Made : Component
    {
        public List<string> Events = [];

        protected override void OnCreated()
        {
            // The handler reads Events when it runs, not here, so it writes to the list that the
            // test assigns after Add has returned.
            AnimX tween = new() { length = 1f };
            tween.onUpdate += () => Events.Add("tween");
            tween.Play();
        }

        protected override void OnFirstFrame()
        {
            Events.Add("first frame");
        }
    }

    sealed class Sound(string name, List<string> events) : ISFXPlayer
    {
        public bool IsPlaying { get; set; } = true;

        public bool IsBroken { get; init; }

        public void UpdateWorldVolume()
        {
            // The name is noted before the throw, so "broken" comes before "failed".
            events.Add(name);
            if (IsBroken)
            {
                throw new InvalidOperationException("failed");
            }
        }

        public void Stop()
        {
            IsPlaying = false;
        }
    }
}
