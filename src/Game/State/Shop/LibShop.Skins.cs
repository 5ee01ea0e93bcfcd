namespace Brimquaver.State;

public sealed partial class LibShop
{
    /// <summary>The products sold without a store. Requests identify them by number.</summary>
    public enum LocalProducts
    {
        FREE_DAILY_GIFT = 0,
        SKIN_OOS_DADED_SANTA = 1,
        SKIN_OOS_PHOENIX_FROZEN = 2,
    }

    /// <summary>The out-of-season (OOS) skins and their prices in soul coins.</summary>
    static readonly (LocalProducts Product, string Hero, int Skin, int Price)[] _kSkinsOOS =
    [
        (LocalProducts.SKIN_OOS_DADED_SANTA, "daded", 1, 1500),
        (LocalProducts.SKIN_OOS_PHOENIX_FROZEN, "phoenix", 2, 3000),
    ];

    /// <summary>Returns a skin's price in soul coins, or 0 if it is not for sale.</summary>
    public int GetSkinOOSPrice(LibToken.Descriptor descriptor, int skin) => FindSkin(descriptor, skin).Price;

    /// <summary>Charges for a skin, which the caller unlocks. Returns false if it is not for sale, already owned or too expensive.</summary>
    public bool PurchaseSkinOOS(LibToken.Descriptor? descriptor, int skin)
    {
        (LocalProducts product, _, _, int price) = FindSkin(descriptor, skin);
        if (price == 0 || LibCurrency.I.SoulCoins < price || LibCollection.I.IsSkinUnlocked(descriptor!.GetData()!.meta, skin))
        {
            return false;
        }
        LibCurrency.I.SoulCoins -= price;
        new Transaction(Transaction.ID.SHOP_LOCAL_PURCHASE, (int)product).PushNow();
        return true;
    }

    static (LocalProducts Product, string Hero, int Skin, int Price) FindSkin(LibToken.Descriptor? descriptor, int skin)
    {
        return Array.Find(
            _kSkinsOOS,
            sold => descriptor?.lib.v == LibToken.LibType.HERO && descriptor.id.v == sold.Hero && skin == sold.Skin);
    }
}
