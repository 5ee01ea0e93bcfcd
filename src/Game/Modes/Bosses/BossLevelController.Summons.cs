using static Brimquaver.Framework.TimeX.TimeLayer;

namespace Brimquaver.Modes;

// The boss queue and the areas where the player summons bosses.
public partial class BossLevelController
{
    const float _kFloorDistance = 500f;

    /// <summary>The least distance of a summon area from the entry: a little more than half an area and half a hero.</summary>
    const float _kEntryClearance = 2.2f;

    /// <summary>Positions of the summon areas, as fractions of the distance from the center to each end of the ground.</summary>
    static readonly float[] _kSummonOffsets = [0.2f, 0.8f];

    readonly List<SummonPosition> _summonPositions = [];
    Queue<BossInfo> _bossesQueue = [];

    /// <summary>True once the champion phase has begun, after the regular bosses.</summary>
    bool _isGoldenBosses;
    bool _isFirstBossSummoned;
    Vector2 _enterPortalPos;

    static Queue<BossInfo> MakeBossesQueue()
    {
        IEnumerable<BossInfo> bosses = G.levelContext.type switch
        {
            G.LevelContext.Type.HUNTING when !IsObeliskHunt => LibHunting.I.GetBossesQueue(),
            // Guardians are not summoned.
            _ when World.IsGuardian(CurrentWorld) || IsHunting => [],
            G.LevelContext.Type.ADVENTURE => Adventure.I.GetMiniBosses(),
            _ => TestConfig.I.miniBossLevel?.MakeWaves() ?? World.Bosses(CurrentWorld)!.Select(static type => new BossInfo { type = type }),
        };
        return new Queue<BossInfo>(bosses);
    }

    /// <summary>Returns the left end of the ground below the entry portal, the point right below the portal, and the right end.</summary>
    (Vector2 Left, Vector2 Center, Vector2 Right) GetGroundPos()
    {
        if (World.IsHorizInf(CurrentWorld) && visibleGrounds.OfType<LevelLayoutEndlessFloor>().FirstOrDefault(static floor => !floor.isFlipped) is { } floor)
        {
            // The floor follows the hero. A search from above could end on the corner of a low platform.
            Vector2 point = floor.GetPhysicsFloor();
            _enterPortalPos = point + new Vector2(0f, 3f);
            return GetEnds(floor, point);
        }
        if (BasePhysics.FindObstacle(_enterPortalPos, -Vector2.UnitY, _kFloorDistance) is not { } found)
        {
            return (_enterPortalPos, _enterPortalPos, _enterPortalPos);
        }
        Vector2 center = _enterPortalPos - new Vector2(0f, found.Distance);
        return visibleGroundsMap.GetValueOrDefault(found.Collider.GameObject) is { } ground ? GetEnds(ground, center) : (center, center, center);

        static (Vector2 Left, Vector2 Center, Vector2 Right) GetEnds(LevelGround ground, Vector2 center)
        {
            return (center with { X = ground.LeftWalkEdge().X }, center, center with { X = ground.RightWalkEdge().X });
        }
    }

    void InitSummonPositions()
    {
        (Vector2 left, Vector2 center, Vector2 right) = GetGroundPos();
        _summonPositions.Clear();
        foreach (float share in _kSummonOffsets)
        {
            _summonPositions.Add(new SummonPosition(center with { X = center.X - MathF.Max(share * (center.X - left.X), _kEntryClearance) }));
            _summonPositions.Add(new SummonPosition(center with { X = center.X + MathF.Max(share * (right.X - center.X), _kEntryClearance) }));
        }
    }

    void ScheduleSummonAreas()
    {
        for (int i = 0; i < _summonPositions.Count; i++)
        {
            this.Delay((i + 1) * 0.5f, SpawnSummonArea, isFixed: false, ENVIRONMENT);
        }
    }

    /// <summary>Creates a summon area for the next boss at the first free position.</summary>
    void SpawnSummonArea()
    {
        if (!_bossesQueue.TryPeek(out BossInfo? boss) || (IsAdventure && boss.isGolden != _isGoldenBosses)
            || _summonPositions.Find(static position => position.area == null) is not { } free)
        {
            return;
        }
        _bossesQueue.Dequeue();
        _undefeatedBosses++;
        free.area = Template.Find(AddressLib.Level.choiceAreaSummon)!.Make(position: free.pos).Get<ChoiceAreaBossSummon>()!;
        free.area.Prepare(boss, OnMinibossSummoned, _kExtraTimePerWave);
        if (IsHunting)
        {
            // In a hunt the area charges by itself, faster for stronger bosses.
            free.area.StartTimeDepleating((1 + _isGuardian.Bit(1) + boss.isGolden.Bit(1)) * 0.1f);
        }
    }

    void OnMinibossSummoned(ChoiceAreaBossSummon area)
    {
        if (!_isFirstBossSummoned.Block(true) && IsAdventure)
        {
            Settings.I.adventurePenalty.Set(Settings.I.adventurePenalty.Get() + 1);
        }
        _summonPositions.Find(position => position.area == area)?.area = null;
        AddExtraTime(area.GetExtraTime());
    }

    /// <summary>A slot for one summon area.</summary>
    sealed class SummonPosition(Vector2 pos)
    {
        public readonly Vector2 pos = pos;

        /// <summary>The summon area at this position, or null if it is free.</summary>
        public ChoiceAreaBossSummon? area;
    }
}
