using Brimquaver.Enemies.Tests.Fighting;

namespace Brimquaver.Enemies.Tests;

public sealed class GuardianOracleTests
{
    /// <summary>At rest she does nothing. Awake she can't be hurt, and burns whoever stays below her for as long as he stays.</summary>
    [Fact]
    public void TheOracleSweepsTheFloor()
    {
        using Battlefield field = new("0_brw_first");
        Duelist hero = field.AddHero(new Vector2(-2f, 0f), isArmed: false);
        GuardianBossOracle oracle = Battlefield.MakeEnemy<GuardianBossOracle>(LevelObjectType.GUARDIAN_BOSS_ORACLE, new Vector2(4f, 2f));
        oracle.StartLogic();
        Vector2 place = oracle.Center();
        field.Arena.Play(5);
        Assert.Equal((place, 1000), (oracle.Center(), hero.CurrentHealth));

        oracle.AnimateHeadAppearance(isHard: false);
        field.Watch(hero, "hero");
        field.Watch(oracle, "oracle");
        Assert.False(oracle.CanDamage());
        field.Arena.Play(11);
        Assert.Equal(
            """
            hero at -2 stands 0.0 high
            oracle: idle
            oracle: cast_shoot_start
            oracle: cast_shoot_loop
            hero at -2 is hit and has 940 left
            hero at -2 is hit and has 880 left
            hero at -2 is hit and has 820 left
            hero at -2 is hit and has 760 left
            hero at -2 is hit and has 700 left
            hero at -2 is hit and has 640 left
            oracle: cast_shoot_end
            oracle: idle
            """,
            field.TakeStory());
    }
}
