/*
 * Fills the oracle's part of a player's data with visions, gifts and shop items, and makes single
 * gifts by quality. Supply writes only what is missing, so calling it again keeps existing
 * entries. Its lists go through FillUp, which appends entries made for the free slots, while Loot
 * turns amounts and token draws into counters.
 */
using static Brimquaver.State.LibCurrency.Type;

namespace Brimquaver.Cloud;

/// <summary>What the oracle has for a new player. From then on, the game itself renews visions and shops.</summary>
sealed class OracleWares(PlayerView player, Loot loot)
{
    const int Visions = 4;
    const int Qualities = 3;
    const int EyeShopSlots = 3;
    const int RefreshAds = 3;

    /// <summary>
    /// These values double as slot numbers in next_daily_gifts, so they must run from 0 without
    /// gaps and agree with Qualities.
    /// </summary>
    const int Common = 0;
    const int Enhanced = 1;
    const int Epic = 2;

    /// <summary>Each slot takes a better reputation than the one before, and is worth it.</summary>
    static readonly (int Count, LibCurrency.Type Type)[] PawShop =
    [
        (2000, SOULS),
        (10, SOUL_COINS),
        (45, DIAMOND_SHARDS),
        (4, ALCHEMY_DIAMONDS),
        (10, HUNTING_CARD_BOSS),
        (2, SOUL_SEEKERS),
    ];

    static readonly (int Count, LibCurrency.Type Type)[] CommonGifts =
    [
        (2000, SOULS),
        (10, SOUL_COINS),
        (30, DIAMOND_SHARDS),
        (2, ALCHEMY_DIAMONDS),
        (2, HUNTING_CARD_BOSS),
        (2, HUNTING_CARD_OBELISK),
        (1, SOUL_SEEKERS),
    ];

    /// <summary>Of a gift of this month, counted from 1: every fifth is better, and the last one best.</summary>
    public static int GetQuality(int gift)
    {
        // This test must come first, because 25 is also a multiple of 5 and would otherwise be
        // Enhanced. Gifts 5, 10, 15 and 20 are Enhanced, while 1 or 7 is Common.
        if (gift == 25)
        {
            return Epic;
        }
        return gift % 5 == 0 ? Enhanced : Common;
    }

    public static JsonValue MakeGift(Loot loot, int quality)
    {
        JsonValue gift = JsonValue.NewObject();
        gift.Add("upgrades", quality == Enhanced ? UInt.Pick(0, 2) : 0);
        gift.Add("counter", quality switch
        {
            Epic => loot.MakeHeroTokens(25),
            Enhanced => MakeEnhanced(loot),
            _ => MakeCommon(),
        });
        return gift;
    }

    public void Supply()
    {
        // This must run before the visions are filled up, because afterwards the list is no longer
        // empty and the refresh ads would not be set.
        if (player.Get(K.Files.ORACLE)["visions"]?.Items is not { Count: > 0 })
        {
            player.Set(K.Files.ORACLE, "refresh_ads_left", RefreshAds);
        }
        if (player.Get(K.Files.ORACLE).GetInt("season", 0) < 1)
        {
            player.Set(K.Files.ORACLE, "season", UTime.TodayMonth());
        }
        FillUp("visions", Visions, static _ => MakeVision());
        FillUp("next_daily_gifts", Qualities, quality => MakeGift(loot, quality));
        FillUp("paw_shop_items", PawShop.Length, static slot => MakeItem(Loot.Make(PawShop[slot].Count, PawShop[slot].Type)));
        // The number of tokens drawn sets the slot count below, so a player with few token kinds
        // gets fewer slots instead of an index out of range.
        List<JsonValue> tokens = loot.MakeDifferentTokens(EyeShopSlots, count: 3);
        FillUp("eye_shop_items", tokens.Count, slot => MakeItem(tokens[slot]));
    }

    static JsonValue MakeCommon()
    {
        (int count, LibCurrency.Type type) = CommonGifts.Pick();
        return Loot.Make(count, type);
    }

    static JsonValue MakeEnhanced(Loot loot)
    {
        return UInt.Pick(0, 3) switch
        {
            0 => loot.MakeTokens(10),
            1 => Loot.Make(50, SOUL_COINS),
            _ => Loot.Make(10, ALCHEMY_DIAMONDS),
        };
    }

    static JsonValue MakeVision()
    {
        JsonValue vision = JsonValue.NewObject();
        vision.Add("count", 0);
        vision.Add("claimed", 0);
        return vision;
    }

    static JsonValue MakeItem(JsonValue counter)
    {
        JsonValue item = JsonValue.NewObject();
        item.Add("is_purchased", false);
        item.Add("counter", counter);
        return item;
    }

    void FillUp(string key, int count, Func<int, JsonValue> make)
    {
        List<JsonValue> items = [.. player.Get(K.Files.ORACLE)[key]?.Items ?? []];
        if (items.Count < count)
        {
            // Slot numbers continue after the kept entries. With one of three gifts present, make
            // receives 1 and 2, which adds an Enhanced and an Epic gift.
            items.AddRange(Enumerable.Range(items.Count, count - items.Count).Select(make));
            player.Set(K.Files.ORACLE, key, JsonValue.NewArray(items));
        }
    }
}
