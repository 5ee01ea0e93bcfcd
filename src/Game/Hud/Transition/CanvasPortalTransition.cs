using static Brimquaver.Framework.TimeX.TimeLayer;

namespace Brimquaver.Hud;

/// <summary>
/// Covers the end of every level, and leads the run on to its next level or back to the menu. It knows no rules of the run.
/// </summary>
public sealed partial class CanvasPortalTransition : CanvasSingleton
{
    const float _kMapClickDelay = 1f;
    const float FadeTime = 0.5f;
    const float PauseOfTimer = 0.5f;
    const float MoveTime = 0.2f;

    static readonly string[] PictureGroups = ["night", "leaders", "menu"];

    /// <summary>What a click does now. Null while something moves.</summary>
    Action? _onClicked;
    bool _isLeaving;

    /// <summary>Null outside of levels.</summary>
    public static CanvasPortalTransition? I => GetInstance<CanvasPortalTransition>();

    /// <summary>After a survival level, which takes time from all that follow.</summary>
    /// <param name="animTime">Until the level is covered, in seconds.</param>
    public void AnimateFromMinions(float animTime)
    {
        int lost = Adventure.I.GetTimeDepleation();
        Appear(animTime, () =>
        {
            ShowTimer(GetTime() + lost);
            this.Delay(PauseOfTimer, Deplete, isFixed: false, NONE);
        });

        void Deplete()
        {
            DepleteTimer(GetTime(), lost);
            _onClicked = LoadNextLevel;
        }
    }

    /// <summary>After leaders or a guardian, as long as the run goes on: the map, the visions, and the preparation.</summary>
    /// <param name="defeatedBosses">In the level that was left. The run knows of them already.</param>
    public void AnimateFromBoss(int defeatedBosses)
    {
        Appear(FadeTime, onCovered: null);
        _prefMap.Show(defeatedBosses, GetDistanceText(), ShowCard);
        this.Delay(_kMapClickDelay, () => _onClicked = LeaveMap, isFixed: false, NONE);

        void LeaveMap()
        {
            _prefMap.FinishTravel();
            ShowVisions();
        }
    }

    /// <summary>The run is over.</summary>
    public void AnimateCompleted(bool isSuccess, float animTime)
    {
        Appear(animTime, () =>
        {
            _prefCompleted.Animate(isSuccess);
            _onClicked = _prefCompleted.OnClicked;
        });
        ShowWorld(G.levelMeta!.Visual);
    }

    /// <summary>A cover for levels that belong to no run. The caller changes the scene.</summary>
    public void AnimateSimple(float animTime) => Appear(animTime, onCovered: null);

    protected override void OnCreated()
    {
        base.OnCreated();
        SetVisible(false, animate: false);
        if (G.levelContext.type != G.LevelContext.Type.TEST || LevelController.I is { IsTutorial: true })
        {
            // The view dives into the portal without a halt.
            PictureGroups.ForEach(AddressManager.I.Prepare);
        }
        if (LevelController.I is { } level && G.levelContext.type == G.LevelContext.Type.ADVENTURE)
        {
            level.onAdventureLost += () => AnimateCompleted(isSuccess: false, animTime: 0f);
            level.onRevivalOffered += () => CanvasAscension.I.AnimateRevival(level.Revive, level.OnAllLivesLost);
        }
    }

    protected override void OnDestroyed()
    {
        TimeX.RemoveTimeScale(this);
        base.OnDestroyed();
    }

    /// <summary>The seconds of the next level.</summary>
    static int GetTime() => Adventure.I.TimePerPortal + LibAlchemy.I.GetBoostValue(LibAlchemy.PermaBoostID.TIME).FloorToInt();

    static string GetDistanceText()
    {
        int worlds = Adventure.I.GetWorldsLeft() - 1;
        return worlds > 0 ? G.lang.edgeIsAwayF.Format(worlds) : G.lang.youReachedTheEdge;
    }

    /// <summary>Only once: the cover needs a moment to close.</summary>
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
            // A world without such a level ends the run, and not the game.
            G.levelMeta = left;
            LevelController.I!.LoadMenu();
            return;
        }
        LevelController.I!.LoadNextLevel(left);
    }

    public void OnBgClicked() => _onClicked?.Invoke();

    void Appear(float animTime, Action? onCovered)
    {
        Prepare();
        _onClicked = null;
        // One page follows another without a glimpse of the level.
        float from = GetCanvas().Enabled ? 1f : 0f;
        SetVisible(true, animate: false);
        AnimateCanvasGroup(animTime.Max(0.01f), from, 1f, () => EndLevel(onCovered), NONE);
        UserInterface.Current.Focus.Set(_prefClickArea);
    }

    /// <summary>Nobody sees the level any more, and the keys belong to the pages.</summary>
    void EndLevel(Action? onCovered)
    {
        TimeX.SetTimeScale(this, 0f, TimeX.gameplayLayers);
        onCovered?.Invoke();
    }

    void ShowVisions()
    {
        _prefMap.Hide();
        AnimateTitle(G.lang.visions);
        _prefOracle.Show();
        MoveCard(CardPlaceBesideVisions, CardScaleOnMap);
        _onClicked = null;
        this.Delay(MoveTime, () => _onClicked = ShowPreparation, isFixed: false, NONE);
    }

    void ShowPreparation()
    {
        _onClicked = null;
        _prefOracle.Hide();
        _prefClickArea.GameObject.SetActive(false);
        _prefHint.SetActive(false);
        MoveCard(CardPlace, CardScale.Min(_prefPreparation.RoomForCard / CanvasPortalTransition_WorldCard.kSize.X));
        ShowWorld(_prefWorldCard.Fight!.World);
        AnimateTitle(GetDistanceText());
        _prefPreparation.Show(_prefWorldCard, LoadNextLevel);
    }
}
