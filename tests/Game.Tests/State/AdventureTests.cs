/*
 * Plays adventures from start to payout and checks the squad, the currencies and the progress that
 * remain. Start boots a game, Begin opens a run and lets the cloud answer, and PlayLevel finishes
 * a level and selects the next. Tests about quitting dispose one game and start another over the
 * same MemoryFiles, so what the second one knows comes from what was saved.
 */
using static Brimquaver.State.Adventure.ModeType;

namespace Brimquaver.State.Tests;

/// <summary>Tests whole adventures with the embedded cloud, including quitting in the middle of one.</summary>
public sealed class AdventureTests
{
    /// <summary>Survival and boss levels alternate. Each level pays 100 souls, 2 shards and 1 coin.</summary>
    [Theory]
    [InlineData(NORMAL, 0, 5, 89)]
    [InlineData(NORMAL, 5, 9, 110)]
    [InlineData(HARD, 4, 9, 136)]
    public void AWonAdventureIsPaidAndOpensTheNextChapter(Adventure.ModeType mode, int chapter, int levels, int timeLeft)
    {
        using LibraryGame game = Start();
        // The chapter to play must be open. For hard mode that also takes completed normal
        // chapters, so all rows in that mode start with 6.
        LibAdventure.I.completedNormalChapters.v = mode == HARD ? 6 : chapter;
        LibAdventure.I.completedHardChapters.v = mode == HARD ? chapter : 0;
        Adventure run = Adventure.I;
        run.SetMode(mode);
        run.SetChapterIndex(chapter);
        Assert.True(Begin(game));
        for (int level = 0; level < levels; level++)
        {
            Assert.NotNull(G.levelMeta);
            // The number of bosses is asked anew for each level, because it depends on the current
            // world.
            PlayLevel(run.GetWorldRequiredLeadersCount());
            game.RunFrames(2);
        }
        // Without a level left the run counts as a success, which has to hold before the chapter
        // can be completed below.
        Assert.Equal((null, true, 1f, timeLeft), (G.levelMeta, run.IsSuccess(), run.GetCompletionProgress(), run.TimePerPortal));

        Adventure.Rewards rewards = run.FinishAdventure();
        Assert.Equal($"{100 * levels} SOULS, {2 * levels} DIAMOND_SHARDS, {levels} SOUL_COINS", rewards.currencies.Describe());
        Assert.Equal(100 * levels, LibCurrency.I.Souls);
        // The increment is evaluated first, so the count already includes it. It is the count of
        // the current mode: 5 for hard chapter 4, although 6 normal ones are completed.
        Assert.Equal((true, chapter + 1), (run.TryIncCompletedChapter(), LibAdventure.I.GetCompletedChaptersCount()));
        run.Clear();
        // Clear ends the run but keeps the chapter and the mode. Without a won run the chapter
        // cannot be completed a second time.
        Assert.Equal((chapter, mode, false, false), (run.CycleIndex, run.Mode, run.IsActive(), run.TryIncCompletedChapter()));
        Assert.Empty(game.Log);
    }

    /// <summary>An interrupted level starts anew, so only the hero who took over in it is kept. The starting armor is not granted twice.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(40)]
    public void ResumingRestoresTheSquad(int daysAway)
    {
        MemoryFiles files = new();
        string before;
        using (LibraryGame game = Start(files))
        {
            // Has to be set before the run begins, because the squad receives its 1500 armor at
            // the start. It is saved so that the later games have the boost too, and resuming must
            // still show 1500.
            LibAlchemy.I.GetGroupData(LibAlchemy.BoostGroupType.PERMA)![(int)LibAlchemy.PermaBoostID.START_ARMOR] = 10;
            LibAlchemy.I.SaveData();
            Begin(game);
            // The two spaces at the end stand for empty lists of boosts and abilities.
            Assert.Equal("1500 daded level 1 0/0  ", DescribeSquad());
            UpgradeSquad();
            Assert.Equal("1500 ash level 4 80/900 MAX_HP 2 DMG 1 dash", DescribeSquad());
            // Saves in the middle of the first level, so the upgrades made in it are lost on
            // resuming while the hero ash stays.
            LibAdventure.I.SaveData();
        }
        using (LibraryGame game = Start(files, daysAway))
        {
            Assert.True(Adventure.I.TryResume());
            Assert.Equal("1500 ash level 1 0/0  ", DescribeSquad());
            // The upgrades are made again, and this time the level is finished, which makes them
            // part of what resuming restores.
            UpgradeSquad();
            PlayLevel(bosses: 2);
            LevelSquad.I.armor = 70;
            PlayLevel(bosses: 2);
            before = DescribeSquad();
            // The hero takes the armor from the squad in the next level, and a save happens while it is worn.
            LevelSquad.I.armor = 0;
            // Saves while the squad's armor is 0. Resuming must still bring back the squad
            // described just before, at the start of this level.
            LibAdventure.I.SaveData();
        }
        using (LibraryGame game = Start(files, 2 * daysAway))
        {
            Assert.True(Adventure.I.TryResume());
            Assert.Equal(before, DescribeSquad());
            // Two finished levels at 100 souls each.
            Assert.Equal((200, "ASCENDED_SKY SURVIVAL"), (Adventure.I.Souls, G.levelMeta!.baseFileName));
            Assert.Empty(game.Log);
        }
    }

