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
        Assert.Equal(1f, last);
        for (float time = 0f; time < 1f; time += FrameTime.FixedDelta)
        {
            if (secondHit > 0f && time >= secondHit && hero.CurrentHealth == 60)
            {
                hero.SetCurrentHP(40);
                Assert.Equal(last, bar.LostHpLine, 0.01f);
            }
            arena.Play(FrameTime.FixedDelta);
            Assert.True(bar.LostHpLine <= last && last - bar.LostHpLine < 0.16f, $"{what}: from {last} to {bar.LostHpLine} at {time}");
            last = bar.LostHpLine;
        }
        Assert.Equal(hero.CurrentHealth / 100f, last, 0.01f);
    }

    /// <summary>Older numbers are removed early, so that they do not pile up.</summary>
    [Fact]
    public void DamageNumbersDoNotOverlap()
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        for (int hit = 0; hit < 10; hit++)
        {
            LevelController.I!.ShowDamage(Vector2.Zero, 80, MagicActionText.TextType.NPC_DMG);
        }
        game.Play(0.2);
        List<Vector2> positions = [.. game.Host.Loop.Scenes.Current.Roots.SelectMany(static root => root.GameObject.GetAllBelow<MagicActionText>(activeOnly: true))
            .Select(static text => text.Transform.Position)];
        Assert.InRange(positions.Count, 4, 7);
        foreach ((int i, Vector2 place) in positions.Index())
        {
            Assert.DoesNotContain(positions[(i + 1)..], other => MathF.Abs(other.X - place.X) < 0.7f && MathF.Abs(other.Y - place.Y) < 0.45f);
        }
    }
}
