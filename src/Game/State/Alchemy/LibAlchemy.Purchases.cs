namespace Brimquaver.State;

public sealed partial class LibAlchemy
{
    /// <summary>The number of diamonds per purchase. The next constant is their price in soul coins.</summary>
    public const int kDiamondPurchaseCount = 3;
    public const int kDiamondsPurchasePrice = 60;

    /// <summary>The maximum lead in levels that a boost may have over the lowest one in its group.</summary>
    public const int kMaxAllowedBoostDistance = 10;

    const int _kFirstPriceInShards = 10;

    /// <summary>Returns the price of a group's next upgrade. Each upgrade adds one shard to it.</summary>
    public (int Shards, int Diamonds) GetUpgradePrices(BoostGroupType group)
    {
        return (_levels[group].Sum() + _kFirstPriceInShards, 2 * (int)group + 1);
    }

    /// <summary>Returns the player rank that unlocks a group.</summary>
    public static int GetRequiredRank(BoostGroupType group) => (int)group;

    public bool CanAffordUpgrade(BoostGroupType group)
    {
        (int shards, int diamonds) = GetUpgradePrices(group);
        return LibCurrency.I.DiamondShards >= shards && LibCurrency.I.Diamonds >= diamonds;
    }

    public bool CanUpgradeGroup(BoostGroupType group) => GetLevelsLeft(group) > 0;

    /// <summary>Returns how many consecutive upgrades the player can afford.</summary>
    public int CalculatePossibleUpgrades(BoostGroupType group)
    {
        (int shards, int diamonds) = GetUpgradePrices(group);
        int paidInShards = UMath.CountFromArithmeticSum(LibCurrency.I.DiamondShards, shards, progression: 1);
        return paidInShards.Min(LibCurrency.I.Diamonds / diamonds, GetLevelsLeft(group));
    }

    /// <summary>Buys an upgrade of a random boost and returns its index, or -1 if all are maxed or the player cannot pay.</summary>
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

    /// <summary>Buys diamonds with soul coins. Does nothing if the player cannot pay.</summary>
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
