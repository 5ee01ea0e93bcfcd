namespace Brimquaver.Cloud;

/// <summary>Creates the oracle's initial visions, gifts and shop stock. After that the client renews visions and shops itself.</summary>
sealed class OracleStock(Loot loot)
{
    const int _kRefreshAds = 3;

    static readonly LibOracle.GiftQuality[] _kQualities = Enum.GetValues<LibOracle.GiftQuality>();

    /// <summary>Adds whatever oracle data the player lacks.</summary>
    public void Supply(PlayerView player)
    {
        JsonValue known = player.Get(K.Files.ORACLE);
        if (known["visions"]?.Items is not { Count: > 0 })
        {
            player.Set(K.Files.ORACLE, "refresh_ads_left", _kRefreshAds);
        }
        if (known.GetInt("season", 0) < 1)
        {
            player.Set(K.Files.ORACLE, "season", UTime.TodayMonth());
        }
        FillUp(player, "visions", LibOracle.VisionType.COUNT.ToList().Select(static _ => new LibOracle.VisionData().Raw()));
        FillUp(player, "next_daily_gifts", _kQualities.Select(MakeFirstGift));
        FillUp(player, "paw_shop_items", Loot.MakePawShop().Select(MakeItem));
        FillUp(player, "eye_shop_items", loot.MakeEyeShop().Select(MakeItem));
    }

    /// <param name="quality">How the gift looks in the strip. Upgrades in the ceremony give it the content of a better one.</param>
    public JsonValue MakeGift(LibOracle.GiftQuality quality)
    {
        int upgrades = loot.PickGiftUpgrades(quality);
        return MakeGift(upgrades, loot.MakeOracleGift((LibOracle.GiftQuality)Math.Max((int)quality, upgrades)));
    }

    /// <summary>A player's very first gift always upgrades, to show what the ceremony's clicks are for.</summary>
    JsonValue MakeFirstGift(LibOracle.GiftQuality quality)
    {
        return quality == LibOracle.GiftQuality.COMMON ? MakeGift(upgrades: 1, loot.MakeEnhancedCurrencyGift()) : MakeGift(quality);
    }

    static JsonValue MakeGift(int upgrades, LibCurrency.Counter content)
    {
        LibOracle.DailyGift gift = new();
        gift.qualityUpgrades.v = upgrades;
        gift.counter.CopyFrom(content);
        return gift.Raw();
    }

    static JsonValue MakeItem(LibCurrency.Counter counter)
    {
        // Both shops store their items in the same format.
        LibOracle.EyeShopItem item = new();
        item.counter.CopyFrom(counter);
        return item.Raw();
    }

    static void FillUp(PlayerView player, string list, IEnumerable<JsonValue> items)
    {
        List<JsonValue> known = player.Get(K.Files.ORACLE)[list]?.Items ?? [];
        List<JsonValue> missing = [.. items.Skip(known.Count)];
        if (missing.Count > 0)
        {
            player.Set(K.Files.ORACLE, list, JsonValue.NewArray(known.Concat(missing)));
        }
    }
}
