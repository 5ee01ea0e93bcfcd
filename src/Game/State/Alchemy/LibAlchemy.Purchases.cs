namespace Brimquaver.State;

public sealed partial class LibAlchemy
{
    /// <summary>How many diamonds are made at once, and the soul coins that they cost.</summary>
    public const int kDiamondPurchaseCount = 3;
    public const int kDiamondsPurchasePrice = 60;

    /// <summary>How far a boost may get ahead of the lowest one of its group.</summary>
    public const int kMaxAllowedBoostDistance = 10;

    const int FirstPriceInShards = 10;

    /// <summary>Every upgrade makes the next one of its group a shard dearer.</summary>
    public (int Shards, int Diamonds) GetUpgradePrices(BoostGroupType group)
    {
        return (_levels[group].Sum() + FirstPriceInShards, 2 * (int)group + 1);
    }

    /// <summary>The player's rank that opens the group.</summary>
    public static int GetRequiredRank(BoostGroupType group) => (int)group;

    public bool CanAffordUpgrade(BoostGroupType group)
    {
        (int shards, int diamonds) = GetUpgradePrices(group);
        return LibCurrency.I.DiamondShards >= shards && LibCurrency.I.Diamonds >= diamonds;
    }

    public bool CanUpgradeGroup(BoostGroupType group) => GetLevelsLeft(group) > 0;

    /// <summary>How many upgrades in a row the player can pay for.</summary>
    public int CalculatePossibleUpgrades(BoostGroupType group)
    {
        (int shards, int diamonds) = GetUpgradePrices(group);
        int paidInShards = UMath.CountFromArithmeticSum(LibCurrency.I.DiamondShards, shards, progression: 1);
        return paidInShards.Min(LibCurrency.I.Diamonds / diamonds, GetLevelsLeft(group));
    }

    /// <summary>Raises a boost that chance picks, and answers which. −1 when there is none to raise, or nothing to pay with.</summary>
    public int PurchaseUpgrade(BoostGroupType group)
    {
        if (!CanAffordUpgrade(group))
        {
            return -1;
        }
        (int shards, int diamonds) = GetUpgradePrices(group);
        List<int> levels = _levels[group];
        int limit = Math.Min(levels.Min() + kMaxAllowedBoostDistance, kMaxBoostLevel);
        List<int> candidates = levels.FindAllIndexes((level, _) => level < limit);
        if (candidates.IsEmpty())
        {
            return -1;
        }
        int picked = candidates.Pick();
        levels[picked]++;
        SaveData();
        LibCurrency.I.DiamondShards -= shards;
        LibCurrency.I.Diamonds -= diamonds;
        Report(("group", (int)group), ("index", picked));
        return picked;
    }

    /// <summary>Makes diamonds of soul coins. Without enough of these it does nothing.</summary>
    public void PurchaseDiamond()
    {
        if (LibCurrency.I.SoulCoins >= kDiamondsPurchasePrice)
        {
            LibCurrency.I.SoulCoins -= kDiamondsPurchasePrice;
            LibCurrency.I.Add(LibCurrency.Type.ALCHEMY_DIAMONDS, kDiamondPurchaseCount, isSave: true);
            Report(("is_diamond", true));
        }
    }

    static void Report(params ReadOnlySpan<(string Key, JsonValue Value)> context)
    {
        new Transaction(Transaction.ID.ALCHEMY_PURCHASE, context).Save();
    }

    int GetLevelsLeft(BoostGroupType group)
    {
        return _levels[group].Sum(static level => Math.Max(kMaxBoostLevel - level, 0));
    }
}
