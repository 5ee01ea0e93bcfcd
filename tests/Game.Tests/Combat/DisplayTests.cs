/*
 * Checks the moving parts of the combat display: the lost-health bar, the bars of bosses and the
 * damage numbers. The first test steps a small Arena by hand and compares the bar between steps;
 * the others spawn bosses in a headless level, let time pass and look for overlapping boxes.
 */
using Brimquaver.Combat.Tests.Fighting;

namespace Brimquaver.Combat.Tests;

public sealed class DisplayTests
{
    /// <summary>The lost-health bar holds for a moment and then shrinks to the current health, even across a second hit.</summary>
    [Theory]
    [InlineData("one hit", 0f)]
    [InlineData("another one while the bar falls", 0.25f)]
    public void TheLostHealthBarShrinksSmoothly(string what, float secondHit)
    {
        using Arena arena = new();
        PassiveHero hero = arena.Add<PassiveHero>(x: 0f);
        hero.SetMaxHp(100, isSetCurrentHp: true);
        HeroStatsBar bar = Template.Find(AddressLib.Level.heroStatsBar)!.Make(hero.Transform).Get<HeroStatsBar>()!;
        bar.Init(hero);
        hero.SetCurrentHP(60);
        float last = bar.LostHpLine;
        // The bar shows a fraction of full health, and is still full right after the hit that
        // leaves 60 of 100.
        Assert.Equal(1f, last);
        for (float time = 0f; time < 1f; time += FrameTime.FixedDelta)
        {
            // The health check lets the second hit land only once, and a time of 0 means that
            // there is none.
            if (secondHit > 0f && time >= secondHit && hero.CurrentHealth == 60)
            {
                hero.SetCurrentHP(40);
                Assert.Equal(last, bar.LostHpLine, 0.01f);
            }
            arena.Play(FrameTime.FixedDelta);
            // In a single step the bar may neither grow nor drop by 0.16 or more, which rules out
            // a jump.
            Assert.True(bar.LostHpLine <= last && last - bar.LostHpLine < 0.16f, $"{what}: from {last} to {bar.LostHpLine} at {time}");
            last = bar.LostHpLine;
        }
        // Within the second the bar must have settled, at 0.6 after one hit or 0.4 after two.
        Assert.Equal(hero.CurrentHealth / 100f, last, 0.01f);
    }

    [Fact]
    public void TheBarsOfTwoBossesInOnePlaceDoNotOverlap()
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        Vector2 place = game.Hero.Center() + new Vector2(5f, 1f);
        NPC[] bosses = [game.SpawnEnemy(LevelObjectType.NPC_BOSS_WITCH, place), game.SpawnEnemy(LevelObjectType.NPC_BOSS_WITCH, place)];
        bosses.ForEach(static boss => boss.TakeDamage(new DamageInfo(1)));
        game.Play(0.6);
        Assert.False(bosses[0].nStatsBar!.Bounds.Overlaps(bosses[1].nStatsBar!.Bounds));
    }

    /// <summary>Damage numbers keep clear of each other and of the boss's bar. Older ones are removed early, so that they do not pile up.</summary>
    [Fact]
    public void DamageNumbersDoNotOverlap()
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        NPC boss = game.SpawnEnemy(LevelObjectType.NPC_BOSS_WITCH, game.Hero.Center() + new Vector2(4f, 1f));
        game.Play(0.5);
        for (int hit = 0; hit < 40; hit++)
        {
            // All 40 hits land without a frame between them, the worst case for crowding.
            boss.TakeDamage(new DamageInfo(1));
        }
        game.Play(0.2);
        List<Box> numbers = HeadlessGame.FindAll<MagicActionText>().ConvertAll(static text => Box.Around(text.Transform.Position, 0.35f, 0.45f));
        // At least 8 numbers must remain visible, and at most 30 of the 40, which shows that some
        // were removed early.
        Assert.InRange(numbers.Count, 8, 30);
        Assert.DoesNotContain(numbers, number => boss.nStatsBar!.Bounds.Overlaps(number));
        foreach ((int i, Box number) in numbers.Index())
        {
            // Starting at i + 1 compares each pair once and keeps a number from being compared
            // with itself.
            Assert.DoesNotContain(numbers[(i + 1)..], other => number.Overlaps(other));
        }
    }
}
