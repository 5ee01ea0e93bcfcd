using static Brimquaver.State.Transaction;

namespace Brimquaver.Cloud;

/// <summary>
/// Adds the data that only the cloud provides: new runs, gifts and the oracle's stock. It adds only what is missing, so the next
/// request makes up for a lost reply.
/// </summary>
sealed class Supplier(PlayerView player, CloudAccount account, Loot loot)
{
    const int _kTurboMode = 2;

    readonly OracleStock _oracle = new(loot);

    JsonValue? Run => player.Get(K.Files.ADVENTURE)["current"];

    string? MainHero => player.Get(K.Files.GENERAL)["squad"]?["hunter_main"]?.Text;

    bool IsTutorialCompleted => player.Get(K.Files.GENERAL)["onboarding"]?["is_tutor"]?.Flag ?? false;

    /// <param name="armor">The armor that the hero carries over from the tutorial.</param>
    public void Supply(int armor)
    {
        SupplyAdventure(armor);
        _oracle.Supply(player);
        SupplyGift();
    }

    /// <summary>Returns the result of a transaction. Most need none, because the client has already applied them.</summary>
    public JsonValue Process(Transaction transaction)
    {
        JsonValue result = JsonValue.NewObject();
        JsonValue? context = transaction.Context;
        switch (transaction.Id)
        {
            case ID.ADVENTURE_BEGIN when Run?.GetInt("mode", 0) == _kTurboMode:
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
                result.Add("gift", _oracle.MakeGift(GetClaimedQuality()));
                break;
            case ID.ORACLE_SHOP_REFRESH:
                result.Add("ts", player.Get(K.Files.ORACLE)["last_free_refresh_ts"]);
                break;
        }
        return result;
    }

    JsonValue MakeChest() => JsonValue.NewArray(loot.MakeChest(MainHero).Select(static counter => counter.Raw()));

    void SupplyAdventure(int armor)
    {
        // The first run starts directly after the tutorial.
        if (!IsTutorialCompleted)
        {
            BeginAdventure(armor);
        }
        if (player.Get(K.Files.ADVENTURE)["chest"]?.Items is not { Count: > 0 })
        {
            player.Set(K.Files.ADVENTURE, "chest", MakeChest());
        }
    }

    /// <summary>Creates a run unless one is active, so that a repeated transaction does not reset it.</summary>
    void BeginAdventure(int armor)
    {
        if (!AdventureRun.IsActive(Run))
        {
            player.Set(K.Files.ADVENTURE, "current", AdventureRun.Make(Run, armor));
        }
    }

    /// <summary>
    /// Renews the shop's daily gift on a new day, or if the stored gift is not today's. Gifts repeat after some days, so the day is
    /// compared too.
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

    /// <summary>Returns the timestamp from which a hunt's next life regenerates, as the client stored it.</summary>
    JsonValue? GetLifeTime(JsonValue? hunt)
    {
        return hunt?.Text is { } name ? player.Get(K.Files.HUNTING)["hunts"]?[name]?["ts"] : null;
    }

    /// <summary>Returns the base quality of the gift just claimed, which is already in the list of past gifts.</summary>
    LibOracle.GiftQuality GetClaimedQuality()
    {
        int claimed = player.Get(K.Files.ORACLE)["past_daily_gifts"]?.Items?.Count ?? 0;
        return LibOracle.GetGiftBaseQuality(claimed - 1);
    }
}
