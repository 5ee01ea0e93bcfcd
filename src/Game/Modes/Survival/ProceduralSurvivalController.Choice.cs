using static Brimquaver.Framework.TimeX.TimeLayer;

namespace Brimquaver.Modes;

// The choice after a boss is unlocked: all enemies die, the layout is replaced, and the hero lands on a platform between the exit and
// an extra challenge.
public sealed partial class ProceduralSurvivalController
{
    const int _kExtraTimePerWave = 20;

    /// <summary>The minimum pause in enemy spawning, in seconds.</summary>
    const float _kSpawnPause = 2f;

    /// <summary>Distance from the hero to each of the two choices.</summary>
    const float _kChoiceDistance = 3.5f;

    /// <summary>Seconds for which the hero is held in place while the new platform appears.</summary>
    const float _kHoldTime = 0.9f;
    const float _kFloorDistance = 20f;

    readonly List<ChoiceChargeArea> _choiseAreas = [];

    /// <summary>The objects to show again if the player takes the challenge.</summary>
    readonly List<LevelObject> _hiddenBundleObject = [];
    GameObject? _pusher;

    bool IsChoosing => _choiseAreas.Count > 0;

    public override void OnHeroEscaped(Hero escaped)
    {
        base.OnHeroEscaped(escaped);
        if (IsAdventure)
        {
            Adventure.I.FinishPortal(_collectedCurrency.Souls, _collectedCurrency.Shards, _collectedCurrency.Coins, _bosses.Unlocked);
            AnimatePortalTransition(static time => CanvasPortalTransition.I?.AnimateFromMinions(time));
        }
        HideChoiceAreas();
        LibOracle.I.ReportVisionProgresses(oracleVisions);
    }

    /// <summary>Does nothing, because the exit is offered as one of the choices.</summary>
    protected override void TryOpenExit()
    {
    }

    static int GetDifficultyIncrease() => IsHardAdventure() ? 2 : 1;

    void UpdateBossProgress()
    {
        if (!_bosses.IsFull)
        {
            OverlayLevel.I?.SetBossProgress((_bosses.Progress + _bosses.Total) / (2f * _bosses.Leaders));
        }
    }

    void TryUnlockBoss()
    {
        if (!_bosses.TryUnlock())
        {
            return;
        }
        _difficulty += kDifficultyLevelScale;
        bool isOverload = _bosses.Total > _bosses.Leaders;
        int index = _bosses.Total - 1 - (isOverload ? _bosses.Leaders : 0);
        OverlayLevel.I?.AnimateBossUnlock(index, _bosses.Unlocked, isOverload);
        if (_bosses.IsFull)
        {
            this.Delay(0.25f, static () => OverlayLevel.I?.HideBossBar(), isFixed: false, NONE);
        }
        isPortalSpawnAllowed = false;
        KillAllEnemies();
        OverlayLevel.I?.AnimateBgFlash();
        if (IsChoosing)
        {
            // Souls still in flight unlocked another boss. Keep the choice, but remove the challenge if no bosses remain.
            CloseChallenge();
            return;
        }
        _uIsSpawnBlocked = new UpdateBool(_bosses.IsFull ? float.MaxValue : _kSpawnPause);
        SpawnNextBundle();
    }

    void KillAllEnemies()
    {
        foreach (NPC npc in _aliveNPC.ToList())
        {
            npc.TakeCriticalDmg();
            npc.TryRemove(showVFXExplosion: true, rewardMania: true);
        }
    }

    void CloseChallenge()
    {
        if (_bosses.IsFull && _choiseAreas.Find(static area => area is ChoiceAreaExtraChallenge) is { } challenge)
        {
            _choiseAreas.Remove(challenge);
            challenge.AnimateDeath();
        }
    }

    void SpawnNextBundle()
    {
        timerInfo?.isRunning = false;
        _uIsSpawnBlocked = new UpdateBool(float.MaxValue);
        _bundle?.HideAll(isAnimated: true);
        HideEntry();
        Vector2 center = hero?.Transform.Position ?? Vector2.Zero;
        (Vector2 floor, LevelGround? ground) = LayOutNextBundle(center);
        if (hero is { } held)
        {
            Hold(held, center.X);
        }
        LevelCamera.I?.ClearSwiftZoomIn();
        LevelCamera.I?.SwiftZoomIn(power: 2f, timeZoom: 0.3f, timeRemain: 2f, isAbsoluteChange: true);
        // Keeps the signs of the choices below the banner that announces the boss.
        LevelCamera.I?.AnimateCameraShift(new Vector2(0f, 0.8f), timeIn: 0.6f, timeStay: 2.2f, timeOut: 0.8f);
        _pusher = Template.Find(AddressLib.Level.cameraPusher)!.Make(position: floor - new Vector2(0f, 2.5f));
        _pusher.Transform.LocalScale = new Vector2(20f, 1f);
        OfferExit(floor - new Vector2(_kChoiceDistance, 0f));
        if (!_bosses.IsFull)
        {
            OfferChallenge(floor + new Vector2(_kChoiceDistance, 0f));
        }
        bool isGolden = IsAdventure && _bosses.Total >= Adventure.I.GetWorldRequiredLeadersCount();
        foreach (ChoiceChargeArea area in _choiseAreas)
        {
            area.Delay(1f, () => area.Show(isGolden), isFixed: false, ENVIRONMENT);
        }
        KeepOnly(ground);
    }

