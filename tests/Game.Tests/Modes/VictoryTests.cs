namespace Brimquaver.Modes.Tests;

/// <summary>What a won hunt, a finished chapter and a defeated guardian pay, however the player leaves the level.</summary>
public class VictoryTests
{
    public enum Fight
    {
        BOSS_HUNT,
        OBELISK_HUNT,
        GUARDIAN,
        LAST_FIGHT,
    }

    [Theory]
    [InlineData(Fight.BOSS_HUNT)]
    [InlineData(Fight.OBELISK_HUNT)]
    [InlineData(Fight.GUARDIAN)]
    [InlineData(Fight.LAST_FIGHT)]
    public void AVictoryPaysTheSameHoweverThePlayerLeaves(Fight fight)
    {
        string expected = Win(fight, IsExitOpen, static game => new InstantKillBot(game).PlayUntil(static () => !IsExitOpen(), seconds: 60));

        Assert.Equal(expected, Win(fight, IsExitOpen, GiveUp));
        Assert.Equal(expected, Win(fight, IsExitOpen, Die));
        Assert.Equal(expected, Win(fight, IsExitOpen, static game => game.Restart()));
        Assert.Equal(expected, Win(fight, static () => HeadlessGame.FindAll<ChestReward>().Count > 0, static game => game.Restart()));
    }

    /// <summary>The player is revived after the chests and closes the game, so the level starts anew and is won a second time.</summary>
    [Fact]
    public void AnInterruptedBossLevelPaysItsChestsOnce()
    {
        using HeadlessGame game = HeadlessGame.InChapter(0);
        SkipTo(game, static level => level.Mode == LevelMeta.ModeType.BOSS);
        string squad = DescribeRun();
        OpenChestsAndDie(game);
        Revive(game);
        Assert.True(game.Hero.IsAlive);
        game.Restart();
        game.Play(4);

        Assert.Equal(("brw_boss", squad, 1, 0), (G.levelMeta!.baseFileName, DescribeRun(), Adventure.I.GetRevivalsCount(), CountChests()));
        Assert.True(new InstantKillBot(game).PlayUntil(static () => LevelController.I is ProceduralSurvivalController, seconds: 120));
        Assert.Equal(2, CountChests());
    }

    /// <summary>That ends the run, so the chests that the player has seen must be paid.</summary>
    [Fact]
    public void ClosingTheGameOnTheRevivalOfferPaysTheChests()
    {
        using HeadlessGame game = HeadlessGame.InChapter(0);
        SkipTo(game, static level => level.Mode == LevelMeta.ModeType.BOSS);
        int before = CountChestCurrencies();
        OpenChestsAndDie(game);
        game.Restart();

        Assert.True(InstantKillBot.IsInMenu());
        Assert.Equal(2, CountChestCurrencies() - before);
    }

    /// <summary>The guardian's death has already cleared the penalty that the revival sets.</summary>
    [Fact]
    public void ARevivalAfterAGuardiansDeathDoesNotWeakenTheHeroInTheNextLevel()
    {
        using HeadlessGame game = Enter(Fight.GUARDIAN);
        LevelController fight = LevelController.I!;
        OpenChestsAndDie(game);
        Revive(game);

        Assert.True(new InstantKillBot(game).PlayUntil(() => LevelController.I != fight && LevelController.CurrentHero != null, seconds: 60));

        Assert.Equal(game.Hero.MaxHealth, game.Hero.CurrentHealth);
    }

    [Fact]
    public void TheSoulsOfAChestWaitForTheNextHeroIfItsOpenerDies()
    {
        using HeadlessGame game = HeadlessGame.InChapter(0);
        SkipTo(game, static level => level.Mode == LevelMeta.ModeType.BOSS);
        LevelController fight = LevelController.I!;
        int souls = Adventure.I.Souls;
        Assert.True(new InstantKillBot(game).PlayUntil(static () => HeadlessGame.FindAll<ChestReward>().Exists(static chest => !chest.Get<Body>()!.Simulated), seconds: 60));
        LoseHero(game);
        Revive(game);

        Assert.True(new InstantKillBot(game).PlayUntil(() => LevelController.I != fight && LevelController.I != null, seconds: 60));

        Assert.True(Adventure.I.Souls > souls);
    }

    static void Revive(HeadlessGame game)
    {
        HeadlessGame.FindAll<AscensionBtn>()[0].Click();
        game.Play(4);
    }

    static void OpenChestsAndDie(HeadlessGame game)
    {
        Assert.True(new InstantKillBot(game).PlayUntil(IsExitOpen, seconds: 60));
        LoseHero(game);
    }

