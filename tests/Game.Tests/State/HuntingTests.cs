/*
 * Plays hunts directly on the library, with the clock, the saved JSON and the cloud replies set by
 * each test. A hunt's data holds its lives, its current part and the timestamp from which lives
 * regenerate. RemoveLife starts a try and Complete wins it, which moves the hunt on to its next
 * part. The last tests cover the rewards of the trophy road and the level and bosses that follow
 * from a part's index.
 */
using static Brimquaver.State.LibHunting;

namespace Brimquaver.State.Tests;

/// <summary>Tests hunts: lives, parts, levels and the trophy road.</summary>
public sealed class HuntingTests
{
    const double Day = UTime.kSecInDay;

    [Fact]
    public void OneLifeRegeneratesPerDay()
    {
        using LibraryGame game = new();
        Data hunt = LibHunting.I.GetData(LibHunting.Type.BOSS);
        hunt.RemoveLife();
        game.Clock.Turn(0.4 * Day);
        hunt.RemoveLife();
        List<int> lives = [];
        // The updates run 0.4, 0.9, 1.4, 1.9 and 2.4 days after the first loss. One life returns
        // for each full day, so the count rises at the third and fifth.
        for (int half = 0; half < 5; half++)
        {
            LibHunting.I.Update(isLocalOnly: true);
            lives.Add(hunt.lives.v);
            game.Clock.Turn(0.5 * Day);
        }
        Assert.Equal([1, 1, 2, 2, 3], lives);
        // With full lives the timer is off, which a timestamp of 0 expresses.
        Assert.Equal((0L, false), (hunt.ts.v, hunt.IsTsReplenishHealth()));
    }

    [Fact]
    public void EachPartPaysAndIsHarderThanTheLast()
    {
        using LibraryGame game = new();
        Data hunt = LibHunting.I.GetData(LibHunting.Type.OBELISK);
        Assert.False(hunt.HasEnoughtCards());
        LibCurrency.I.Add(LibCurrency.Type.HUNTING_CARD_OBELISK, 4, isSave: true);
        List<string> parts = [];
        while (hunt.HasEnoughtCards())
        {
            // Four lives are taken here, yet 3 remain at the end, because Complete gives back the
            // life of a won hunt.
            hunt.RemoveLife();
            // The values belong to the current part, so they must be read before Complete moves on
            // to the next.
            parts.Add($"{hunt.GetDifficulty()}: {hunt.GetPreviousTrophiesCount()} {hunt.GetTrophiesCount()} {hunt.GetSoulsCount()}");
            hunt.Complete();
        }
        // Souls grow by 50 with each part, while trophies go 1, 2, 3 and then start at 1 again.
        // The sums are 7 trophies and 4300 souls.
        Assert.Equal(["1: 0 1 1000", "2: 1 2 1050", "3: 2 3 1100", "4: 3 1 1150"], parts);
        Assert.Equal((7, 4300, 3, 4), (LibCurrency.I.HuntTrophies, LibCurrency.I.Souls, hunt.lives.v, LibHunting.I.CompletedParts));
    }

    /// <summary>
    /// Lives that are missing from a saved hunt or negative load as 0. A hunt absent from the file
    /// gets all 3, which the OBELISK row shows too, since the test reads only BOSS.
    /// </summary>
    [Theory]
    [InlineData("""{"hunts":{"BOSS":{"part":2,"lives":1,"ts":0}}}""", 1)]
    [InlineData("""{"hunts":{"BOSS":{"part":2,"lives":1,"ts":99999999999}}}""", 1)]
    [InlineData("""{"hunts":{"BOSS":{"part":2}}}""", 0)]
    [InlineData("""{"hunts":{"BOSS":{"part":2,"lives":-5}}}""", 0)]
    [InlineData("""{"hunts":{"OBELISK":{"part":2,"lives":50}}}""", 3)]
    [InlineData("{}", 3)]
    public void LivesRegenerateFromAnySavedState(string file, int lives)
    {
        using LibraryGame game = new();
        LibHunting.I.LoadServerData(JsonValue.Parse(file));
        Data hunt = LibHunting.I.GetData(LibHunting.Type.BOSS);
        Assert.Equal(lives, hunt.lives.v);

        // Three days are enough to refill from 0. The timer must therefore run again even if the
        // file holds no timestamp or one far in the future.
        game.Clock.Turn(3.0 * Day);
        LibHunting.I.Update(isLocalOnly: true);

        Assert.Equal(3, hunt.lives.v);
    }

    /// <summary>The player keeps playing while the reply is pending.</summary>
    [Theory]
    [InlineData("{}", 1773144000)]
    [InlineData("""{"ts":0}""", 1773144000)]
    [InlineData("""{"ts":null}""", 1773144000)]
    [InlineData("""{"ts":1773143990}""", 1773143990)]
    public void LateRepliesNeverStopTheLifeTimer(string result, long ts)
    {
        ScriptedCloud cloud = new();
        using LibraryGame game = new(cloud: cloud);
        game.Boot();
        Data hunt = LibHunting.I.GetData(LibHunting.Type.BOSS);
        hunt.RemoveLife();
        hunt.RemoveLife();
        hunt.Complete();
        Account.I.FlushTransactions();

        // The reply needs one result for each queued transaction, here two lost lives and one
        // completed hunt. That leaves 3 - 2 + 1 = 2 lives.
        cloud.Reply(isSuccess: true, $$"""{"transactions":[{{result}},{{result}},{{result}}]}""");
        game.RunFrames(2);

        Assert.Equal((2, ts), (hunt.lives.v, hunt.ts.v));
    }

