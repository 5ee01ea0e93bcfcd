using static Brimquaver.Framework.TimeX.TimeLayer;

namespace Brimquaver.Hud;

/// <summary>The screen between levels. It covers the finished level, shows the run's progress and continues to the next level or the menu.</summary>
public sealed partial class CanvasPortalTransition : CanvasSingleton
{
    const float _kMapClickDelay = 1f;
    const float _kFadeTime = 0.5f;
    const float _kTimerDelay = 0.5f;
    const float _kMoveTime = 0.2f;

    /// <summary>The current click handler, or null while clicks are ignored.</summary>
    Action? _onClicked;
    bool _isLeaving;

    /// <summary>The scene's instance, or null outside levels.</summary>
    public static CanvasPortalTransition? I => GetInstance<CanvasPortalTransition>();

    /// <summary>Plays the transition after a survival level, which shortens the time limit of later levels.</summary>
    /// <param name="animTime">Seconds to fade in over the level.</param>
    public void AnimateFromMinions(float animTime)
    {
        int lost = Adventure.I.GetTimeDepleation();
        Appear(animTime, () =>
        {
            _prefTitle.AnimateTitleAppear(G.lang.timeIsDepleting);
            _prefGroupTimer.ShowLarge(GetTime() + lost);
            this.Delay(_kTimerDelay, Deplete, isFixed: false, NONE);
        });

        void Deplete()
        {
            _prefGroupTimer.AnimateDepleting(GetTime(), lost);
            _prefHint.SetActive(true);
            _onClicked = LoadNextLevel;
        }
    }

    /// <summary>Plays the transition after a boss level: the map, the visions and then the preparation page.</summary>
    /// <param name="defeatedBosses">Bosses defeated in the finished level. The run's totals already include them.</param>
    public void AnimateFromBoss(int defeatedBosses)
    {
        Appear(_kFadeTime, onCovered: null);
        _prefMap.Show(defeatedBosses, GetDistanceText(), ShowCard);
        this.Delay(_kMapClickDelay, () => _onClicked = LeaveMap, isFixed: false, NONE);

        void LeaveMap()
        {
            _prefMap.FinishTravel();
            ShowVisions();
        }
    }

    /// <summary>Shows the results at the end of a run.</summary>
    public void AnimateCompleted(bool isSuccess, float animTime)
    {
        Appear(animTime, () =>
        {
            _prefCompleted.Animate(isSuccess);
            _onClicked = _prefCompleted.OnClicked;
        });
        ShowWorld(G.levelMeta!.Visual);
    }

    /// <summary>Only covers the screen, for levels outside a run. The caller changes the scene.</summary>
    public void AnimateSimple(float animTime) => Appear(animTime, onCovered: null);

    protected override void OnCreated()
    {
        base.OnCreated();
        SetVisible(false, animate: false);
        if (LevelController.I is { } level && G.levelContext.type == G.LevelContext.Type.ADVENTURE)
        {
            // A player who leaves or dies after the last fight has won all the same.
            level.onAdventureLost += () => AnimateCompleted(Adventure.I.IsSuccess(), animTime: 0f);
            level.onRevivalOffered += () => CanvasAscension.I.AnimateRevival(level.Revive, level.OnAllLivesLost);
        }
    }

    protected override void OnDestroyed()
    {
        TimeX.RemoveTimeScale(this);
        base.OnDestroyed();
    }

    /// <summary>Returns the time limit of the next level, in seconds.</summary>
    static int GetTime() => Adventure.I.TimePerPortal + PortalTimer.GetBoost();

    static string GetDistanceText()
    {
        int worlds = Adventure.I.GetWorldsLeft() - 1;
        return worlds > 0 ? G.lang.edgeIsAwayF.Format(worlds) : G.lang.youReachedTheEdge;
    }

    /// <summary>Loads the run's next level. Repeated calls during the loading screen's fade are ignored.</summary>
    void LoadNextLevel()
    {
        if (_isLeaving.Block(true))
        {
            return;
        }
        LevelMeta left = G.levelMeta!;
        Adventure.I.SetLevelMeta();
        if (G.levelMeta == null)
        {
            // The world has no suitable level, so return to the menu instead of crashing.
            G.levelMeta = left;
            LevelController.I!.LoadMenu();
            return;
        }
        LevelController.I!.LoadNextLevel(left);
    }

    public void OnBgClicked() => _onClicked?.Invoke();

    void Appear(float animTime, Action? onCovered)
    {
        // The fight is over, so its textures may make room for those of these pages.
        GameHost.I.Content.Release();
        Prepare();
        _onClicked = null;
        // Don't fade in again if already visible, or the level would show through.
        float from = GetCanvas().Enabled ? 1f : 0f;
        SetVisible(true, animate: false);
        AnimateCanvasGroup(animTime.Max(0.01f), from, 1f, () => EndLevel(onCovered), NONE);
        UserInterface.Current.Focus.Set(_prefClickArea);
    }

    /// <summary>Pauses the level once it is covered, so that the keys control only the UI.</summary>
    void EndLevel(Action? onCovered)
    {
        TimeX.SetTimeScale(this, 0f, TimeX.gameplayLayers);
        onCovered?.Invoke();
    }

    void ShowVisions()
    {
        _prefMap.Hide();
        _prefTitle.AnimateTitle(G.lang.visions);
        _prefOracle.Show();
        _prefGroupTimer.ShowSmall(GetTime(), _kTimerPositionBesideVisions);
        MoveCard(_kCardPositionBesideVisions, _kCardScaleOnMap);
        _onClicked = null;
        this.Delay(_kMoveTime, () => _onClicked = ShowPreparation, isFixed: false, NONE);
    }

    void ShowPreparation()
    {
        _onClicked = null;
        _prefOracle.Hide();
        _prefClickArea.GameObject.SetActive(false);
        _prefHint.SetActive(false);
        MoveCard(_kCardPosition, _kCardScale.Min(_prefPreparation.AvailableCardWidth / CanvasPortalTransition_WorldCard.kSize.X));
        ShowWorld(_prefWorldCard.Fight!.World);
        _prefTitle.AnimateTitle(GetDistanceText());
        _prefGroupTimer.MoveToRightEdge(CanvasPortalTransition_Preparation.TimerPosition);
        _prefPreparation.Show(_prefWorldCard, LoadNextLevel);
    }
}
