/*
 * Puts an adventure at a chosen point and checks the rules that follow from it: the next level,
 * difficulty, bosses, curses, rewards, prices and chests. Most tests call Adventures.Enter, which
 * loads a run from JSON and selects its level, and then query the run or G.levelMeta. The others
 * set the chapter progress in LibAdventure or the mode directly. State is reached through static
 * instances, so it has to be set before the rule is asked.
 */
using static Brimquaver.State.Adventure.ModeType;

namespace Brimquaver.State.Tests;

/// <summary>Tests the rules of an adventure at a given point in the run.</summary>
public sealed class AdventureRuleTests : IDisposable
{
    /// <summary>
    /// Created for each row before the test body and disposed after it. The bodies do not use it
    /// directly but work through Adventure.I, LibAdventure.I and LibCurrency.I.
    /// </summary>
    readonly LibraryGame _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(1, "0,0,0,0", 0, "BROKEN_WORLD SURVIVAL")]
    [InlineData(1, "3,1,0,0", 0, "ASCENDED_SKY SURVIVAL")]
    [InlineData(1, "3,1,0,0", 2, "ASCENDED_SKY BOSS")]
    [InlineData(1, "5,3,0,0", 0, "FIRE_LAIR BOSS")]
    [InlineData(1, "3,3,1,0", 0, "EDGE BOSS")]
    [InlineData(1, "3,3,1,1", 0, "")]
    public void WorldsComeInTheirOrder(int chapter, string defeated, int unlocked, string level)
    {
        // The defeated counts decide the world: with "3,1,0,0" the first world is finished and the
        // second is current. There, no unlocked bosses gives the survival level and 2 give the
        // boss level. A count of 5 in the first world also passes it.
        Adventures.Enter(chapter, defeated, unlocked);
        // The last row has no world left, so there is no level and the name is compared as an
        // empty text.
        Assert.Equal(level, G.levelMeta?.baseFileName ?? "");
    }

    [Theory]
    [InlineData(0, "0,0,0", 0, NORMAL, 1)]
    [InlineData(3, "1,0,0,0,0", 2, NORMAL, 12)]
    [InlineData(5, "0,0,0,0,0,0", 1, HARD, 36)]
    [InlineData(2, "2,3,1,0,0", 3, HARD, 28)]
    public void DifficultyGrowsWithEachBoss(int chapter, string defeated, int unlocked, Adventure.ModeType mode, int difficulty)
    {
        Adventure run = Adventures.Enter(chapter, defeated, unlocked, mode);
        // The map has to show the same difficulty as the run. The first unlocked boss adds nothing
        // and each further one counts like a defeated boss: with 1 defeated and 2 unlocked the map
        // is asked for 1 + (2 - 1) = 2. With none unlocked, Max keeps the term at 0 and not -1.
        int shownOnTheMap = RunMap.GetDifficulty(run.GetTotalDefeatedBosses() + (unlocked - 1).Max(0));
        Assert.Equal((difficulty, difficulty), (run.GetDifficulty(), shownOnTheMap));
    }

    /// <summary>
    /// The expected values are the worlds left, the level's maximum boss count, the guardian's level and the enemy speed multiplier.
    /// </summary>
    [Theory]
    [InlineData("0,0,0,0,0,0", 0, NORMAL, "6 6 2 1.15")]
    [InlineData("3,1,0,0,0,0", 2, NORMAL, "5 8 2 1.2")]
    [InlineData("3,4,0,0,0,0", 0, HARD, "4 1 2 1.25")]
    [InlineData("3,4,1,3,0,0", 0, NORMAL, "2 1 1 1.25")]
    [InlineData("3,4,1,3,1,0", 0, NORMAL, "1 1 0 1.25")]
    public void LevelsDifferByTheirWorld(string defeated, int unlocked, Adventure.ModeType mode, string expected)
    {
        Adventure run = Adventures.Enter(chapter: 4, defeated, unlocked, mode);
        // Needs a current level, so each row leaves at least one world unfinished.
        int guardian = run.GetGuardianLevel(G.levelMeta!.Visual);
        // GetSpeedMult takes no argument, so it depends on the run having been entered first. In
        // the rows it rises from 1.15 to 1.2 and 1.25 as worlds are finished and then stays there.
        // The number is formatted with the current culture.
        Assert.Equal(expected, $"{run.GetWorldsLeft()} {run.GetWorldMaxLeadersCount()} {guardian} {Adventure.HardModeConstants.GetSpeedMult()}");
    }

    /// <summary>"*" marks a boss with two abilities, and "golden" marks a champion.</summary>
    [Theory]
    [InlineData(1, "1,0,0,0", 4, 0, "SQUID_BALL, WITCH, golden VOID_BRINGER *, golden WITCH *")]
    [InlineData(1, "0,0,0,0", 2, 1, "ANCIENT_WARRIOR *, SQUID_BALL")]
    [InlineData(4, "3,4,1,3,1,0", 0, 0, "ORACLE, golden VOID_BRINGER *, golden VOID_BRINGER *")]
    [InlineData(4, "3,4,0,0,0,0", 0, 0, "")]
    public void BossesAreQueuedInOrder(int chapter, string defeated, int unlocked, int known, string expected)
    {
        Adventure run = Adventures.Enter(chapter, defeated, unlocked);
        // Set after the run is loaded but before the bosses are asked for, since it is an input of
        // the row.
        LibAdventure.I.GetWorldIntroData(World.Type.BROKEN_WORLD).bossesDefeated.v = known;

        // Keeps the part of the type's name that follows "BOSS_", so a type without that text
        // would throw here. In the first two rows the queue is as long as the number of unlocked
        // bosses, 4 and 2.
        IEnumerable<string> bosses = run.GetMiniBosses().Select(static boss =>
            $"{(boss.isGolden ? "golden " : "")}{$"{boss.type}".Split("BOSS_")[1]}{(boss.hasTwoAbilities ? " *" : "")}");
        Assert.Equal(expected, string.Join(", ", bosses));
    }

    /// <summary>Lists the curses on the level before each boss, by the first letter of the guardian's world. "-" means none.</summary>
    [Theory]
    [InlineData(1, "")]
    [InlineData(2, "BROKEN_WORLD F - -")]
    [InlineData(5, "BROKEN_WORLD F F - -; FROZEN_FRENZY F M - -; ASCENDED_SKY F - - -")]
    public void GuardiansOfEarlierChaptersCurseLaterOnes(int chapter, string expected)
    {
        // Chapters differ in their number of worlds, so the list of zeros is built from the
        // chapter's own worlds.
        Adventure run = Adventures.Enter(chapter, string.Join(',', Adventure.kCycleInfos[chapter].worlds.Select(static _ => 0)));
        Assert.Equal(expected, Describe());

        // Letters within one group are curses on the same level, and a space separates levels.
        // Worlds with the same first letter, such as FIRE_LAIR and FROZEN_FRENZY, cannot be told
        // apart in this text.
        static string Describe() => string.Join("; ", Adventure.I.GetAllCurses().Select(static world =>
            $"{world.Key} {string.Join(' ', world.Value.Select(static level => level.Count == 0 ? "-" : string.Concat(level.Select(static curse => $"{curse}"[0]))))}"));
    }

    [Fact]
    public void ACurseIsCleansedOnceAndOnlyWhenItIsPaidFor()
    {
        Adventure run = Adventures.Enter(chapter: 2, "2,0,0,0,0");
        Assert.Equal([World.Type.FIRE_LAIR], run.GetLevelCurses());
        run.ClenseCurse(World.Type.BROKEN_WORLD, isAd: true);
        // The second call finds no curse to remove and must not use up an ad: Enter starts the run
        // with 3, and 2 are left.
        run.ClenseCurse(World.Type.BROKEN_WORLD, isAd: true);
        Assert.Equal((0, 2), (run.GetLevelCurses()!.Count, run.AdsLeft));
        // Cleansing clears the curse from the level, but the list for the world still names it.
        Assert.Equal([World.Type.FIRE_LAIR], run.GetWorldCurses(World.Type.BROKEN_WORLD));
        Assert.Empty(run.GetWorldCurses(World.Type.MIRROR_SANDS));
    }

    [Theory]
    [InlineData(NORMAL, 2, "7000 SOULS, 250 DIAMOND_SHARDS, 10 lexie")]
    [InlineData(NORMAL, 10, "15000 SOULS, 250 DIAMOND_SHARDS, 10 smania")]
    [InlineData(NORMAL, 11, "16000 SOULS, 250 DIAMOND_SHARDS, 2 SOUL_SEEKERS")]
    [InlineData(HARD, 3, "5 ORACLE_EYES, 2 ORACLE_PAW, 30 ALCHEMY_DIAMONDS")]
    [InlineData(NORMAL, -1, "")]
    public void EachChapterHasRewards(Adventure.ModeType mode, int chapter, string expected)
    {
        // GetChapterReward receives only a chapter and an index, so the mode has to be set
        // beforehand.
        Adventure.I.SetMode(mode);
        // Asks for five rewards and drops the nulls. Chapters with three rewards therefore list
        // three, and chapter -1 gives an empty text.
        Assert.Equal(expected, Enumerable.Range(0, 5).Select(index => LibAdventure.I.GetChapterReward(chapter, index)!).Where(static reward => reward != null).Describe());
    }

    /// <summary>In the first uncompleted chapter, rewards unlock with progress.</summary>
    [Theory]
    [InlineData(0.0999f, 0, 3)]
    [InlineData(0.09999999f, 1, 4)]
    [InlineData(0.24f, 1, 4)]
    [InlineData(0.25f, 2, 5)]
    public void RewardsAreClaimedInTheirOrder(float progress, int unlocked, int claimed)
    {
        LibAdventure library = LibAdventure.I;
        library.completedNormalChapters.v = 1;
        // Chapter 1 is the first uncompleted one. Its first reward opens at a progress of 0.1 with
        // a small tolerance for rounding: 0.09999999 is enough, 0.0999 is not. The second opens at
        // 0.25.
        library.lastNormalChapterProgress.v = progress;

        Assert.Equal((3, unlocked, true), (library.GetUnlockedChapterRewardsCount(0), library.GetUnlockedChapterRewardsCount(1), library.HasChapterOutstandingRewards()));
        // Claiming up to an index in chapter 1 also claims the three rewards of chapter 0. With
        // none unlocked the index is -1, and those three are still paid.
        Assert.Equal(claimed, library.ClaimChapterRewards(1, unlocked - 1).Count);
        Assert.Empty(library.ClaimChapterRewards(1, unlocked - 1));
        Assert.False(library.HasChapterOutstandingRewards());
        // Claimed rewards are numbered across chapters, so the last one claimed has the index
        // claimed - 1.
        Assert.Equal((true, false), (library.IsChapterRewardClaimed(claimed - 1), library.IsChapterRewardClaimed(claimed)));
    }

    [Theory]
    [InlineData(NORMAL, 3, 0, 3, true)]
    [InlineData(NORMAL, 3, 0, 4, false)]
    [InlineData(NORMAL, 9, 0, 5, true)]
    [InlineData(NORMAL, 9, 0, 6, false)]
    [InlineData(NORMAL, 3, 0, 0, false)]
    [InlineData(NORMAL, 3, 0, -1, false)]
    [InlineData(HARD, 3, 3, 2, true)]
    [InlineData(HARD, 3, 3, 3, false)]
    [InlineData(HARD, 3, 1, 2, false)]
    public void OnlyUnlockedChaptersCanBeSelected(Adventure.ModeType mode, int normal, int hard, int index, bool isOpen)
    {
        LibAdventure.I.completedNormalChapters.v = normal;
        LibAdventure.I.completedHardChapters.v = hard;
        // The mode comes first because it decides which progress counts. With 3 normal chapters
        // completed, index 3 is open in normal mode but not in hard mode, and hard index 2 needs
        // more than 1 completed hard chapter.
        Adventure.I.SetMode(mode);
        // Tuple items are evaluated from left to right, so CycleIndex is read after the attempt. A
        // refused index leaves it at 0. Asking for 0 returns false as well.
        Assert.Equal((isOpen, isOpen ? index : 0), (Adventure.I.SetChapterIndex(index), Adventure.I.CycleIndex));
    }

    [Theory]
    [InlineData(0, "0 10 30")]
    [InlineData(2, "5 50 135")]
    [InlineData(5, "20 140 360")]
    public void EachRevivalCostsMore(int chapter, string prices)
    {
        Adventure run = Adventures.Enter(chapter, string.Join(',', Adventure.kCycleInfos[chapter].worlds.Select(static _ => 0)));
        run.Prepare();
        // Enough for the dearest row, which asks for 20 + 140 + 360 = 520.
        LibCurrency.I.SoulCoins = 1000;
        List<int> asked = [];
        // TakeWhile is lazy, so HasRespawn is asked again after each revival. Four heroes are
        // offered but three prices are expected, so the run itself has to end the loop.
        foreach (string hero in new[] { "ash", "lexie", "garlic", "phoenix" }.TakeWhile(_ => run.HasRespawn()))
        {
            // The price is read before the revival, which raises it.
            asked.Add(run.GetRevivalPrice());
            run.ReviveHero(hero);
        }
        Assert.Equal(prices, string.Join(' ', asked));
    }

    /// <summary>Of three guardians, the second has no rare chest.</summary>
    [Theory]
    [InlineData(0, "2,2,0", 5, 1)]
    [InlineData(4, "3,0,0,0,0,0", 5, 2)]
    [InlineData(4, "3,4,1,0,0,0", 5, 1)]
    [InlineData(4, "3,4,1,3,1,0", 5, 1)]
    [InlineData(4, "3,0,0,0,0,0", 1, 1)]
    public void ARunPromisesOnlyTheRareChestsThatFollow(int chapter, string defeated, int leftToday, int expected)
    {
        // Uses up chests until leftToday remain. The number of claims is computed once, so the
        // falling count does not shorten the loop.
        for (int claimed = LibAdventure.I.GetChestsLeft() - leftToday; claimed > 0; claimed--)
        {
            LibAdventure.I.TryClaimRareChest();
        }
        // The second and last rows are at the same point of the run. With 5 chests left today it
        // promises 2, with 1 left it promises 1.
        Assert.Equal(expected, Adventures.Enter(chapter, defeated).GetRareChestsAhead());
    }

    /// <summary>
    /// The expected values are the souls and shards per reward, the souls and shards of a turbo run, and the chapter's chest count.
    /// </summary>
    [Theory]
    [InlineData(NORMAL, 0, "400 6 4400 66 14")]
    [InlineData(NORMAL, 5, "450 6 14850 198 42")]
    [InlineData(HARD, 1, "512 7 8704 119 22")]
    public void RewardsGrowWithTheChapterAndTheMode(Adventure.ModeType mode, int chapter, string expected)
    {
        Adventure.I.SetMode(mode);
        Adventure run = Adventure.I;
        // A turbo run multiplies both rewards by the same number, which depends on the chapter:
        // 400 * 11 = 4400 and 6 * 11 = 66 for chapter 0, and 512 * 17 = 8704 and 7 * 17 = 119 for
        // hard chapter 1.
        int[] worth =
        [
            run.GetSoulsPerReward(chapter),
            run.GetShardsPerReward(),
            run.GetTurboSoulsReward(chapter),
            run.GetTurboShardsReward(chapter),
            run.GetChestsRewardsCount(chapter),
        ];
        Assert.Equal(expected, string.Join(' ', worth));
    }
}
