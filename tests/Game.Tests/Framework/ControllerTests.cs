namespace Brimquaver.Framework.Tests;

/// <summary>What a scene's controller does beside its tasks and tweens.</summary>
public sealed class ControllerTests : IDisposable
{
    readonly ManualClock _clock = new();
    readonly GameLoop _loop;
    readonly List<string> _told = [];

    public ControllerTests()
    {
        _loop = new GameLoop(_clock, log: (_, exception) => _told.Add(exception.Message));
    }

    public void Dispose()
    {
        _loop.Dispose();
    }

    [Fact]
    public void AReportTellsWhatFailedButNotWhoPlays()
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
    public void WhatATaskMakesHasAFirstFrameBeforeItsTweens()
    {
        AddController().Delay(-1f, () => new GameObject("Made").Add<Made>().Told = _told, isFixed: false, TimeX.TimeLayer.MENU);
        _clock.Play(_loop, 0.1, framesPerSecond: 10);
        Assert.Equal(["first frame", "tween"], _told);
    }

    [Fact]
    public void GroupingObjectsAreMadeOnceAndAgainWhenTheyAreGone()
    {
        GameController controller = AddController();
        GameObject? imps = controller.GetGO(Tell, "Enemies", "Imps");
        Assert.Same(imps, controller.GetGO(Tell, "Enemies", "Imps"));
        Assert.Same(imps!.Transform.Parent, controller.GetGO(Tell, "Enemies")!.Transform);
        Assert.Null(controller.GetGO(Tell));
        imps.Destroy();
        _loop.RunFrame();
        Assert.True(controller.GetGO(Tell, "Enemies", "Imps").Exists());
        Assert.Equal(["Enemies Enemies", "Imps Enemies/Imps", "Imps Enemies/Imps"], _told);

        void Tell(GameObject made, string name, string path)
        {
            _told.Add($"{name} {path}");
        }
    }

    /// <summary>Which sounds are brought up to date. Only those at the end of the list are forgotten: the others may go on.</summary>
    [Fact]
    public void SoundsFollowTheirPlacesWhileTheyPlay()
    {
        GameController controller = AddController();
        Sound loop = new("loop", _told);
        Sound brief = new("brief", _told);
        Sound longer = new("longer", _told);
        Sound broken = new("broken", _told) { IsBroken = true };
        controller.AddAdaptiveSFXPlayer(loop, 0f);
        controller.AddAdaptiveSFXPlayer(brief, 1f);
        controller.AddAdaptiveSFXPlayer(longer, 2f);
        controller.AddAdaptiveSFXPlayer(broken, 3f);
        Assert.Equal("broken, failed, longer, brief, loop", Frame());
        longer.IsPlaying = false;
        loop.IsPlaying = false;
        Assert.Equal("brief", Frame());
        longer.IsPlaying = true;
        loop.IsPlaying = true;
        brief.IsPlaying = false;
        Assert.Equal("longer, loop", Frame());
        brief.IsPlaying = true;
        Assert.Equal("longer, loop", Frame());
    }

    string Frame()
    {
        _told.Clear();
        _loop.RunFrame();
        return string.Join(", ", _told);
    }

    static GameController AddController()
    {
        return new GameObject("Controller").Add<GameController>();
    }

    sealed class Made : Component
    {
        public List<string> Told = [];

        protected override void OnCreated()
        {
            AnimX tween = new() { length = 1f };
            tween.onUpdate += () => Told.Add("tween");
            tween.Play();
        }

        protected override void OnFirstFrame()
        {
            Told.Add("first frame");
        }
    }

    sealed class Sound(string name, List<string> told) : ISFXPlayer
    {
        public bool IsPlaying { get; set; } = true;

        public bool IsBroken { get; init; }

        public void UpdateWorldVolume()
        {
            told.Add(name);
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
