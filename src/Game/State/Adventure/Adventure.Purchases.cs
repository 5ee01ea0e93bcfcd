namespace Brimquaver.State;

// What can be bought on the way. The offers that call this take the price.
public sealed partial class Adventure
{
    /// <summary>Heroes who always stay behind.</summary>
    const int _kHeroesWithoutRevival = 3;

    public int GetRevivalsCount() => _extraTokens.Count(static token => token.lib.v == LibToken.LibType.HERO);

    /// <summary>In soul coins.</summary>
    public int GetRevivalPrice()
    {
        CycleInfo cycle = GetCycleInfo();
        return UMath.ArithmeticSum(GetRevivalsCount() + 1, cycle.revivalStartPrice, cycle.revivalAddPrice);
    }

    /// <summary>Somebody can take over when the hero falls, and the player can pay for it.</summary>
    public bool HasRespawn()
    {
        return GetRevivalsCount() < LibHero.I.GetHeroCount() - _kHeroesWithoutRevival && LibCurrency.I.SoulCoins >= GetRevivalPrice();
    }

    public void ReviveHero(string heroId)
    {
        new Transaction(Transaction.ID.IN_ADVENTURE_TOKEN, ("id", heroId), ("price", GetRevivalPrice())).Save();
        LevelSquad.I.extraHeroesUsed.Add(heroId);
        LibAdventure.I.SaveData();
    }

    /// <summary>Answers false when it was to be paid with an ad, and none is left.</summary>
    /// <param name="context">One of <see cref="PurchaseContext"/>.</param>
    public bool PurchaseWithContext(bool isAd, string context)
    {
        if (isAd && _adsLeft.v <= 0)
        {
            return false;
        }
        new Transaction(Transaction.ID.IN_ADVENTURE_PURCHASE, ("is_ad", isAd), ("context", context)).Save();
        if (isAd)
        {
            _adsLeft.v--;
            LibAdventure.I.SaveData();
        }
        return true;
    }

    /// <summary>What a purchase was for, as the cloud knows it.</summary>
    public static class PurchaseContext
    {
        public const string RefreshAbility = "refresh_ability";
        public const string RefreshBoost = "refresh_boost";
        public const string Curse = "curse";
    }
}
