using static Brimquaver.Framework.TimeX.TimeLayer;

namespace Brimquaver.Modes;

/// <summary>
/// Covers the end of a level and tells what it has brought. From here the run goes on to its next level, or back to the menu. It knows
/// no rules of the run.
/// </summary>
public sealed partial class CanvasPortalTransition : CanvasSingleton
{
    /// <summary>Nobody clicks a page away before he has seen it.</summary>
    const float _kClickPause = 0.4f;

    Action? _onClicked;
    GameController.DelayedTask? _taskLetClick;

    public static CanvasPortalTransition? I => GetInstance<CanvasPortalTransition>();

    /// <summary>After a survival level, which has taken time from all that follow.</summary>
    /// <param name="animTime">Until the level is covered, in seconds.</param>
    public void AnimateFromMinions(float animTime)
    {
        int lost = Adventure.I.GetTimeDepleation();
        Appear(animTime, G.lang.timeIsDepleting);
        ShowTimer(GetTime() + lost);
        this.Delay(animTime + 0.5f, () => DepleteTimer(lost), isFixed: false, NONE);
        LetClick(animTime + 0.5f + _kClickPause, LoadNextLevel);
    }

    /// <summary>After leaders or a guardian, when the run isn't over.</summary>
    /// <param name="defeatedBosses">In the level that was left.</param>
    public void AnimateFromBoss(int defeatedBosses)
    {
        const float FadeTime = 0.5f;
        Appear(FadeTime, G.lang.leadersDefeatedF.Format(defeatedBosses));
        int worlds = Adventure.I.GetWorldsLeft();
        _prefText.Text = worlds > 0 ? G.lang.edgeIsAwayF.Format(worlds) : G.lang.youReachedTheEdge;
        ShowTimer(GetTime());
        LetClick(FadeTime + _kClickPause, LoadNextLevel);
    }

    /// <summary>The run is over, and is paid.</summary>
    public void AnimateCompleted(bool isSuccess, float animTime)
    {
        Appear(animTime, isSuccess ? G.lang.chapterIsComplete : G.lang.youLost);
        _prefText.Text = $"{G.lang.chapter} {Adventure.I.CycleIndex + 1}";
        Adventure.Rewards rewards = Adventure.I.FinishAdventure();
        if (Adventure.I.TryIncCompletedChapter())
        {
            Adventure.I.SetChapterIndex(Adventure.I.CycleIndex + 1);
            LibAdventure.I.SaveData();
        }
        ShowRewards(rewards.currencies);
        LetClick(animTime + _kClickPause, static () => LevelController.I?.LoadMenu());
    }

    /// <summary>A cover for levels that belong to no run.</summary>
    public void AnimateSimple(float animTime) => Appear(animTime, title: "");

    protected override void OnCreated()
    {
        base.OnCreated();
        SetVisible(false, animate: false);
        LevelController.I?.onAdventureLost += () => AnimateCompleted(isSuccess: false, animTime: 0.25f);
    }

    protected override void OnFrame() => _prefRays.Transform.LocalRotation += 6f * Time.Delta;

    static int GetTime() => Adventure.I.TimePerPortal + LibAlchemy.I.GetBoostValue(LibAlchemy.PermaBoostID.TIME).FloorToInt();

    static void LoadNextLevel()
    {
        LevelMeta old = G.levelMeta!;
        Adventure.I.SetLevelMeta();
        if (G.levelMeta == null)
        {
            // A world without such a level ends the run instead of the game.
            G.levelMeta = old;
            LevelController.I?.LoadMenu();
            return;
        }
        LevelController.I?.LoadNextLevel(old);
    }

    void Appear(float animTime, string title)
    {
        _onClicked = null;
        _taskLetClick?.isValid = false;
        _prefTitle.Text = title;
        _prefText.Text = "";
        SetVisible(true, animate: false);
        AnimateCanvasGroup(animTime, 0f, 1f, onCompleted: null, NONE);
    }

    /// <summary>Whoever clicks leaves, once.</summary>
    void LetClick(float delay, Action onClicked)
    {
        _taskLetClick = this.Delay(delay, Allow, isFixed: false, NONE);

        void Allow()
        {
            _onClicked = onClicked;
            _prefHint.GameObject.SetActive(true);
        }
    }

    void OnBgClicked()
    {
        Action? clicked = _onClicked;
        _onClicked = null;
        clicked?.Invoke();
    }
}
