using static Brimquaver.State.LibToken.LibType;

namespace Brimquaver.Cloud;

/// <summary>Rolls the contents of chests, gifts and shops. The amounts are in Loot.Table.cs.</summary>
sealed partial class Loot(Random random)
{
    static List<(LibToken.LibType Lib, string Id)> Heroes => GetTokens(HERO);

    static List<(LibToken.LibType Lib, string Id)> Tokens => [.. Heroes, .. GetTokens(ABILITY)];

    /// <param name="mainHero">The id of the player's main hero. An unknown id counts as the starting hero.</param>
    public List<LibCurrency.Counter> MakeChest(string? mainHero)
    {
        string hero = Heroes.Exists(known => known.Id == mainHero) ? mainHero! : LibHero.StartingHero;
        return
        [
            .. _kChest.Select(static amount => amount.ToCounter()),
            new LibCurrency.Counter(_kMainHeroTokensInChest, HERO, hero),
            PickTokens(_kTokensInChest, Tokens.FindAll(token => token != (HERO, hero))),
        ];
    }

    /// <summary>Returns the shop's gift for a day. It cycles through all token kinds and never repeats on consecutive days.</summary>
    public static LibCurrency.Counter MakeGiftOfDay(long day)
    {
        const int Step = 5;
        List<(LibToken.LibType Lib, string Id)> tokens = Tokens;
        (LibToken.LibType lib, string id) = tokens[(int)(day * Step % tokens.Count)];
        return new LibCurrency.Counter(_kTokensOfDay, lib, id);
    }

    public LibCurrency.Counter MakeOracleGift(LibOracle.GiftQuality quality)
    {
        return quality switch
        {
            LibOracle.GiftQuality.EPIC => PickTokens(_kTokensInEpicGift, Heroes),
            LibOracle.GiftQuality.ENHANCED => MakeEnhancedGift(),
            _ => Pick(_kCommonGifts).ToCounter(),
        };
    }

    public LibCurrency.Counter MakeEnhancedCurrencyGift() => Pick(_kEnhancedGifts).ToCounter();

    public int PickGiftUpgrades(LibOracle.GiftQuality quality)
    {
        return quality == LibOracle.GiftQuality.EPIC ? 0 : URandom.PickFromChances(random, _kGiftUpgradeChances[(int)quality]);
    }

    public static List<LibCurrency.Counter> MakePawShop() => [.. _kPawShop.Select(static amount => amount.ToCounter())];

    /// <summary>Returns the eye shop's stock: a different random token in each slot.</summary>
    public List<LibCurrency.Counter> MakeEyeShop()
    {
        (LibToken.LibType Lib, string Id)[] tokens = [.. Tokens];
        random.Shuffle(tokens);
        return [.. tokens.Take(_kEyeShopSlots).Select(static token => new LibCurrency.Counter(_kTokensInEyeShop, token.Lib, token.Id))];
    }

    LibCurrency.Counter MakeEnhancedGift()
    {
        int kind = random.Next(_kEnhancedGifts.Length + 1);
        return kind < _kEnhancedGifts.Length ? _kEnhancedGifts[kind].ToCounter() : PickTokens(_kTokensInEnhancedGift, Tokens);
    }

    T Pick<T>(IReadOnlyList<T> items) => items[random.Next(items.Count)];

    LibCurrency.Counter PickTokens(int count, List<(LibToken.LibType Lib, string Id)> tokens)
    {
        (LibToken.LibType lib, string id) = Pick(tokens);
        return new LibCurrency.Counter(count, lib, id);
    }

    static List<(LibToken.LibType Lib, string Id)> GetTokens(LibToken.LibType lib)
    {
        return [.. LibCollection.I.GetSortedIdsByMetaOrder(lib).Select(id => (lib, id))];
    }
}
