/*
 * Runs the sky mage, its boss and the boss's paddle on a Battlefield and checks what happens in
 * which order. Watch records the events of a fighter, Log adds markers or counts between them, and
 * TakeLog hands over the text for comparison. The paddle test needs no log and reads the hero's
 * jump power directly.
 */
using Brimquaver.Enemies.Tests.Fighting;

namespace Brimquaver.Enemies.Tests;

public sealed class SkyMageTests
{
    /// <summary>The full life cycle: mines from a distance, a stomp when the hero comes close, and death.</summary>
    [Fact]
    public void AMageKeepsTheHeroAway()
    {
        using Battlefield field = new("0_brw_first");
        Duelist hero = field.AddHero(new Vector2(-6f, 0f));
        NPCSkyMage mage = field.AddEnemy<NPCSkyMage>(LevelObjectType.NPC_SKY_MAGE, new Vector2(2f, 0f));
        field.Watch(hero, "hero");
        field.Watch(mage, "mage");
        field.Arena.Play(5);
        field.Log("hero comes");
        // The direction is worked out anew in each fixed step, so the hero keeps walking toward
        // the mage even when the two change sides.
        for (int step = 0; step < 400; step++)
        {
            hero.GPhysics!.movingDirection = (mage.Center().X - hero.Center().X).Sign().HVector();
            field.Arena.Play(FrameTime.FixedDelta);
        }
        // The list names fragments in their order. The marker "hero comes" separates the hit from
        // a distance from those at close range.
        LogAssert.InOrder(
            field.TakeLog(),
            "mage: cast", "mage: cast", "hero at -6 is hit and has 945 left",
            "hero comes", "mage: walk", "mage: stomp", "is hit", "is hit and has 160 left", "mage: dizzy");
    }

    /// <summary>When the hero comes near, the boss hurls planets inward. No planet outlives the boss.</summary>
    [Fact]
    public void PlanetsOrbitTheBoss()
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(-9f, 0f), isArmed: false);
        BossSkyMage boss = field.AddEnemy<BossSkyMage>(LevelObjectType.NPC_BOSS_SKY_MAGE, new Vector2(4f, 0f));
        field.Watch(boss, "boss");
        field.Arena.Play(3);
        LogPlanets();
        // The boss has moved since he was added, so the hero is placed relative to his present
        // centre.
        hero.GPhysics!.SetPos(boss.Center() - new Vector2(4f, 0f));
        hero.IsInvulnerable = true;
        field.Arena.Play(1);
        LogPlanets();
        boss.TakeCriticalDmg();
        field.Arena.Play(1.2);
        LogPlanets();
        Assert.Equal(
            """
            boss at 4 stands 0.0 high
            boss: cast
            boss: walk
            6 planets
            boss: cast
            boss: cast
            5 planets
            boss: dizzy
            boss at 0 is hit and has 0 left
            0 planets
            """,
            field.TakeLog());

        void LogPlanets()
        {
            // Broken spheres may still be found, so they are filtered out. The counts go from 6 to
            // 5 when the hero is near, and to 0 after the boss's defeat.
            field.Log($"{field.FindAll<MagicSkyMageSphere>().Count(static sphere => sphere.IsIntact)} planets");
        }
    }

    /// <summary>A paddle halves the hero's jump power and restores it afterwards, even if the paddle is destroyed early.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void APaddleWeakensJumpsTemporarily(bool isDestroyed)
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(0f, 0f), isArmed: false);
        hero.IsInvulnerable = true;
        // Read before the paddle exists, as the value to return to. Both comparisons are exact, so
        // no remainder of the weakening may stay behind.
        float power = hero.compJumpPower.Value;
        const string address = "Assets/Prefabs/Level/Effects/NPC/AscendedSky/MagicBossSkyMagePaddle";
        Magic paddle = MagicControl.I!.Execute(address, dmg: 1, owner: null, new Vector2(1f, 0f));
        field.Arena.Play(0.7);
        Assert.Equal(power / 2f, hero.compJumpPower.Value);
        if (isDestroyed)
        {
            paddle.GameObject.Destroy();
        }
        // A destroyed paddle must give the power back within 0.1 seconds, while an intact one gets
        // 12 seconds to run out.
        field.Arena.Play(isDestroyed ? 0.1 : 12);
        Assert.Equal(power, hero.compJumpPower.Value);
    }
}
