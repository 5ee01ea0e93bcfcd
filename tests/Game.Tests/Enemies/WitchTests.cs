using Brimquaver.Enemies.Tests.Fighting;

namespace Brimquaver.Enemies.Tests;

public sealed class WitchTests
{
    /// <summary>She throws at him from afar, hides when he has been near for a while, and feels a quarter of each hit then.</summary>
    [Fact]
    public void AWitchThrowsHidesAndFalls()
    {
        using Battlefield field = new("0_brw_first");
        Duelist hero = field.AddHero(new Vector2(-3f, 0f), isArmed: false);
        NPCWitch witch = field.AddEnemy<NPCWitch>(LevelObjectType.NPC_WITCH, new Vector2(1f, 0f));
        field.Watch(hero, "hero");
        field.Watch(witch, "witch");
        field.Arena.Play(15);
        witch.TakeDamage(new DamageInfo(43));
        field.Tell("hero jumps on her shell");
        hero.GPhysics!.SetPos(witch.Center() + new Vector2(0f, 3f));
        field.Arena.Play(0.7);
        field.Tell($"hero is {hero.GPhysics.GetFeetPos().Y:0} high");
        witch.TakeDamage(new DamageInfo(300));
        field.Arena.Play(2);
        Assert.Equal(
            """
            hero at -3 stands 0.0 high
            witch: idle
            witch: cast_in
            witch: cast_loop
            witch: cast_out
            witch: idle
            hero at -3 is hit and has 945 left
            witch: cast_in
            witch: cast_loop
            witch: cast_out
            witch: idle
            hero at -3 is hit and has 890 left
            witch: cast_in
            witch: cast_loop
            witch: cast_out
            witch: idle
            hero at -3 is hit and has 835 left
            witch: def_in
            witch: def_loop
            witch at 1 is hit and has 230 left
            hero jumps on her shell
            witch: def_out
            hero is 2 high
            witch: dizzy_in
            witch at 1 is hit and has 0 left
            5 shakes
            """,
            field.TakeStory());
    }

    /// <summary>Six throws, and then a roll through the hero.</summary>
    [Fact]
    public void TheBossThrowsAndRolls()
    {
        using Battlefield field = new("brw_boss");
        Duelist hero = field.AddHero(new Vector2(-5f, 0f), isArmed: false);
        hero.SetMaxHp(100000, isSetCurrentHp: true);
        BossWitch boss = field.AddEnemy<BossWitch>(LevelObjectType.NPC_BOSS_WITCH, new Vector2(4f, 0f));
        boss.bossData!.hasTwoAbils = true;
        field.Watch(hero, "hero");
        field.Watch(boss, "boss");
        field.Arena.Play(12);
        field.Tell($"boss is at {boss.Center().X:0}, {boss.Physics!.GetFeetPos().Y:0.0}");
        field.Finish(hero, boss);
        Assert.Equal(
            """
            hero at -5 stands 0.0 high
            boss: idle
            boss: cast_in
            boss: cast_loop
            hero at -5 is hit and has 99860 left
            boss: cast_out
            hero at -5 is hit and has 99720 left
            hero at -5 is hit and has 99580 left
            boss: idle
            hero at -5 is hit and has 99440 left
            hero at -5 is hit and has 99300 left
            hero at -5 is hit and has 99160 left
            boss: cast_in
            boss: cast_loop
            hero at -5 is hit and has 99020 left
            boss: cast_out
            hero at -5 is hit and has 98880 left
            hero at -5 is hit and has 98740 left
            boss: idle
            boss: def_in
            hero at -5 is hit and has 98600 left
            hero at -5 is hit and has 98460 left
            hero at -5 is hit and has 98320 left
            boss: def_loop
            hero at -5 is hit and has 98220 left
            hero at -9 is hit and has 98120 left
            hero at -12 is hit and has 98020 left
            hero at -16 is hit and has 97920 left
            boss is at -15, 0.0
            boss: dizzy_in
            boss at -15 is hit and has 0 left
            boss: dizzy_loop
            hero at -19 is hit and has 63920 left
            20 shakes
            mania 80
            """,
            field.TakeStory());
    }
}
