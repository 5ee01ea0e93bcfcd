using static Brimquaver.Framework.TimeX.TimeLayer;

namespace Brimquaver.Modes;

// The guardians of Hatred and Fear, which appear in a short cutscene without being summoned.
public partial class BossLevelController
{
    const int _kHuntedGuardianDifficulty = 2;

    /// <summary>Seconds that the camera pans to the guardian, and again back.</summary>
    const float _kCameraPanTime = 1f;

    /// <summary>Seconds that the camera stays on the guardian.</summary>
    const float _kCameraHoldTime = 1.3f;

    /// <summary>Seconds from Fear's entrance until the camera shakes.</summary>
    const float _kFearEntranceTime = 1.25f;

    /// <summary>Hatred's height above the ground if the level has no mark for it.</summary>
    const float _kHatredHeight = 8f;

    Vector2 _guardianBirthPos;

    /// <summary>The horizontal limits that enemies are kept within.</summary>
    (float Left, float Right) _levelWalls = (float.MinValue, float.MaxValue);

    static World.Type CurrentWorld => G.levelMeta!.Visual;

    /// <summary>Returns a guardian's difficulty, which is higher in chapters that have further guardians after it.</summary>
    public static int GetGuardianDifficulty(World.Type world)
    {
        return IsHunting ? _kHuntedGuardianDifficulty
            : IsAdventure ? Math.Max(Adventure.I.GetGuardianLevel(world) - (world == World.Type.MIRROR_SANDS ? 2 : 1), 0)
            : 0;
    }

    void PrepareGuardian()
    {
        _undefeatedBosses = CurrentWorld == World.Type.EDGE ? _kFinalChampions : 1;
        if (visibleGrounds.Find(static ground => ground.prefType == LevelObjectType.FIRE_LAIR_LAYOUT_PLATFORM_MAIN) is { } platform)
        {
            _levelWalls = (platform.LeftWalkEdge().X, platform.RightWalkEdge().X);
        }
        if (CurrentWorld == World.Type.FIRE_LAIR)
        {
            _guardianBirthPos = FindMarks().FirstOrDefault()?.Transform.Position ?? GetGroundPos().Center + new Vector2(0f, _kHatredHeight);
        }
        if (CurrentWorld == World.Type.MIRROR_SANDS)
        {
            PickTileBlock();
        }
    }

    /// <summary>Starts the guardian's entrance, shortly after the hero spawns.</summary>
    void AnimateGuardian()
    {
        if (CurrentWorld == World.Type.EDGE)
        {
            OfferLastFight();
            return;
        }
        FreezeHero(isFrozen: true);
        if (CurrentWorld == World.Type.FIRE_LAIR)
        {
            this.Delay(_kCameraPanTime, SpawnHatred, isFixed: false, ENEMY_MAGIC);
        }
        else
        {
            SpawnFear();
        }
        LevelCamera.I?.Animate(_guardianBirthPos, _kCameraPanTime);
    }

    void SpawnHatred()
    {
        MakeGuardian<GuardianBossHatred>(LevelObjectType.GUARDIAN_BOSS_HATRED, _guardianBirthPos);
        AnimateAppearanceShakes();
    }

    void SpawnFear()
    {
        GuardianBossFear fear = MakeGuardian<GuardianBossFear>(LevelObjectType.GUARDIAN_BOSS_FEAR, _guardianBirthPos);
        fear.MoveBehindCamera(isRight: URandom.Is, isBot: true);
        _guardianBirthPos = fear.Center();
        this.Delay(_kFearEntranceTime, AnimateAppearanceShakes, isFixed: false, ENEMY_MAGIC);
    }

    static T MakeGuardian<T>(LevelObjectType type, Vector2 place) where T : NPC
    {
        T guardian = Template.Find(NPC.CreateNPCObjectMeta(type)!.GetLevelPath())!.Make(position: place).Get<T>()!;
        guardian.bossData!.difficulty = GetGuardianDifficulty(CurrentWorld);
        guardian.StartLogic();
        return guardian;
    }

    void AnimateAppearanceShakes()
    {
        LevelCamera.I?.Shake(shakesCount: 50, magnitude: 0.1f, duration: 1.5f);
        this.Delay(_kCameraHoldTime, LookBack, isFixed: false, ENEMY_MAGIC);
        this.Delay(_kCameraHoldTime + _kCameraPanTime, () => FreezeHero(isFrozen: false), isFixed: false, ENEMY_MAGIC);

        void LookBack()
        {
            if (HeroPosition is { } place)
            {
                LevelCamera.I?.Animate(place, _kCameraPanTime);
            }
        }
    }

    /// <summary>Freezes or releases the hero. A frozen hero has neither input nor camera.</summary>
    void FreezeHero(bool isFrozen)
    {
        hero?.GPhysics?.isSuspended = isFrozen;
        InputMain.I?.Target = isFrozen ? null : hero;
        LevelCamera.I?.target = isFrozen ? null : hero;
    }

    /// <summary>Keeps enemies between the walls, because one knocked off the Fire Lair's platform would be unreachable.</summary>
    void KeepEnemiesInside()
    {
        foreach (NPC npc in _aliveNPC)
        {
            if (npc.Physics is { } physics && physics.RigidBody.Exists())
            {
                float x = physics.Pos().X;
                physics.MoveBy(new Vector2(Math.Clamp(x, _levelWalls.Left, _levelWalls.Right) - x, 0f));
            }
        }
    }

    IEnumerable<DevMark> FindMarks() => loadedLevelObjects.OfType<DevMark>();
}
