using static Brimquaver.Framework.TimeX.TimeLayer;
using BossInfo = Brimquaver.Modes.BossLevelController.BossInfo;

namespace Brimquaver.Modes;

// The lessons: armor, jumping, a boss fight, and using the first ability against a crowd.
public sealed partial class TutorialController
{
    /// <summary>The number of rows, and of columns, in the grid of soul spheres.</summary>
    const int _kSphereRows = 5;
    const float _kSphereDelay = 0.1f;
    const float _kSpawnPeriod = 0.75f;

    /// <summary>Makes the goal arrow visible at the short distances of the lessons.</summary>
    const float _kArrowGrowth = 8f;

    /// <summary>A hero who stands higher than this is on a platform.</summary>
    const float _kAboveFloor = 3f;

    /// <summary>The maximum number of enemies alive at once in the crowd lesson.</summary>
    const int _kMaxCrowdSize = 5;

    const LevelObjectType _kBossType = LevelObjectType.NPC_BOSS_WITCH;

    /// <summary>One enemy type from each world.</summary>
    static readonly LevelObjectType[] _kCrowdTypes =
        [LevelObjectType.NPC_ANCIENT_WARRIOR, LevelObjectType.NPC_FROST_GIANT, LevelObjectType.NPC_ASCENDED_GIANT];

    /// <summary>The souls of the jump lesson that are not collected yet.</summary>
    readonly List<SoulSphere> _prebossSpheres = [];

    bool _hasShownDropHint;
    Magic? _dropHint;

    /// <summary>The crowd's spawn timer, or null while the crowd is not spawning.</summary>
    UpdateBool? _uIsSpawningNPC;

    /// <summary>Advances to the next lesson after the player picks an ability.</summary>
    public override void OnHunterLevelUpgraded()
    {
        base.OnHunterLevelUpgraded();
        if (_stageType == StageType.WITCH)
        {
            CreateNpcsSummon();
        }
        else if (_stageType == StageType.MOBS)
        {
            EndCrowd();
        }
    }

    /// <summary>Explains how to finish off the defeated boss and release its souls.</summary>
    public override void OnNpcPreDeath(NPC npc)
    {
        base.OnNpcPreDeath(npc);
        if (_stageType == StageType.WITCH)
        {
            // The combat hints no longer apply.
            ClearHints();
            OverlayTutorialHead.Create().Show(G.lang.tutorialExplode);
        }
    }

    public override void OnNpcDied(NPC npc)
    {
        base.OnNpcDied(npc);
        if (_stageType == StageType.WITCH)
        {
            OverlayTutorialHead.Create().Hide();
        }
    }

    /// <summary>Starts the jump lesson when the hero picks up the shield.</summary>
    void TeachArmor()
    {
        Story.TryShowTutorial(G.lang.tutorialDescArmor);
        ClearHints();
        MakeHint(new Vector2(-8f, 5f), G.lang.tutorialJump);
        MakeHint(new Vector2(8f, 5f), G.lang.tutorialDoubleJump);
        MakeHint(new Vector2(0f, 9.6f), G.lang.tutorialCollectSouls);
        InputMain.I!.SetJumpBtnActive(true);
        hero?.hStatsBar?.SetHidden(false);
        for (int row = 0; row < _kSphereRows; row++)
        {
            for (int column = 0; column < _kSphereRows; column++)
            {
                AddSphere(row, column);
            }
        }
    }

    /// <summary>Adds one sphere of the grid. Spheres appear row by row from the top, in a zigzag.</summary>
    void AddSphere(int row, int column)
    {
        const float HalfWidth = 4.2f;
        const float Shift = 0.525f;
        int last = _kSphereRows - 1;
        float x = Utils.lerp(-HalfWidth, HalfWidth, (float)column / last) + (row % 2 == 0 ? -Shift : Shift);
        Vector2 place = _levelCenterPos + new Vector2(x, 2f + 1.5f * row);
        int turn = (last - row) % 2 == 0 ? column : last - column;
        float delay = (_kSphereRows * (last - row) + turn) * _kSphereDelay;
        SoulSphere sphere = MakeSoulSphere(SoulSphere.SphereType.SOULS, place);
        _prebossSpheres.Add(sphere);
        sphere.onCollected = _ => CountSphere(sphere);
        sphere.Spawn(place, delay);
        this.Delay(delay, () => SFX.PlayAt(AddressLib.Global.audioStarHihglight, place, volume: 0.3f), isFixed: false, ENVIRONMENT);
    }

    void CountSphere(SoulSphere sphere)
    {
        if (_prebossSpheres.Remove(sphere) && _prebossSpheres.Count == 0)
        {
            CreateWitchSummon();
        }
    }

