namespace Brimquaver.State;

public sealed partial class LibShop
{
    /// <summary>Requests name these by their numbers.</summary>
    public enum LocalProducts
    {
        FREE_DAILY_GIFT = 0,
        SKIN_OOS_DADED_SANTA = 1,
        SKIN_OOS_PHOENIX_FROZEN = 2,
    }

    /// <summary>Skins out of season, with their prices in soul coins.</summary>
    static readonly (LocalProducts Product, string Hero, int Skin, int Price)[] SkinsOOS =
    [
        (LocalProducts.SKIN_OOS_DADED_SANTA, "daded", 1, 1500),
        (LocalProducts.SKIN_OOS_PHOENIX_FROZEN, "phoenix", 2, 3000),
    ];

    /// <summary>0 for a skin that isn't sold.</summary>
    public int GetSkinOOSPrice(LibToken.Descriptor descriptor, int skin) => FindSkin(descriptor, skin).Price;

    /// <summary>Takes the price. The caller unlocks the skin. False when there is nothing to buy, or too little to pay with.</summary>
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
            SkinsOOS,
            sold => descriptor?.lib.v == LibToken.LibType.HERO && descriptor.id.v == sold.Hero && skin == sold.Skin);
    }
}