    /// <summary>The game closes on the result screen, with or without having told the cloud.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NothingIsPaidTwice(bool isFlushed)
    {
        MemoryFiles files = new();
        using (LibraryGame game = Start(files))
        {
            Begin(game);
            PlayLevel(bosses: 1);
            Adventure.I.FinishAdventure();
            // Finishing twice must pay once. The run stays active until it is cleared, so a
            // repeated call is possible.
            Adventure.I.FinishAdventure();
            Assert.Equal((true, 0), (Adventure.I.IsActive(), G.levelMeta == null ? 1 : 0));
            // Without the flush, the game closes before this test has sent the payout to the
            // cloud. Both rows expect the same balance after the restart.
            if (isFlushed)
            {
                Account.I.FlushTransactions();
                game.RunFrames(2);
            }
        }
        using (LibraryGame game = Start(files))
        {
            // A finished run cannot be resumed, even though it was never cleared.
            Assert.False(Adventure.I.TryResume());
            Assert.Equal((100, 19), (LibCurrency.I.Souls, LibCurrency.I.SoulSeekers));
            Assert.True(Begin(game));
            Assert.Equal((0, "BROKEN_WORLD SURVIVAL"), (Adventure.I.Souls, G.levelMeta!.baseFileName));
        }
    }

    [Fact]
    public void TurboPaysAtOnce()
    {
        using LibraryGame game = Start();
        LibAdventure.I.completedHardChapters.v = 2;
        Adventure.I.SetMode(TURBO);
        Adventure.I.SetChapterIndex(1);
        // Six runs: five with a chest and a last one without, which still pays souls and shards.
        for (int chests = 5; chests >= 0; chests--)
        {
            Assert.Equal(chests, LibAdventure.I.GetChestsLeft());
            // Describes the chest before the run is played, because playing uses it up.
            string chest = string.Concat(LibAdventure.I.GetChestRewards().Select(static reward => $", {new[] { reward }.Describe()}"));
            Assert.True(Adventure.I.TryPlayTurbo(out List<LibCurrency.Counter> rewards));
            Assert.Equal($"6970 SOULS, 102 DIAMOND_SHARDS{(chests > 0 ? chest : "")}", rewards.Describe());
            game.RunFrames(2);
        }
        // Two soul seekers are left, which is not enough for another turbo run.
        Assert.Equal((2, false), (LibCurrency.I.SoulSeekers, Adventure.I.TryPlayTurbo(out _)));
        Assert.False(Adventure.I.IsActive());
    }

    static void UpgradeSquad()
    {
        LevelSquad squad = LevelSquad.I;
        // Experience comes first, since the upgrades that do not ignore it are paid from it. Of
        // 500 and 1900, 80 and 900 remain at the end.
        squad.AddHunterExperience(500);
        squad.AddEpicHunterExperience(1900);
        squad.AddUpgrade(LibAlchemy.RegularBoostID.MAX_HP, ignoreExperience: false);
        squad.AddUpgrade(LibAlchemy.EpicBoostID.DMG, ignoreExperience: false);
        squad.AddUpgrade(LibAlchemy.RegularBoostID.MAX_HP, ignoreExperience: true);
        squad.AddAbility(LibAbility.I.GetData("dash")!);
        squad.LevelUp();
        Adventure.I.ReviveHero("ash");
        squad.SetCurrentHero(LibHero.I.GetData("ash")!);
    }

    static string DescribeSquad()
    {
        LevelSquad squad = LevelSquad.I;
        // The index has a meaning only within its group, so the group selects the enum that names
        // the boost.
        IEnumerable<string> boosts = squad.boosts.Values.Select(static boost =>
            $"{(boost.id.Group == LibAlchemy.BoostGroupType.EPIC ? (LibAlchemy.EpicBoostID)boost.id.Index : (LibAlchemy.RegularBoostID)boost.id.Index)} {boost.level}");
        return $"{squad.armor} {squad.heroData.id} level {squad.hunterLevel} {squad.hunterExperience}/{squad.hunterEpicExp} "
            + $"{string.Join(' ', boosts)} {string.Join(' ', squad.abilities.Select(static ability => ability.GetId()))}";
    }

    static LibraryGame Start(MemoryFiles? files = null, int days = 0)
    {
        LibraryGame game = new(files);
        TestLevels.Fill();
        // The days are skipped before booting, so the game starts up with the later date.
        game.SkipDays(days);
        game.Boot();
        // Runs for new files only. Clearing the run left by the tutorial on later starts would
        // also remove the adventure that a test wants to resume.
        if (!LibGeneral.I.onboarding.isTutorialCompleted.v)
        {
            game.FinishTutorial();
            Adventure.I.Clear();
        }
        return game;
    }

    static bool Begin(LibraryGame game)
    {
        bool isBegun = Adventure.I.TryBegin();
        // The flush and the two frames let the embedded cloud handle the start. The result was
        // taken before them and tells whether the run was accepted locally.
        Account.I.FlushTransactions();
        game.RunFrames(2);
        return isBegun;
    }

    /// <summary>Finishes the current level and selects the next one.</summary>
    static void PlayLevel(int bosses)
    {
        Adventure.I.FinishPortal(souls: 100, shards: 2, coins: 1, milestonesCount: bosses);
        // Finishing a level does not select the next one, so this call is needed before
        // G.levelMeta is read again.
        Adventure.I.SetLevelMeta();
    }
}
