namespace Brimquaver.State;

// Purchases during a run. The caller charges the price.
public sealed partial class Adventure
{
    /// <summary>The number of heroes that do not count toward the revival limit.</summary>
    const int _kHeroesWithoutRevival = 3;

    public int GetRevivalsCount() => _extraTokens.Count(static token => token.lib.v == LibToken.LibType.HERO);

    /// <summary>Returns the price of the next revival, in soul coins.</summary>
    public int GetRevivalPrice()
    {
        CycleInfo cycle = GetCycleInfo();
        return UMath.ArithmeticSum(GetRevivalsCount() + 1, cycle.revivalStartPrice, cycle.revivalAddPrice);
    }

    /// <summary>Returns true if another hero can take over and the player can afford it.</summary>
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

    /// <summary>Records a purchase. Returns false if it is paid with an ad and no ads are left.</summary>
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

    /// <summary>The purchase names that the cloud expects.</summary>
    public static class PurchaseContext
    {
        public const string RefreshAbility = "refresh_ability";
        public const string RefreshBoost = "refresh_boost";
        public const string Curse = "curse";
    }
}
