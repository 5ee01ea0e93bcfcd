/*
 * Checks singletons, fades and delayed actions in a bare loop without a whole game. The
 * constructor sets up the loop, the user interface and a controller for each test, and Play moves
 * the manual clock at ten frames per second. Delays and fades therefore advance in steps of 0.1
 * seconds, which the expected values rely on.
 */
using static Brimquaver.Framework.MonoActions;

namespace Brimquaver.Framework.Tests;

/// <summary>Tests singletons, canvas fades and <see cref="MonoActions"/>.</summary>
public sealed class HostTests : IDisposable
{
    readonly ManualClock _clock = new();
    readonly GameLoop _loop;
    readonly GraphicsDevice _screen = GraphicsDevice.WithoutWindow(1920, 1080);

    public HostTests()
    {
        // Errors inside the loop are thrown on, not just logged, so they can fail the test.
        _loop = new GameLoop(_clock, log: (_, exception) => throw exception);
        // These tests draw nothing, so they need no UI kit.
        _ = new UserInterface(_loop, _screen, kit: null!);
        new GameObject("Controller").Add<GameController>();
    }

    public void Dispose()
    {
        _loop.Dispose();
        _screen.Dispose();
    }

    [Fact]
    public void ASingletonIsFoundByItsExactTypeUntilDestroyed()
    {
        Page older = new GameObject("Older").Add<Page>();
        Page newer = new GameObject("Newer").Add<Page>();
        // Page derives from CanvasSingleton, yet asking for the base type finds nothing.
        Assert.Null(MonoSingleton.GetInstance<CanvasSingleton>());
        // Destroying the older page must not unregister the newer one.
        older.GameObject.Destroy();
        _loop.RunFrame();
        Assert.Same(newer, MonoSingleton.GetInstance<Page>());
        newer.GameObject.Destroy();
        _loop.RunFrame();
        Assert.Null(MonoSingleton.GetInstance<Page>());
    }

    [Fact]
    public void ARestartKeepsRunningServices()
    {
        GlobalCoroutiner first = new GameObject("First").Add<GlobalCoroutiner>();
        _loop.Scenes.Change("Boot", () => new GameObject("Second").Add<GlobalCoroutiner>());
        _loop.RunFrame();
        Assert.Same(first, GlobalCoroutiner.I);
        Assert.False(first.IsDestroyed);
        // The second service is gone, and the first isn't a root of the new scene, so changing
        // scenes doesn't end it.
        Assert.Empty(_loop.Scenes.Current.Roots);
    }

    [Fact]
    public void AnInterruptedFadeStillHidesItsCanvas()
    {
        Page page = MakePage();
        page.AnimateCanvasGroup(isShow: true);
        Assert.Equal(0f, page.Get<Group>()!.Alpha);
        Play(1);

        page.AnimateCanvasGroup(isShow: false);
        Play(0.2);
        // After 0.2 seconds the alpha has fallen from 1 to 0.6. The canvas must stay enabled until
        // the fade ends, or the rest of it would be invisible.
        Assert.Equal((0.6f, true), (MathF.Round(page.Get<Group>()!.Alpha, 2), page.GetCanvas().Enabled));

        page.AnimateCanvasGroup(isShow: true);
        // The page hears of the interrupted hiding too, before it is shown again, so code that
        // relies on SetVisible sees both changes.
        Assert.Equal("shown, hidden, shown", string.Join(", ", page.Events));
        Play(1);
        // A full second later the abandoned fade has not disabled the canvas after all.
        Assert.Equal((1f, true), (page.Get<Group>()!.Alpha, page.GetCanvas().Enabled));

        page.AnimateCanvasGroup(isShow: false);
        Play(1);
        Assert.Equal((false, false), (page.GetCanvas().Enabled, page.Get<Raycaster>()!.Enabled));
    }

    /// <summary>The states are the target's: after 0.1 s, right after toggling the owner off and on, and then every 0.1 s.</summary>
    [Theory]
    [InlineData(TriggerType.AWAKE, 0f, TriggerType.NONE, "off off off off off")]
    [InlineData(TriggerType.AWAKE, 0.25f, TriggerType.NONE, "on on on off off")]
    [InlineData(TriggerType.AWAKE, 0.25f, TriggerType.ON_DISABLE, "on on on on on")]
    [InlineData(TriggerType.ON_ENABLE, 0.25f, TriggerType.ON_DISABLE, "on on on on off")]
    [InlineData(TriggerType.ON_DISABLE, 0f, TriggerType.NONE, "on off off off off")]
    public void ActionsCanBeDelayedAndInterrupted(TriggerType trigger, float delay, TriggerType interruption, string states)
    {
        GameObject target = new("Target");
        // The action is added while the object is being built, so it is in place when the AWAKE
        // trigger comes.
        GameObject owner = GameObject.Build("Owner", made => made.Add<MonoActions>().prefMonoActions.Add(new MonoAction
        {
            trigger = trigger,
            action = ActionType.DISABLE,
            gos = [target],
            delay = delay,
            interruptionTrigger = interruption,
        }));
        List<string> seen = [];
        Sample(seconds: 0.1);
        // With ON_ENABLE and 0.25 s, the wait begun at 0 is broken off here at 0.1 and begins
        // anew. It ends at 0.35, so the target is on at 0.3 and off at 0.4. AWAKE doesn't come
        // again, so its interrupted action never runs.
        owner.SetActive(false);
        owner.SetActive(true);
        // No time passes, so this sample shows only what the toggling did at once.
        Sample(seconds: 0);
        Sample(seconds: 0.1);
        Sample(seconds: 0.1);
        Sample(seconds: 0.1);
        Assert.Equal(states, string.Join(' ', seen));

        void Sample(double seconds)
        {
            Play(seconds);
            seen.Add(target.IsActive ? "on" : "off");
        }
    }

    void Play(double seconds)
    {
        _clock.Play(_loop, seconds, framesPerSecond: 10);
    }

    static Page MakePage()
    {
        return GameObject.Build("Page", page =>
        {
            page.Add<Rect>();
            page.Add<Canvas>();
            page.Add<Raycaster>();
            page.Add<Group>();
            page.Add<Page>();
        }).Get<Page>()!;
    }

    sealed class Page : CanvasSingleton
    {
        public List<string> Events { get; } = [];

        public override void SetVisible(bool isVisible, bool animate)
        {
            base.SetVisible(isVisible, animate);
            Events.Add(isVisible ? "shown" : "hidden");
        }
    }
}
