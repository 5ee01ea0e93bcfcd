using static Brimquaver.Level.LevelObject.Type;
using static Brimquaver.State.World.Type;

namespace Brimquaver.State;

// The chapter table. The embedded cloud uses it too.
public sealed partial class Adventure
{
    /// <summary>Each chapter's worlds in play order, with the number of bosses to defeat. A chapter's curses apply in all later chapters.</summary>
    public static readonly CycleInfo[] kCycleInfos =
    [
        new(revivalStartPrice: 0, revivalAddPrice: 10, finalChampion: NPC_BOSS_ANCIENT_WARRIOR)
        {
            worlds = [new(BROKEN_WORLD, 2), new(ASCENDED_SKY, 2), new(EDGE, 1)],
        },
        new(revivalStartPrice: 0, revivalAddPrice: 20, finalChampion: NPC_BOSS_WITCH)
        {
            worlds = [new(BROKEN_WORLD, 3), new(ASCENDED_SKY, 3), new(FIRE_LAIR, 1), new(EDGE, 1)],
            curses = [(FIRE_LAIR, BROKEN_WORLD)],
        },
        new(revivalStartPrice: 5, revivalAddPrice: 40, finalChampion: NPC_BOSS_FROST_GIANT)
        {
            worlds = [new(FROZEN_FRENZY, 2), new(BROKEN_WORLD, 3), new(ASCENDED_SKY, 3), new(FIRE_LAIR, 1), new(EDGE, 1)],
            curses = [(FIRE_LAIR, FROZEN_FRENZY)],
        },
        new(revivalStartPrice: 10, revivalAddPrice: 60, finalChampion: NPC_BOSS_ASCENDED_GIANT)
        {
            worlds = [new(ASCENDED_SKY, 3), new(FROZEN_FRENZY, 4), new(BROKEN_WORLD, 3), new(FIRE_LAIR, 1), new(EDGE, 1)],
            curses = [(FIRE_LAIR, ASCENDED_SKY)],
        },
        new(revivalStartPrice: 15, revivalAddPrice: 80, finalChampion: NPC_BOSS_VOID_BRINGER)
        {
            worlds =
            [
                new(BROKEN_WORLD, 3),
                new(FROZEN_FRENZY, 4),
                new(FIRE_LAIR, 1),
                new(ASCENDED_SKY, 3),
                new(MIRROR_SANDS, 1),
                new(EDGE, 1),
            ],
            curses = [(FIRE_LAIR, BROKEN_WORLD), (MIRROR_SANDS, FROZEN_FRENZY)],
        },
        new(revivalStartPrice: 20, revivalAddPrice: 100, finalChampion: NPC_BOSS_ANGEL_WARRIOR)
        {
            worlds =
            [
                new(ASCENDED_SKY, 4),
                new(BROKEN_WORLD, 4),
                new(FIRE_LAIR, 1),
                new(FROZEN_FRENZY, 4),
                new(MIRROR_SANDS, 1),
                new(EDGE, 1),
            ],
            curses = [(FIRE_LAIR, ASCENDED_SKY), (MIRROR_SANDS, BROKEN_WORLD)],
        },
    ];

    /// <summary>One world of a chapter.</summary>
    /// <param name="leadersCount">The number of bosses or guardians to defeat there.</param>
    public sealed class WorldInfo(World.Type worldType, int leadersCount)
    {
        public readonly World.Type worldType = worldType;
        public readonly int leadersCount = leadersCount;

        public bool IsGuardian => World.IsGuardian(worldType);
    }

    /// <summary>The definition of a chapter, which the code also calls a cycle.</summary>
    /// <param name="revivalStartPrice">The price of the first revival, in soul coins.</param>
    /// <param name="finalChampion">The champion of which two follow the final guardian.</param>
    public sealed class CycleInfo(int revivalStartPrice, int revivalAddPrice, LevelObjectType finalChampion)
    {
        public required WorldInfo[] worlds;
        public (World.Type Curse, World.Type Cursed)[] curses = [];
        public readonly int revivalStartPrice = revivalStartPrice;
        public readonly int revivalAddPrice = revivalAddPrice;
        public readonly LevelObjectType finalChampion = finalChampion;
    }

    /// <summary>The modifiers of hard mode.</summary>
    public static class HardModeConstants
    {
        /// <summary>The reward bonus, as a fraction of the normal rewards.</summary>
        public const float kExtraRewards = 0.25f;

        // These two are not used by any rule.
        public const float kExtraDiffScaling = 1.3f;
        public const int kCursePriceMult = 3;

        const float _kNPCSpeed = 1.15f;
        const float _kBossSpeed = 1.2f;
        const float _kGuardianSpeed = 1.25f;

        /// <summary>Returns the enemy speed multiplier for the current level.</summary>
        public static float GetSpeedMult()
        {
            if (G.levelMeta?.IsGuardian() ?? false)
            {
                return _kGuardianSpeed;
            }
            return G.levelMeta?.Mode == LevelMeta.ModeType.BOSS ? _kBossSpeed : _kNPCSpeed;
        }
    }
}