    /// <summary>Kills the hero at once and waits for the revival offer.</summary>
    static void LoseHero(HeadlessGame game)
    {
        Hero hero = game.Hero;
        LevelController.I!.OnHeroDiedByMark();
        hero.Kill();
        game.Play(2);
        Assert.True(HeadlessGame.IsOpen<CanvasAscension>());
    }

    /// <summary>Counts the player's currencies that come from chests. A chest holds five coins or one of another currency.</summary>
    static int CountChestCurrencies()
    {
        LibCurrency.Type[] others = [LibCurrency.Type.HUNTING_CARD_BOSS, LibCurrency.Type.ALCHEMY_DIAMONDS, LibCurrency.Type.MULT_KEY];
        return LibCurrency.I.SoulCoins / 5 + others.Sum(static type => LibCurrency.I.Get(type)!.Value);
    }

    static string DescribeRun()
    {
        JsonValue run = Adventure.I.Raw();
        return string.Join(' ', ((string[])["hunter_level", "experience", "epic_exp", "boosts", "armor"]).Select(key => $"{key}: {run[key]}"));
    }

    /// <summary>Counts the chests in the saved run. A chest holds five coins or one of another currency.</summary>
    static int CountChests()
    {
        return Adventure.I.Raw().GetArray("chest_rewards")!.Sum(static reward =>
            reward.GetInt("count", 0) / (reward.GetInt("type", 0) == (int)LibCurrency.Type.SOUL_COINS ? 5 : 1));
    }

    /// <summary>Wins a fight, leaves the level at the given moment and returns to the menu. Returns all that the player owns there.</summary>
    static string Win(Fight fight, Func<bool> isOver, Action<HeadlessGame> leave)
    {
        using HeadlessGame game = Enter(fight);
        Assert.True(new InstantKillBot(game).PlayUntil(isOver, seconds: 120));
        game.Play(1);

        leave(game);
        game.Play(5);

        // After a guardian the run goes on.
        for (int tries = 0; tries < 30 && !InstantKillBot.IsInMenu(); tries++)
        {
            game.ReadStory();
            if (!game.TryPickUpgrade() && LevelController.CurrentHero != null)
            {
                GiveUp(game);
            }
            game.Press(Key.Enter);
            game.Play(1);
        }
        Assert.True(InstantKillBot.IsInMenu(), string.Join(" | ", game.Texts));
        string[] saves = [.. ((LibData[])[LibCurrency.I, LibCollection.I, LibHunting.I]).Select(static lib => lib.GetRawData().ToString())];
        return $"{string.Join('\n', saves)}\nvisions: {LibOracle.I.GetRawData()["visions"]}\nchapters: {LibAdventure.I.completedNormalChapters.v}";
    }

    static bool IsExitOpen() => HeadlessGame.FindAll<LabeledLevelPortal>().Count > 0 && !HeadlessGame.IsOpen<CanvasReward>() && LevelController.CurrentHero != null;

    static void GiveUp(HeadlessGame game)
    {
        game.Press(Key.Escape);
        game.Play(0.5);
        game.Click(G.levelContext.type == G.LevelContext.Type.HUNTING ? G.lang.quit : G.lang.giveUp);
        if (!LevelController.I!.IsWon)
        {
            game.Play(0.5);
            game.Click(G.lang.confirm);
        }
    }

    static void Die(HeadlessGame game)
    {
        while (LevelSquad.I.TryTakeExtraHero() != null)
        {
        }
        game.Hero.IsInvulnerable = false;
        game.Hero.SetCurrentHP(0);
        // The revival offer ends after ten seconds.
        game.Play(13);
    }

    static HeadlessGame Enter(Fight fight)
    {
        HeadlessGame game;
        if (fight is Fight.BOSS_HUNT or Fight.OBELISK_HUNT)
        {
            game = HeadlessGame.InMenu();
            game.StartHunt(fight == Fight.BOSS_HUNT ? LibHunting.Type.BOSS : LibHunting.Type.OBELISK);
            game.PassHuntPages();
            game.Play(4);
            return game;
        }
        game = HeadlessGame.InChapter(fight == Fight.GUARDIAN ? 1 : 0);
        SkipTo(game, static level => World.IsGuardian(level.Visual));
        return game;
    }

    /// <summary>Counts the run's levels as won until the next one is the wanted one, and enters it.</summary>
    static void SkipTo(HeadlessGame game, Predicate<LevelMeta> isWanted)
    {
        LevelMeta left = G.levelMeta!;
        while (!isWanted(G.levelMeta!))
        {
            Adventure.I.FinishPortal(0, 0, 0, Adventure.I.GetWorldRequiredLeadersCount());
            Adventure.I.SetLevelMeta();
        }
        LevelController.I!.LoadNextLevel(left);
        game.Play(7);
    }
}
