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
        using HeadlessGame play = HeadlessGame.InMenu();
        G.levelMeta = G.levels[World.Type.MIRROR_SANDS].procedural[LevelMeta.ModeType.BOSS];
        SceneSwitch.LoadTestLevel();
        LevelSquad.I.heroData = new LevelSquad.HeroData(LibHero.I.GetData(heroId)!.HMeta);
        play.Play(8);
        play.Hero.SetMaxHp(1000000, isSetCurrentHp: true);
        GuardianBossFear fear = HeadlessGame.FindAll<GuardianBossFear>().Single();
        Assert.Equal(GuardianBossFear.kMaxDist, MathF.Abs(fear.Center().X - play.Hero.Center().X), 0.5f);

        foreach (bool isBot in (bool[])[true, false])
        {
            fear.MoveBehindCamera(isRight: isBot, isBot);
            int health = fear.CurrentHealth;
            for (int tries = 0; tries < 40 && fear.CurrentHealth == health; tries++)
            {
                Chase(play, fear, isJumping: !isBot);
            }
            Assert.True(fear.CurrentHealth < health, $"{heroId} is at {play.Hero.Center()}, the guardian at {fear.Center()}.");
            Assert.Equal(isBot, fear.GetPosition().IsBot);
        }
    }

    static void Chase(HeadlessGame play, GuardianBossFear fear, bool isJumping)
    {
        Key key = fear.Center().X > play.Hero.Center().X ? Key.D : Key.A;
        play.Host.Controls.Take(new InputEvent(InputKind.Press, key));
        if (isJumping)
        {
            play.Hold(Key.Space, 0.4);
        }
        play.Hold(key, isJumping ? 0.1 : 0.5);
    }
}
