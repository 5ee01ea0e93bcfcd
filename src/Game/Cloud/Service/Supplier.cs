using static Brimquaver.State.Transaction;

namespace Brimquaver.Cloud;

/// <summary>
/// Gives the player what only the cloud has: new adventures, gifts, the oracle's wares. It looks first whether they are missing,
/// so that an answer that never arrived is made up for with the next one.
/// </summary>
sealed class Supplier(PlayerView player, CloudAccount account)
{
    const int TurboMode = 2;

    JsonValue? Run => player.Get(K.Files.ADVENTURE)["current"];

    bool IsTutorialCompleted => player.Get(K.Files.GENERAL)["onboarding"]?["is_tutor"]?.Flag ?? false;

    /// <param name="armor">What the hero brings out of the tutorial.</param>
    public void Supply(int armor)
    {
        SupplyAdventure(armor);
        OracleWares.Supply(player);
        SupplyGift();
    }

    /// <summary>The result of a transaction. Most are all done by the time they are reported.</summary>
    public JsonValue Answer(Transaction transaction)
    {
        JsonValue result = JsonValue.NewObject();
        JsonValue? context = transaction.Context;
        switch (transaction.Id)
        {
            case ID.ADVENTURE_BEGIN when Run?.GetInt("mode", 0) == TurboMode:
            case ID.IN_ADVENTURE_FINISH_PORTAL:
                result.Add("chest", MakeChest());
                break;
            case ID.ADVENTURE_BEGIN:
                BeginAdventure(armor: 0);
                break;
            case ID.HUNTING_BURN_LIFE:
                result.Add("ts", GetLifeTime(context?["mode"]));
                break;
            case ID.HUNTING_SUCCESS:
                result.Add("ts", GetLifeTime(context));
                break;
            case ID.ORACLE_CLAIM_DAILY_GIFT:
                result.Add("ts", context);
                result.Add("gift", OracleWares.MakeGift(GetClaimedQuality()));
                break;
            case ID.ORACLE_SHOP_REFRESH:
                result.Add("ts", player.Get(K.Files.ORACLE)["last_free_refresh_ts"]);
                break;
        }
        return result;
    }

    static JsonValue MakeChest() => JsonValue.NewArray(Loot.MakeChest().Select(static counter => counter.Raw()));

    void SupplyAdventure(int armor)
    {
        // The tutorial leads straight into the first adventure.
        if (!IsTutorialCompleted)
        {
            BeginAdventure(armor);
        }
        if (player.Get(K.Files.ADVENTURE)["chest"]?.Items is not { Count: > 0 })
        {
            player.Set(K.Files.ADVENTURE, "chest", MakeChest());
        }
    }

    /// <summary>One that is being played stays, whatever is reported a second time.</summary>
    void BeginAdventure(int armor)
    {
        if (!AdventureRun.IsActive(Run))
        {
            player.Set(K.Files.ADVENTURE, "current", AdventureRun.Make(Run, armor));
        }
    }

    /// <summary>
    /// Each day has a gift of its own, so it shows whether the player has got it. After some days the same one comes again.
    /// </summary>
    void SupplyGift()
    {
        long day = player.Get(K.Files.GENERAL).GetLong("ts_daily", UTime.NowSeconds()) / UTime.kSecInDay;
        bool isNewDay = account.giftDay.v > 0 && account.giftDay.v != day;
        account.giftDay.v = day;
        JsonValue gift = Loot.MakeGiftOfDay(day).Raw();
        JsonValue? known = player.Get(K.Files.SHOP)["free_daily_gift"]?["counter"];
        if (isNewDay || known?.ToString() != gift.ToString())
        {
            JsonValue record = JsonValue.NewObject();
            record.Add("is_claimed", false);
            record.Add("counter", gift);
            player.Set(K.Files.SHOP, "free_daily_gift", record);
        }
    }

    /// <summary>Since when a life of that hunt is coming back. The game knows it already.</summary>
    JsonValue? GetLifeTime(JsonValue? hunt)
    {
        return hunt?.Text is { } name ? player.Get(K.Files.HUNTING)["hunts"]?[name]?["ts"] : null;
    }

    /// <summary>The gift is among the past ones by now.</summary>
    LibOracle.GiftQuality GetClaimedQuality()
    {
        int claimed = player.Get(K.Files.ORACLE)["past_daily_gifts"]?.Items?.Count ?? 0;
        return LibOracle.GetGiftBaseQuality(claimed - 1);
    }
}
