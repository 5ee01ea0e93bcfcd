/*
 * Plays levels in a headless game and checks the overlays that cover them, from announcements and
 * the pause page to the upgrade choice and the stage result. Each test starts its own HeadlessGame
 * in the menu or in the first level, opens an overlay by a direct call or a key, lets game time
 * pass with Play, and then reads the visible texts or the global state. A test that picks its own
 * level sets G.levelMeta before it calls SceneSwitch.LoadTestLevel.
 */
namespace Brimquaver.Hud.Tests;

public class ModePageTests
{
    /// <summary>Uses the narrowest supported window.</summary>
    [Theory]
    [ClassData(typeof(AllLanguages))]
    public void NoTextIsCutInAnyLanguage(string language)
    {
        using HeadlessGame game = HeadlessGame.InMenu(language);
        game.Host.Resize(1024, 768);
        G.levelMeta = G.levels[World.Type.BROKEN_WORLD].procedural[LevelMeta.ModeType.SURVIVAL];
        SceneSwitch.LoadTestLevel();
        game.Play(5);
        // The three announcements start with no game time between them, so texts that share the
        // screen are measured together half a second later.
        OverlayLevel.I!.AnimateLevelUp(static () => { });
        OverlayLevel.I.AnimateBossUnlock(bossIndex: 0, bossesCount: 2, isOverload: true);
        OverlayLevel.I.ShowSimplePortalOpenNotification();
        game.Play(0.5);
        Assert.Empty(game.CutTexts);
        OverlayPause.I!.SetVisible(true);
        game.Play(0.5);
        Assert.Empty(game.CutTexts);
        OverlayPause.I.SetVisible(false);
        OverlayManiaTutorial.Show();
        game.Play(0.5);
        Assert.Empty(game.CutTexts);
        game.ReadStory();
        foreach (bool isAbility in (ReadOnlySpan<bool>)[false, true])
        {
            OverlayHunterUpgrade.I!.Animate(isAbility, null);
            // Six refreshes for each value of isAbility give twelve checks, each after 0.4 seconds
            // of play.
            for (int offers = 0; offers < 6; offers++)
            {
                OverlayHunterUpgrade.I.RefreshPillars();
                game.Play(0.4);
                Assert.Empty(game.CutTexts);
            }
            // The page must be closed before the next Animate, because a call on an open page does
            // not start a fresh offer.
            OverlayHunterUpgrade.I.Hide();
        }
    }

    [Fact]
    public void TheStageCompletedPagePaysAndClosesOnce()
    {
        using HeadlessGame game = HeadlessGame.InMenu();
        int exits = 0;
        // Read before Show, so the expected gain of 100 + 20 + 3 = 123 holds for any starting
        // balance. The exit counter must be exactly 1.
        int souls = LibCurrency.I.Souls;
        OverlayStageCompleted.I.Show(
            isSuccess: true, new OverlayStageCompleted.Rewards { bonusSouls = 100, maniaSouls = 20, zeroDeathsSouls = 3 }, () => exits++);
        game.Play(2);
        Assert.Empty(game.CutTexts);
        game.Click("Continue");
        Assert.Equal((souls + 123, 1), (LibCurrency.I.Souls, exits));
    }

    [Theory]
    [InlineData(true, SceneSwitch.kSceneLevel)]
    [InlineData(false, SceneSwitch.kSceneMenu)]
    public void ALevelIsLostUnlessThePlayerRevivesInFiveSeconds(bool isRevived, string scene)
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        OverlayRespawn.I.Show();
        // 4.5 seconds is just inside the limit. The 3 seconds played later bring the total to 7.5,
        // well past it.
        game.Play(4.5);
        Assert.True(LevelController.I!.IsPaused);
        if (isRevived)
        {
            OverlayRespawn.I.Revive();
        }
        game.Play(3);
        // The hero's time must run at full speed in both cases, even after the return to the menu.
        Assert.Equal((scene, 1f), (game.Host.Loop.Scenes.Current.Name, TimeX.GetScale(TimeX.TimeLayer.HERO)));
    }

    /// <summary>Two rerolls succeed, and the third is refused for lack of coins.</summary>
    [Fact]
    public void UpgradesCanBeRerolledForCoins()
    {
        using HeadlessGame game = HeadlessGame.InFirstLevel();
        LibCurrency.I.SoulCoins = 50;
        OverlayHunterUpgrade offer = OverlayHunterUpgrade.I!;
        bool isChosen = false;
        offer.Animate(isAbility: false, () => isChosen = true);
        // This second call comes while the first offer is open. It must not replace the first
        // callback or demand a second choice: one pick below sets isChosen and ends the pause.
        offer.Animate(isAbility: true, null);
        game.Play(1);
        Assert.Contains("Choose your upgrade", game.Texts);
        // The price stays at 20: 50 - 20 - 20 leaves 10, too little for the third click, which
        // changes nothing and keeps the offer open.
        game.Click("20");
        game.Click("20");
        game.Click("20");
        Assert.Equal((10, false, true), (LibCurrency.I.SoulCoins, isChosen, LevelController.I!.IsPaused));

        game.Click("+30");
        game.Play(0.2);
        Assert.Equal((2, true, false), (LevelSquad.I.hunterLevel, isChosen, LevelController.I.IsPaused));
    }

    /// <summary>An endless level spawns no hero, and the pause menu must still work.</summary>
    [Fact]
    public void AnEndlessLevelCanBeLeft()
    {
        using HeadlessGame game = HeadlessGame.InMenu();
        G.levelMeta = new LevelMeta { Mode = LevelMeta.ModeType.ENDLESS };
        SceneSwitch.LoadTestLevel();
        game.Play(3);
        Assert.IsType<LevelEndlessController>(LevelController.I);
        game.Hold(Key.Escape, 0.1);
        game.Play(0.5);
        game.Click("Quit");
        game.Play(3);
        Assert.True(InstantKillBot.IsInMenu());
    }
}