    /// <summary>Hides the entry portal, which would otherwise float in the air.</summary>
    void HideEntry()
    {
        if (_enterPortal is { GameObject.IsActive: true } entry)
        {
            new AnimXScale(0.4f, entry.Transform, 1f, 0f, UMath.Easing.IN_QUAD, isFixedUpdate: false)
            {
                levelTimeLayer = ENVIRONMENT,
                onCompleted = () => entry.GameObject.SetActive(false),
            }.Play();
        }
    }

    /// <summary>Activates the next bundle around <paramref name="center"/>. Returns the floor point and the platform below it.</summary>
    (Vector2 Floor, LevelGround? Ground) LayOutNextBundle(Vector2 center)
    {
        if (_bundles.Count == 0)
        {
            return (center, null);
        }
        _bundleIndex = (_bundleIndex + _bundleIndexStep).Wrap(0, _bundles.Count);
        _bundle = _bundles[_bundleIndex];
        _bundle.MoveLayout(center);
        _bundle.ActivateObjects(skipChances: true, isAnimated: false);
        LevelCamera.I?.LoadBounds(_bundle.levelObjects, addBounds: false);
        foreach (Hit hit in BasePhysics.FindAllObstacles(center, -Vector2.UnitY, _kFloorDistance))
        {
            // The previous bundle is still disappearing, so skip its platforms.
            if (visibleGroundsMap.GetValueOrDefault(hit.Collider.GameObject) is { } ground && _bundle.levelObjects.Contains(ground))
            {
                return (center - new Vector2(0f, hit.Distance), ground);
            }
        }
        return (center, null);
    }

    /// <summary>Keeps the hero at <paramref name="x"/> while the platforms change, to prevent a fall.</summary>
    void Hold(Hero held, float x)
    {
        InputMain.I?.SetInteractiveVisible(false);
        held.Physics!.inertia = Vector2.Zero;
        AnimX holding = new(isFixedUpdate: true)
        {
            length = _kHoldTime,
            levelTimeLayer = HERO,
            onAnimUpdate = tween =>
            {
                if (held.Exists())
                {
                    held.Physics.MoveBy(((x - held.Transform.Position.X) * tween.Progress).HVector());
                }
            },
            onCompleted = static () => InputMain.I?.SetInteractiveVisible(true),
        };
        holding.Play();
    }

    void OfferExit(Vector2 place)
    {
        LabeledLevelPortal exit = Template.Find(AddressLib.Level.labeledLevelPortal)!.Make(position: place).Get<LabeledLevelPortal>()!;
        exit.onHeroEntered = OnHeroEscaped;
        _exitPortal = exit.prefPortal;
        _choiseAreas.Add(exit);
    }

    void OfferChallenge(Vector2 place)
    {
        GameObject made = Template.Find(AddressLib.Level.choiceAreaExtraChallenge)!.Make(position: place);
        ChoiceAreaExtraChallenge challenge = made.Get<ChoiceAreaExtraChallenge>()!;
        challenge.SetData(GetDifficultyIncrease(), _kExtraTimePerWave);
        challenge.onCharged = ContinueChallenge;
        _choiseAreas.Add(challenge);
    }

    /// <summary>Hides the whole bundle except the platform below the hero, until the player has chosen.</summary>
    void KeepOnly(LevelGround? ground)
    {
        _hiddenBundleObject.Clear();
        foreach (LevelObject member in _bundle?.levelObjects.ToList() ?? [])
        {
            _hiddenBundleObject.Add(member);
            if (member != ground)
            {
                member.ActSetActive(isActive: false, isAnimated: false);
            }
        }
        ground?.ActSetActive(isActive: false, isAnimated: false);
        ground?.ActSetActive(isActive: true, isAnimated: true);
    }

    /// <summary>Starts the extra challenge.</summary>
    void ContinueChallenge()
    {
        OverlayLevel.I?.AnimateDifficulty((IsAdventure ? Adventure.I.GetDifficulty() : 1) + _bosses.Unlocked * GetDifficultyIncrease());
        if (IsAdventure)
        {
            PickSingleTutorialNPC();
        }
        timerInfo?.isRunning = true;
        OverlayLevel.I?.HideBossUnlockedNotification();
        HideChoiceAreas();
        AddExtraTime(_kExtraTimePerWave);
        foreach (LevelObject member in _hiddenBundleObject)
        {
            if (member.Exists() && member.spawnChance.v.IsNear(1f))
            {
                member.ActSetActive(isActive: true, isAnimated: true);
            }
        }
        _hiddenBundleObject.Clear();
        _uIsSpawnBlocked = null;
        _exitPortal = null;
    }

    void HideChoiceAreas()
    {
        _choiseAreas.ForEach(static area => area.AnimateDeath());
        _choiseAreas.Clear();
        _pusher?.Destroy();
        _pusher = null;
    }
}