    void PointToNearestSphere()
    {
        if (_prebossSpheres.Count == 0 || HeroPosition is not { } from)
        {
            return;
        }
        Transform nearest = _prebossSpheres[0].Transform;
        foreach (SoulSphere sphere in _prebossSpheres)
        {
            nearest = from.SqrDistTo(sphere.Transform.Position) < from.SqrDistTo(nearest.Position) ? sphere.Transform : nearest;
        }
        InputMain.I?.PointTo(nearest, _kArrowGrowth);
    }

    /// <summary>Shows a hint below the first platform that the hero stands on, until the hero is back on the floor, which it would cover.</summary>
    void UpdateDropHint()
    {
        if (hero is not { GPhysics.IsGrounded: true } || HeroPosition is not { } place)
        {
            return;
        }
        if (place.Y <= _groundY + _kAboveFloor)
        {
            _dropHint?.Sleep();
            _dropHint = null;
        }
        else if (!_hasShownDropHint)
        {
            _hasShownDropHint = true;
            string text = G.lang.tutorialDrop.Format(Actions.Drop.KeyName());
            _dropHint = ShowHint(place - _levelCenterPos - new Vector2(0f, 2.9f), text, new Vector2(3f, 0f), isBig: false);
        }
    }

    void CreateWitchSummon()
    {
        _stageType = StageType.WITCH;
        ClearHints();
        ChoiceAreaBossSummon area = CreateSummonArea();
        area.Prepare(new BossInfo { type = _kBossType }, _ => TeachFight(), extraTime: 0);
        area.SetSpawnPosition(GroundPos + new Vector2(5f, 3f));
    }

    void TeachFight()
    {
        MakeHint(new Vector2(0f, 8f), G.lang.tutorialDescAutoAttack, new Vector2(2.5f, 0f));
        this.Delay(1f, () => MakeHint(new Vector2(8.5f, 8f), G.lang.tutorialDodgeEnemyMagic), isFixed: false, ENVIRONMENT);
        hero?.autoSpellRadar?.SetHidden(false);
    }

    void CreateNpcsSummon()
    {
        const float Gap = 4f;
        ClearHints();
        MakeHint(new Vector2(0f, 8f), G.lang.tutorialDescAbility.Format(Actions.Abilities[0].KeyName()), new Vector2(2.5f, 0f));
        _stageType = StageType.MOBS;
        ChoiceAreaBossSummon area = CreateSummonArea();
        area.Prepare(bossInfo: null, _ => _uIsSpawningNPC = new UpdateBool(_kSpawnPeriod) { periodLeft = 0f }, extraTime: 0);
        for (int i = 0; i < _kCrowdTypes.Length; i++)
        {
            area.AddPreview(_kCrowdTypes[i], new Vector2((i - (_kCrowdTypes.Length - 1) / 2f) * Gap, 0f));
        }
    }

    void SpawnCrowd()
    {
        if (_uIsSpawningNPC == null || _aliveNPC.Count >= _kMaxCrowdSize || !_uIsSpawningNPC.Update(TimeX.dtEnemies, includeReset: true))
        {
            return;
        }
        LevelObjectType type = _kCrowdTypes.Pick();
        Vector2 offset = Vector2.Abs(URandom.OnCircle(8f)) * new Vector2(URandom.Sign(), 1f) + Vector2.Zero.InCircle(2f);
        bool isFlying = NPC.GetProfile(type).movementType == NPC.NPCProfile.MovementType.FLYING;
        Vector2 place = _levelCenterPos + new Vector2(offset.X, isFlying ? MathF.Max(offset.Y, 0f) : 0f);
        NPCPortal.Spawn(type, level: 0, place, portal: null, sequence: null, callback: null, hasSoul: true, scale: 1f);
    }

    /// <summary>Ends the crowd lesson and kills the remaining enemies.</summary>
    void EndCrowd()
    {
        ClearHints();
        foreach (NPC npc in _aliveNPC.ToList())
        {
            npc.SetCurrentHP(0);
            npc.TryRemove(showVFXExplosion: true, rewardMania: true);
        }
        isPortalSpawnAllowed = false;
        _uIsSpawningNPC = null;
        _stageType = StageType.ORACLE;
        this.Delay(_kTalkDelay, () => Story.TryShowTutorial(G.lang.tutorialOracleQuestion0, CreateOracleSummon), isFixed: false, ENVIRONMENT);
    }

    /// <summary>Creates the area that starts the next lesson, and points the arrow at it.</summary>
    ChoiceAreaBossSummon CreateSummonArea()
    {
        ChoiceAreaBossSummon area = CreateSummonArea(GroundPos);
        area.SetTitle(G.lang.tutorialStandAndWait);
        InputMain.I?.PointTo(area.Transform, _kArrowGrowth);
        return area;
    }

    static ChoiceAreaBossSummon CreateSummonArea(Vector2 place)
    {
        return Template.Find(AddressLib.Level.choiceAreaSummon)!.Make(position: place).Get<ChoiceAreaBossSummon>()!;
    }
}
