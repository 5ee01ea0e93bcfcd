/*
 * Random purchases and claims that a player can make from the menu. An action returns false, with
 * the ledger untouched, when the library refuses it or the player can't afford it; otherwise it
 * enters the expected change in _ledger, which Act then compares with the real balances. Grant and
 * Pay change both the account and the ledger, so they serve where the library leaves the payment
 * or reward to its caller. Where the library changes the balances itself, only _ledger.Add is
 * called, or the change would count twice.
 */
using static Brimquaver.State.LibCurrency.Type;

namespace Brimquaver.State.Tests;

// Actions for the oracle, the shop, alchemy and the collection.
sealed partial class RandomPlayer
{
    bool ClaimVision()
    {
        LibOracle.VisionData vision = LibOracle.I.GetVision((LibOracle.VisionType)_random.Next(4))!;
        if (!vision.IsReadyToClaim())
        {
            return false;
        }
        Grant(vision.TryClaimReward()!);
        return true;
    }

    bool TakeOracleGift()
    {
        LibOracle.I.Update(isLocalOnly: false);
        if (!LibOracle.I.IsDailyGiftAvailable())
        {
            return false;
        }
        Grant(LibOracle.I.ClaimTodayGift()!);
        // A second claim must give nothing, even before the first has been flushed.
        Assert.Null(LibOracle.I.ClaimTodayGift());
        // The result is ignored: after a failed flush and a reload, the balance check still
        // expects the gift.
        Flush();
        return true;
    }

    bool BuyFromOracle()
    {
        bool isPawShop = IsLucky(0.5);
        // The paw shop has slots 0 to 5 and the eye shop 0 to 2.
        int slot = _random.Next(isPawShop ? 6 : 3);
        LibOracle.ShopItem item = isPawShop ? LibOracle.I.GetPawShopItem(slot)! : LibOracle.I.GetEyeShopItem(slot)!;
        int price = item.GetPrice();
        if (LibOracle.I.PurchaseShopItem(isPawShop, slot) is not var (counter, _))
        {
            return false;
        }
        // PurchaseShopItem has already taken the price and granted the item.
        _ledger.Add(isPawShop ? ORACLE_PAW : ORACLE_EYES, -price);
        _ledger.Add(counter);
        return true;
    }

    bool RenewShop()
    {
        bool isPurchase = IsLucky(0.3) && LibCurrency.I.SoulCoins >= LibOracle.kRefreshPrice;
        // RefreshShop takes no coins itself. A free or ad refresh pays 0, which changes no
        // balance.
        Pay(SOUL_COINS, isPurchase ? LibOracle.kRefreshPrice : 0);
        LibOracle.I.RefreshShop(IsLucky(0.5), isPurchase, isAd: !isPurchase && IsLucky(0.5));
        Flush();
        return true;
    }

    bool EndSeason()
    {
        if (LibOracle.I.TryEndSeason() is not { } rewards)
        {
            return false;
        }
        // TryEndSeason has already granted these rewards.
        _ledger.Add(rewards);
        return true;
    }

    bool TakeShopGift()
    {
        if (LibShop.I.ClaimDailyGift() is not { } gift)
        {
            return false;
        }
        Assert.True(gift.IsToken());
        Grant(gift);
        return true;
    }

    bool BuySkin()
    {
        LibHero.Data hero = LibHero.I.GetData(IsLucky(0.5) ? "daded" : "phoenix")!;
        // The upper bound is exclusive, so this is skin 1 or 2.
        int skin = _random.Next(1, 3);
        LibToken.Descriptor token = new(LibToken.LibType.HERO, hero.meta.id);
        int price = LibShop.I.GetSkinOOSPrice(token, skin);
        if (!LibShop.I.PurchaseSkinOOS(token, skin))
        {
            return false;
        }
        _ledger.Add(SOUL_COINS, -price);
        // The purchase only takes the coins. Without this step the same skin could be sold again.
        LibCollection.I.UnlockSkin(hero.meta, skin);
        return true;
    }

    bool RaiseBoost()
    {
        // The prices are read before the purchase, because an upgrade can change them. A negative
        // result means that nothing was bought.
        LibAlchemy.BoostGroupType group = (LibAlchemy.BoostGroupType)_random.Next(3);
        (int shards, int diamonds) = LibAlchemy.I.GetUpgradePrices(group);
        if (LibAlchemy.I.PurchaseUpgrade(group) < 0)
        {
            return false;
        }
        _ledger.Add(DIAMOND_SHARDS, -shards);
        _ledger.Add(ALCHEMY_DIAMONDS, -diamonds);
        _ledger.Add(group switch
        {
            LibAlchemy.BoostGroupType.PERMA => "perma_boosts",
            LibAlchemy.BoostGroupType.REGULAR => "regular_boosts",
            _ => "epic_boosts",
        }, 1);
        return true;
    }

    bool MakeDiamonds()
    {
        // Checked here because the result of PurchaseDiamond is not looked at.
        if (LibCurrency.I.SoulCoins < LibAlchemy.kDiamondsPurchasePrice)
        {
            return false;
        }
        LibAlchemy.I.PurchaseDiamond();
        _ledger.Add(SOUL_COINS, -LibAlchemy.kDiamondsPurchasePrice);
        _ledger.Add(ALCHEMY_DIAMONDS, LibAlchemy.kDiamondPurchaseCount);
        return true;
    }

    bool RaiseHero()
    {
        LibToken.Data token = LibHero.I.GetData(LibHero.I.GetIDs()[0])!;
        if (!token.CanLevelUp() || LibCurrency.I.Souls < token.GetLevelUpPrice())
        {
            return false;
        }
        // LevelUp doesn't charge, so the price is paid first, while it is still that of the
        // current level.
        Pay(SOULS, token.GetLevelUpPrice());
        new Transaction(Transaction.ID.TOKEN_UPGRADE, token.meta.libType, token.meta.id).Save();
        token.LevelUp();
        _ledger.Add($"levels of {token.meta.id}", 1);
        return true;
    }

    bool BuySoulSeeker()
    {
        (int price, LibCurrency.Type type) = LibCurrency.kSoulSeekerPrice;
        if (LibCurrency.I.OraclePaw < price)
        {
            return false;
        }
        Pay(type, price);
        // The payment, the seeker and the transaction are separate steps, and all three are
        // needed.
        Grant(new LibCurrency.Counter(1, SOUL_SEEKERS));
        new Transaction(Transaction.ID.CURRENCY_PURCHASE_SOUL_SEEKERS, false).Save();
        return true;
    }
}
