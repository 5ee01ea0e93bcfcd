using Brimquaver.Enemies.Tests.Fighting;

namespace Brimquaver.Enemies.Tests;

/// <summary>Fights that take their time: whatever happens in them, nobody stands about for ever, and everybody can die.</summary>
public sealed class LongFightTests
{
    const int Seeds = 10;
    const int Length = 60;

    /// <summary>The hero shows up somewhere else after so many seconds.</summary>
    const int Stay = 7;

    /// <summary>In so many seconds an enemy has to have done something. A witch may wait in her shell for a while.</summary>
    const int Patience = 30;

    /// <summary>Half the ground on which he does. Everybody gets there.</summary>
    const float Street = 15f;

    public static TheoryData<LevelObjectType> Kinds => [.. NPC.kNpcTypes.Concat(NPC.kBossTypes).Where(IsTried)];

    [Theory]
    [MemberData(nameof(Kinds))]
    [InlineData(LevelObjectType.GUARDIAN_BOSS_HATRED)]
    [InlineData(LevelObjectType.BOSS_OBELISK)]
    public void NobodyGetsStuck(LevelObjectType kind)
    {
        Assert.True(Enumerable.Range(1, Seeds).Sum(seed => Fight(kind, seed)) > Seeds, $"{kind} is harmless.");
    }

    /// <summary>An angel warrior on a high ground waits there until somebody comes up.</summary>
    static bool IsTried(LevelObjectType kind)
    {
        return kind != LevelObjectType.NPC_ANGEL_WARRIOR
            && World.FromNPC(kind) is World.Type.BROKEN_WORLD or World.Type.ASCENDED_SKY or World.Type.FROZEN_FRENZY;
    }

    /// <summary>Answers how often the hero was hit.</summary>
    static int Fight(LevelObjectType kind, int seed)
    {
        using Battlefield field = new("brw_boss", seed: seed);
        Duelist hero = field.AddHero(new Vector2(-4f, 0f), isArmed: false);
        hero.SetMaxHp(1000000, isSetCurrentHp: true);
        NPC enemy = field.AddEnemy<NPC>(kind, new Vector2(4f, 0f));
        enemy.bossData?.hasTwoAbils = seed % 2 == 0;
        int hits = 0;
        int quiet = 0;
        hero.delOnDamageTaken += (_, _, _) =>
        {
            hits++;
            quiet = 0;
        };
        enemy.GameObject.GetBelow<SkeletonAnimation>()!.Started += _ => quiet = 0;
        for (int second = 0; second < Length; second++)
        {
            if (second % Stay == 0)
            {
                hero.GPhysics!.SetPos(PickPlace(enemy, isAbove: second / Stay % 2 == 1));
            }
            hero.SetCurrentHP(hero.MaxHealth);
            Vector2 last = enemy.Center();
            field.Arena.Play(1);
            quiet = enemy.Center().IsNear(last, 0.1f) ? quiet + 1 : 0;
            Assert.True(quiet < Patience, $"{kind} is stuck at {last} in fight {seed}, the hero is at {hero.Center()}.");
        }
        bool isGone = false;
        enemy.onRemoved = () => isGone = true;
        enemy.TakeCriticalDmg();
        field.Arena.Play(8);
        Assert.True(isGone, $"{kind} can't die in fight {seed}.");
        return hits;
    }

    /// <param name="isAbove">If he can get there: a witch in her shell waits for that. Otherwise it is somewhere near.</param>
    static Vector2 PickPlace(NPC enemy, bool isAbove)
    {
        Vector2 pos = enemy.Center();
        return isAbove && pos.X.Abs() < Street && pos.Y < 3f
            ? pos.GetAddY(3f)
            : new Vector2((pos.X + 16f * URandom.Value() - 8f).Clamped(-Street, Street), 1.1f);
    }
}
