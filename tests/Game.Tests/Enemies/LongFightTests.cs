using Brimquaver.Enemies.Tests.Fighting;

namespace Brimquaver.Enemies.Tests;

/// <summary>Long fights with several seeds, in which no enemy may get stuck and every enemy must be able to die.</summary>
public sealed class LongFightTests
{
    const int Seeds = 10;
    const int FightSeconds = 60;

    /// <summary>Seconds between teleports of the hero.</summary>
    const int TeleportPeriod = 7;

    /// <summary>Seconds without activity after which an enemy counts as stuck. A witch may hide in her shell for a while.</summary>
    const int MaxIdleSeconds = 30;

    /// <summary>Half the width of the area in which the hero is placed. Every enemy can reach all of it.</summary>
    const float HalfWidth = 15f;

    public static TheoryData<LevelObjectType> Kinds => [.. NPC.kNpcTypes.Concat(NPC.kBossTypes).Where(IsTested)];

    [Theory]
    [MemberData(nameof(Kinds))]
    [InlineData(LevelObjectType.GUARDIAN_BOSS_HATRED)]
    [InlineData(LevelObjectType.BOSS_OBELISK)]
    public void NoEnemyGetsStuck(LevelObjectType kind)
    {
        Assert.True(Enumerable.Range(1, Seeds).Sum(seed => Fight(kind, seed)) > Seeds, $"{kind} is harmless.");
    }

    /// <summary>Excludes the angel warrior, which by design waits on high ground until the hero comes up.</summary>
    static bool IsTested(LevelObjectType kind)
    {
        return kind != LevelObjectType.NPC_ANGEL_WARRIOR
            && World.FromNPC(kind) is World.Type.BROKEN_WORLD or World.Type.ASCENDED_SKY or World.Type.FROZEN_FRENZY;
    }

    /// <summary>Plays one fight and returns how often the hero was hit.</summary>
    static int Fight(LevelObjectType kind, int seed)
    {
        using Battlefield field = new("brw_boss", seed: seed);
        Duelist hero = field.AddHero(new Vector2(-4f, 0f), isArmed: false);
        hero.SetMaxHp(1000000, isSetCurrentHp: true);
        NPC enemy = field.AddEnemy<NPC>(kind, new Vector2(4f, 0f));
        enemy.bossData?.hasTwoAbils = seed % 2 == 0;
        int hits = 0;
        int idleSeconds = 0;
        hero.delOnDamageTaken += (_, _, _) =>
        {
            hits++;
            idleSeconds = 0;
        };
        enemy.GameObject.GetBelow<SkeletonAnimation>()!.Started += _ => idleSeconds = 0;
        for (int second = 0; second < FightSeconds; second++)
        {
            if (second % TeleportPeriod == 0)
            {
                hero.GPhysics!.SetPos(PickPosition(enemy, isAbove: second / TeleportPeriod % 2 == 1));
            }
            hero.SetCurrentHP(hero.MaxHealth);
            Vector2 last = enemy.Center();
            field.Arena.Play(1);
            idleSeconds = enemy.Center().IsNear(last, 0.1f) ? idleSeconds + 1 : 0;
            Assert.True(idleSeconds < MaxIdleSeconds, $"{kind} is stuck at {last} in fight {seed}, the hero is at {hero.Center()}.");
        }
        bool isGone = false;
        enemy.onRemoved = () => isGone = true;
        enemy.TakeCriticalDmg();
        field.Arena.Play(8);
        Assert.True(isGone, $"{kind} can't die in fight {seed}.");
        return hits;
    }

    /// <param name="isAbove">
    /// True to place the hero above the enemy if possible, which a witch in her shell waits for. Otherwise the position is random and
    /// nearby.
    /// </param>
    static Vector2 PickPosition(NPC enemy, bool isAbove)
    {
        Vector2 pos = enemy.Center();
        return isAbove && pos.X.Abs() < HalfWidth && pos.Y < 3f
            ? pos.GetAddY(3f)
            : new Vector2((pos.X + 16f * URandom.Value() - 8f).Clamped(-HalfWidth, HalfWidth), 1.1f);
    }
}