    [Fact]
    public void LivesCanBeBoughtOrRefilledByThreeAdsADay()
    {
        using LibraryGame game = new();
        Data hunt = LibHunting.I.GetData(LibHunting.Type.BOSS);
        hunt.RemoveLife();
        hunt.OnReplenishLivesPurchased(isAd: true);
        // Refreshing upgrades draws on the same three daily ads as refilling lives, so these two
        // calls use up the rest.
        LibHunting.I.PurchaseUpgradeRefresh(isAd: true);
        LibHunting.I.PurchaseUpgradeRefresh(isAd: true);
        Assert.Equal((3, 0), (hunt.lives.v, LibHunting.I.GetAdsLeft()));

        hunt.RemoveLife();
        // Without ads left, this call must change nothing. The paid refill below still works and
        // also stops the timer.
        hunt.OnReplenishLivesPurchased(isAd: true);
        Assert.Equal(2, hunt.lives.v);
        hunt.OnReplenishLivesPurchased(isAd: false);
        Assert.Equal((3, 0L), (hunt.lives.v, hunt.ts.v));

        LibHunting.I.RefreshDaily();
        Assert.Equal(3, LibHunting.I.GetAdsLeft());
    }

    [Fact]
    public void TheRoadPaysEachStepOnce()
    {
        using LibraryGame game = new();
        // In the first 24 steps, tokens alternate with four currencies that take turns. The tokens
        // then run out and only the currencies go on.
        string road = string.Join(", ", Enumerable.Range(0, 29).Select(static step => Describe(LibHunting.I.GetRewardInfo(step).Counter)));
        Assert.Equal(
            "7 daded, 15 ALCHEMY_DIAMONDS, 7 ash, 60 SOUL_COINS, 7 draxie, 5 ORACLE_EYES, 7 lexie, 15 MULT_KEY, "
            + "7 garlic, 15 ALCHEMY_DIAMONDS, 7 phoenix, 60 SOUL_COINS, 7 whirlwind, 5 ORACLE_EYES, 7 slow_time, 15 MULT_KEY, "
            + "7 dash, 15 ALCHEMY_DIAMONDS, 7 sun_rays, 60 SOUL_COINS, 7 smania, 5 ORACLE_EYES, 7 extra_shot, 15 MULT_KEY, "
            + "15 ALCHEMY_DIAMONDS, 60 SOUL_COINS, 5 ORACLE_EYES, 15 MULT_KEY, 15 ALCHEMY_DIAMONDS",
            road);

        // The index is inclusive, so 2 pays steps 0 to 2. A later claim up to 3 pays only the step
        // that is still open.
        Assert.Equal(["7 daded", "15 ALCHEMY_DIAMONDS", "7 ash"], LibHunting.I.ClaimRewards(highestIndex: 2).Select(Describe));
        Assert.Empty(LibHunting.I.ClaimRewards(highestIndex: 2));
        Assert.Equal(["60 SOUL_COINS"], LibHunting.I.ClaimRewards(highestIndex: 3).Select(Describe));
        // Step n requires 3n + 1 trophies, which makes 13 for step 4.
        Assert.Equal((true, false, 13), (LibHunting.I.GetRewardInfo(3).IsClaimed, LibHunting.I.GetRewardInfo(4).IsClaimed, LibHunting.I.GetRewardInfo(4).Required));
    }

    [Fact]
    public void EachPartHasItsLevelAndItsBosses()
    {
        using LibraryGame game = new();
        TestLevels.Fill();
        LibAdventure.I.completedNormalChapters.v = 5;
        Data bosses = LibHunting.I.GetData(LibHunting.Type.BOSS);
        Data obelisks = LibHunting.I.GetData(LibHunting.Type.OBELISK);
        HashSet<World.Type> worlds = [];
        HashSet<LevelObjectType> summoned = [];
        // Levels and golden bosses repeat every three parts. Sixty parts are played so that the
        // sets can also collect all worlds and boss types.
        for (int part = 0; part < 60; part++)
        {
            (bosses.levelIndex.v, obelisks.levelIndex.v) = (part, part);
            LibHunting.I.SetupLevelMeta(LibHunting.Type.OBELISK);
            Assert.Equal(part % 3 == 1 ? "second" : "first", G.levelMeta!.baseFileName);

            // This replaces the level in G.levelMeta, so the obelisk's level has to be checked
            // first.
            LibHunting.I.SetupLevelMeta(LibHunting.Type.BOSS);
            Assert.Equal(part % 3 == 2, G.levelMeta!.Visual == World.Type.FIRE_LAIR);
            worlds.Add(G.levelMeta.Visual);
            Queue<BossLevelController.BossInfo> queue = LibHunting.I.GetBossesQueue();
            Assert.Equal(4, queue.Count);
            Assert.All(queue, boss => Assert.Equal((true, part % 3 > 0), (boss.hasTwoAbilities, boss.isGolden)));
            summoned.UnionWith(queue.Select(static boss => boss.type));
        }
        Assert.Equal([World.Type.BROKEN_WORLD, World.Type.FIRE_LAIR, World.Type.ASCENDED_SKY, World.Type.FROZEN_FRENZY], worlds.Order());
        Assert.Equal(12, summoned.Count);
    }

    /// <summary>
    /// Tokens are named by the id of their hero or ability, and currencies by their type.
    /// </summary>
    static string Describe(LibCurrency.Counter reward)
    {
        string name = reward.IsToken() ? reward.GetData()!.meta.id : reward.GetCurrency()!.type.ToString();
        return $"{reward.count} {name}";
    }
}
