/*
 * Runs the whole game headless and steers a hero with key events, to check that the guardian can
 * be hit where it really appears. Enter loads the boss level with the chosen hero, and Chase makes
 * one attempt to get close.
 */
namespace Brimquaver.Enemies.Tests;

/// <summary>The Fear guardian in its own level, against the real heroes controlled by keyboard.</summary>
public sealed class GuardianFearLevelTests
{
    [Theory]
    [InlineData("ash")]
    [InlineData("daded")]
    [InlineData("draxie")]
    [InlineData("garlic")]
    [InlineData("lexie")]
    [InlineData("phoenix")]
    public void EveryHeroCanHitTheGuardianOnTheFloorAndOnTheCeiling(string heroId)
    {
        using HeadlessGame game = Enter(heroId);
        GuardianBossFear fear = HeadlessGame.FindAll<GuardianBossFear>().Single();
        Assert.Equal(GuardianBossFear.kMaxDist, MathF.Abs(fear.Center().X - game.Hero.Center().X), 0.5f);

        foreach (bool isBot in (bool[])[true, false])
        {
            // The guardian is placed on the right for the floor and on the left for the ceiling,
            // so the hero also has to change direction.
            fear.MoveBehindCamera(isRight: isBot, isBot);
            int health = fear.CurrentHealth;
            for (int tries = 0; tries < 40 && fear.CurrentHealth == health; tries++)
            {
                Chase(game, fear, isJumping: !isBot);
            }
            Assert.True(fear.CurrentHealth < health, $"{heroId} is at {game.Hero.Center()}, the guardian at {fear.Center()}.");
            // The hit counts only if the guardian is still on the surface under test.
            Assert.Equal(isBot, fear.GetPosition().IsBot);
        }
    }

    /// <summary>The guardian's middle is far above a hero on the floor.</summary>
    [Fact]
    public void AHeroAtFullRangeHitsTheGuardiansLegs()
    {
        using HeadlessGame game = Enter("ash");
        GuardianBossFear fear = HeadlessGame.FindAll<GuardianBossFear>().Single();
        fear.MoveBehindCamera(isRight: true, isBot: true);
        // With the guardian held in place, only the hero's walk closes the gap. It stops as soon
        // as the radar finds a target, which is the full range.
        fear.Physics!.isSuspended = true;
        game.Hero.AddMania(-1000f, applyBoosts: false);
        game.Send(new InputEvent(InputKind.Press, Key.D));
        Assert.True(game.WaitUntil(() => game.Hero.autoSpellRadar!.HasTargetInZone, 20));
        game.Send(new InputEvent(InputKind.Release, Key.D));
        game.Play(0.8);
        Assert.True(fear.CurrentHealth < fear.MaxHealth);
    }

    static HeadlessGame Enter(string heroId)
    {
        HeadlessGame game = HeadlessGame.InMenu();
        G.levelMeta = G.levels[World.Type.MIRROR_SANDS].procedural[LevelMeta.ModeType.BOSS];
        SceneSwitch.LoadTestLevel();
        // The hero is chosen before the first step is played.
        LevelSquad.I.heroData = new LevelSquad.HeroData(LibHero.I.GetData(heroId)!.HMeta);
        game.Play(8);
        // The huge health lets the hero survive up to 80 chases.
        game.Hero.SetMaxHp(1000000, isSetCurrentHp: true);
        return game;
    }

    /// <summary>
    /// Picks the direction once per call and spends 0.5 seconds either way. For a jump, the
    /// direction key goes down first, so the hero also moves sideways in the air.
    /// </summary>
    static void Chase(HeadlessGame game, GuardianBossFear fear, bool isJumping)
    {
        Key key = fear.Center().X > game.Hero.Center().X ? Key.D : Key.A;
        game.Host.Controls.Take(new InputEvent(InputKind.Press, key));
        if (isJumping)
        {
            game.Hold(Key.Space, 0.4);
        }
        game.Hold(key, isJumping ? 0.1 : 0.5);
    }
}
