/*
 * Buys boosts by clicking through the alchemy page and compares levels and currencies before and
 * after. Open sets the balance first and then enters the page, and CountLevels adds up the levels
 * of a group, so a test need not know which boost was raised.
 */
using static Brimquaver.State.LibAlchemy.BoostGroupType;

namespace Brimquaver.Menu.Tests;

/// <summary>Tests the alchemy page.</summary>
public sealed class AlchemyPageTests : IDisposable
{
    readonly HeadlessGame _game = HeadlessGame.InMenu();

    public AlchemyPageTests()
    {
        _game.Play(1.5);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// A level costs 10 shards and 1 diamond. With 100 and 9 the balance would cover more, yet two
    /// quick clicks take just one price and leave 90 and 8.
    /// </summary>
    [Theory]
    [InlineData(9, 1, 0, 9, 1)]
    [InlineData(10, 0, 0, 10, 0)]
    [InlineData(10, 1, 1, 0, 0)]
    [InlineData(100, 9, 1, 90, 8)]
    public void ADoubleClickBuysOneLevelIfBothPricesAreCovered(int shards, int diamonds, int levels, int shardsLeft, int diamondsLeft)
    {
        Open(shards, diamonds);
        _game.Click("Upgrade");
        Assert.Equal(levels == 0, _game.Texts.Contains(G.lang.notEnoughResources));
        _game.Click("Upgrade");
        // The restart comes before the check, so the numbers have to survive saving and loading.
        _game.Restart();
        Assert.Equal((levels, shardsLeft, diamondsLeft), (CountLevels(PERMA), LibCurrency.I.DiamondShards, LibCurrency.I.Diamonds));
    }

    [Fact]
    public void AGroupOpensWithItsRank()
    {
        LibAdventure.I.completedNormalChapters.v = 3;
        Open(shards: 100, diamonds: 9);
        Assert.Equal(2, CanvasAlchemy.CountUpgradableGroups());
        _game.Click("Regular boosts");
        _game.Click("Epic boosts");
        Assert.Contains(G.lang.youNeedHigherRank, _game.Texts);
        // The refused epic tab leaves the regular one open, so this click buys there, for 3 of the
        // 9 diamonds.
        _game.Click("Upgrade");
        Assert.Equal((0, 1, 0, 6), (CountLevels(PERMA), CountLevels(REGULAR), CountLevels(EPIC), LibCurrency.I.Diamonds));
    }

    [Fact]
    public void BoughtDiamondsMakeTheUpgradeAffordableAtOnce()
    {
        LibCurrency.I.SoulCoins = 60;
        Open(shards: 10, diamonds: 0);
        _game.Click(G.lang.diamonds);
        Assert.Equal((0, 3), (LibCurrency.I.SoulCoins, LibCurrency.I.Diamonds));
        Assert.True(HeadlessGame.FindAll<PurchaseButton>().Single().IsAffordable);
        _game.Play(1);
        // The 60 coins went on the first 3 diamonds, so this purchase has to be refused.
        _game.Click(G.lang.diamonds);
        Assert.Contains(G.lang.notEnoughResources, _game.Texts);
        Assert.Equal(3, LibCurrency.I.Diamonds);
    }

    [Fact]
    public void TheUpgradeButtonDisappearsAfterTheLastLevel()
    {
        List<int> levels = LibAlchemy.I.GetGroupData(PERMA)!;
        // One boost is a level short of 100, so the upgrade can only land there: 5 * 100 + 99
        // becomes 600.
        levels.Count.ForEach(index => levels[index] = index == 3 ? 99 : 100);
        Open(shards: 5000, diamonds: 9);
        _game.Click("Upgrade");
        Assert.Equal(600, CountLevels(PERMA));
        Assert.DoesNotContain("Upgrade", _game.Texts);
        Assert.DoesNotContain("99", _game.Texts);
    }

    static int CountLevels(LibAlchemy.BoostGroupType group) => LibAlchemy.I.GetGroupData(group)!.Sum();

    void Open(int shards, int diamonds)
    {
        LibCurrency.I.DiamondShards = shards;
        LibCurrency.I.Diamonds = diamonds;
        _game.Click("Alchemy");
    }
}
