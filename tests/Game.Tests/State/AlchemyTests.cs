/*
 * Checks alchemy through the library's public calls, in games without scenes. Most tests set the
 * levels by loading JSON and then read values, texts or saves back, while the purchase tests fill
 * the wallet and buy until the library refuses. The libraries are reached through static
 * instances, so a test creates its LibraryGame before it touches them.
 */
using static Brimquaver.State.LibAlchemy;

namespace Brimquaver.State.Tests;

/// <summary>Tests the values, prices and descriptions of alchemy boosts.</summary>
public sealed class AlchemyTests
{
    /// <summary>
    /// Gives the values at levels 0, 50 and 100. The middle one lies halfway, as 2500 does between
    /// 0 and 5000. The last two rows name an index and a group that hold no boost, which must give
    /// 0 and not throw.
    /// </summary>
    public static TheoryData<BoostID, float, float, float> Values => new()
    {
        { PermaBoostID.BASE_HP, 0f, 2500f, 5000f },
        { PermaBoostID.DMG, 0f, 0.1f, 0.2f },
        { RegularBoostID.ARCANE_SCAR, 10f, 60f, 110f },
        { RegularBoostID.DEATH_DELAY, 3.75f, 5f, 6.25f },
        { EpicBoostID.DMG, 0.15f, 0.2f, 0.25f },
        { new BoostID(BoostGroupType.EPIC, 99), 0f, 0f, 0f },
        { new BoostID(BoostGroupType.COUNT, 0), 0f, 0f, 0f },
    };

    [Theory]
    [MemberData(nameof(Values))]
    public void BoostsGrowLinearlyWithTheirLevels(BoostID boost, float start, float half, float end)
    {
        using LibraryGame game = new();
        Assert.Equal([start, half, end], new[] { 0, 50, 100 }.Select(ValueAt));

        float ValueAt(int level)
        {
            // Eight levels fill the regular group, the longest one. The six perma and five epic
            // boosts leave surplus entries.
            string levels = string.Join(',', Enumerable.Repeat(level, 8));
            LibAlchemy.I.LoadServerData(
                JsonValue.Parse($$"""{"perma_boosts":[{{levels}}],"regular_boosts":[{{levels}}],"epic_boosts":[{{levels}}]}"""));
            return MathF.Round(LibAlchemy.I.GetBoostValue(boost), 4);
        }
    }

    /// <summary>The game rounds these values down, and the descriptions round them to the nearest.</summary>
    [Fact]
    public void EachLevelOfAWholeBoostGivesAllItsPoints()
    {
        using LibraryGame game = new();
        for (int level = 0; level <= kMaxBoostLevel; level++)
        {
            // The two levels belong to BASE_HP and START_ARMOR. A product just below a whole
            // number, such as 149.99999, would floor to 149 and lose a point.
            LibAlchemy.I.LoadServerData(JsonValue.Parse($$"""{"perma_boosts":[{{level}},{{level}}]}"""));
            Assert.Equal(
                (50 * level, 150 * level),
                (LibAlchemy.I.GetBoostValue(PermaBoostID.BASE_HP).FloorToInt(), LibAlchemy.I.GetBoostValue(PermaBoostID.START_ARMOR).FloorToInt()));
        }
    }

    /// <summary>
    /// The first upgrade costs 10 shards and each later one a shard more, so two cost 21 and three
    /// cost 33. Each also takes one diamond. The last row stops at 600 because six boosts have 100
    /// levels each.
    /// </summary>
    [Theory]
    [InlineData(0, 100, 0)]
    [InlineData(9, 100, 0)]
    [InlineData(21, 100, 2)]
    [InlineData(32, 100, 2)]
    [InlineData(33, 100, 3)]
    [InlineData(int.MaxValue, 7, 7)]
    [InlineData(int.MaxValue, int.MaxValue, 600)]
    public void PossibleUpgradesMatchWhatCanBeBought(int shards, int diamonds, int expected)
    {
        using LibraryGame game = new();
        LibCurrency.I.DiamondShards = shards;
        LibCurrency.I.Diamonds = diamonds;
        Assert.Equal(expected, LibAlchemy.I.CalculatePossibleUpgrades(BoostGroupType.PERMA));

        int bought = 0;
        // Ten purchases are enough to compare, even in the row that allows 600. A negative result
        // means that nothing was bought.
        while (bought < 10 && LibAlchemy.I.PurchaseUpgrade(BoostGroupType.PERMA) >= 0)
        {
            bought++;
        }
        Assert.Equal(Math.Min(expected, 10), bought);
        Assert.Equal((diamonds - bought, shards - 10 * bought - bought * (bought - 1) / 2), (LibCurrency.I.Diamonds, LibCurrency.I.DiamondShards));
    }

    [Fact]
    public void BoostLevelsStayCloseAndAllReachTheMaximum()
    {
        using LibraryGame game = new();
        LibCurrency.I.DiamondShards = int.MaxValue;
        LibCurrency.I.Diamonds = int.MaxValue;
        // The list is fetched once, so the checks below depend on it being the live one that
        // purchases change.
        List<int> levels = LibAlchemy.I.GetGroupData(BoostGroupType.EPIC)!;
        while (LibAlchemy.I.PurchaseUpgrade(BoostGroupType.EPIC) >= 0)
        {
            Assert.InRange(levels.Max() - levels.Min(), 0, kMaxAllowedBoostDistance);
        }
        Assert.Equal([100, 100, 100, 100, 100], levels);
        Assert.False(LibAlchemy.I.CanUpgradeGroup(BoostGroupType.EPIC));
    }

    [Fact]
    public void OlderSavesArePaddedWithNewBoosts()
    {
        // Both games share these files. The first must be disposed before the second reads what it
        // saved.
        MemoryFiles files = new();
        using (new LibraryGame(files))
        {
            LibAlchemy.I.LoadServerData(JsonValue.Parse("""{"perma_boosts":[4,5]}"""));
        }
        using (new LibraryGame(files))
        {
            const string Expected = """{"perma_boosts":[4,5,0,0,0,0],"regular_boosts":[0,0,0,0,0,0,0,0],"epic_boosts":[0,0,0,0,0]}""";
            Assert.Equal(Expected, LibAlchemy.I.GetRawData().ToString());
        }
    }

    [Fact]
    public void DescriptionsShowTheValueAndTheAlchemyLevel()
    {
        using LibraryGame game = new();
        BoostMeta speed = LibAlchemy.I.GetBoostMeta(RegularBoostID.MOVESPEED)!;
        Assert.Equal("Raises movement speed by <color=#FFA02FFF>45%</color>.", speed.GetDesc(3));

        LibAlchemy.I.LoadServerData(JsonValue.Parse("""{"regular_boosts":[0,0,0,0,7]}"""));

        // Each alchemy level adds 0.1 points to the 15%, so level 7 gives 15.7%. At level 0 the
        // second sentence is absent.
        Assert.Equal("Raises movement speed by <color=#FFA02FFF>15.7%</color>.\n\nEnhanced by alchemy (level 7).", speed.GetDesc(1));
        LibAlchemy.I.LoadServerData(JsonValue.Parse($$"""{"perma_boosts":[0,{{kMaxBoostLevel}}]}"""));
        Assert.StartsWith("Each adventure begins with <color=#FFA02FFF>15\u00A0000</color> armor.", LibAlchemy.I.GetBoostMeta(PermaBoostID.START_ARMOR)!.GetDesc(1));
        Assert.EndsWith("UI/Boosts/BoostIcon REGULAR MOVESPEED.png", speed.GetIconAddress());
    }
}
