/*
 * Supplies the drawable states of the oracle's page, its shops, the daily gifts and the claiming
 * ceremony. Oracle and Gifts change the saved state after the menu has loaded but before they open
 * their page, then play 0.1 seconds so that a following click finds its target. Ceremony builds on
 * Gifts and adds the clicks that drive the ceremony forward. The state for a returning player
 * differs: it is prepared before the menu is built, and no page is opened by hand.
 */
using static Brimquaver.State.LibOracle;

namespace Look;

/// <summary>The oracle's page and the daily gifts.</summary>
sealed class OraclePages : IStateSet
{
    /// <summary>Skipped days bring up a reminder toast.</summary>
    const float UntilRemindersFade = 5f;

    public IEnumerable<LookState> States =>
    [
        Oracle("Visions", static _ => AdvanceVisions(minions: 32, leaders: 0)),
        Oracle("Visions, claim", static _ => AdvanceVisions(minions: 32, leaders: 1)),
        Oracle("Visions, none left", static _ => LibOracle.I.GetVision(VisionType.LEADERS)!.claimed.v = kMaxClaimCount),
        Oracle("Eye shop", static _ => GainReputation(100), static game => game.Click(G.lang.eyeShop)),
        Oracle("Eye shop, purchased and locked", static _ => BuyTokens(), static game => game.Click(G.lang.eyeShop)),
        Oracle("Eye shop, refreshed", static _ => LibOracle.I.RefreshShop(isPawShop: false, isPurchase: false, isAd: false), static game => game.Click(G.lang.eyeShop)),
        Oracle("Paw shop", static _ => GainReputation(300), static game => game.Click(G.lang.pawShop)),
        Oracle("Paw shop, locked", static _ => GainReputation(8), static game => game.Click(G.lang.pawShop)),
        Oracle("Level up", static _ => GainReputation(4), BuySouls, moment: 0.65f),
        Oracle("Season end", static _ => GainReputation(78), static game => game.SkipDays(31), UntilRemindersFade),
        LookState.InMenu("Menu/Gifts/Due at the start", PrepareReturningPlayer, show: null),
        Gifts("Ready", claimed: 0),
        Gifts("Waiting", claimed: 2, static game => game.ClaimGifts(1, waitsAfterwards: false)),
        Gifts("Claimed days", claimed: 12),
        Gifts("Day 25", claimed: 24),
        Gifts("All claimed", claimed: 25),
        Ceremony("Ceremony, common", upgrades: 0, clicks: 1),
        Ceremony("Ceremony, enhanced", upgrades: 1, clicks: 3),
        Ceremony("Ceremony, epic", upgrades: 2, clicks: 3),
        Ceremony("Ceremony, revealed", upgrades: 1, clicks: 4),
    ];

    /// <summary>
    /// The prepare action runs inside the menu's show step, not as InMenu's own preparation. It
    /// comes after the fixed balances, so it can spend or change them, and before the page opens,
    /// so the page shows the result.
    /// </summary>
    static LookState Oracle(string name, Action<HeadlessGame> prepare, Action<HeadlessGame>? show = null, float moment = 1.5f)
    {
        return LookState.InMenu($"Menu/Oracle/{name}", prepare: null, game =>
        {
            LibCurrency.I.OraclePaw = 4;
            LibCurrency.I.OracleEyes = 9;
            LibCurrency.I.SoulCoins = 240;
            prepare(game);
            MenuController.I!.ShowNextPage(CanvasOracle.I!);
            game.Play(0.1);
            show?.Invoke(game);
        }, moment);
    }

    /// <summary>
    /// The gifts are claimed before prepare runs, so prepare acts on the day reached by then. The
    /// waiting state uses this: two gifts are claimed with a wait afterwards, then a third without
    /// one, so the next gift is not yet due.
    /// </summary>
    static LookState Gifts(string name, int claimed, Action<HeadlessGame>? prepare = null, Action<HeadlessGame>? show = null)
    {
        return LookState.InMenu($"Menu/Gifts/{name}", prepare: null, game =>
        {
            game.ClaimGifts(claimed, waitsAfterwards: true);
            prepare?.Invoke(game);
            MenuController.I!.ShowNextPage(CanvasOracleGifts.I!);
            game.Play(0.1);
            show?.Invoke(game);
        }, UntilRemindersFade);
    }

    static LookState Ceremony(string name, int upgrades, int clicks)
    {
        // The upgrades must be on today's gift before the page opens and the claim is clicked. The
        // clicks then go to the middle of the screen, whatever its size. With one upgrade, 3
        // clicks show the enhanced stage and a fourth reveals the gift.
        return Gifts(name, claimed: 0, _ => LibOracle.I.GetTodayGift()!.qualityUpgrades.v = upgrades, game =>
        {
            game.Click(G.lang.claim);
            clicks.ForEach(_ => game.ClickAt(game.Host.Interface.ScreenSize / 2f));
        });
    }

    /// <summary>Saves a player who is done with chapter 1 and its hints, and has 1,550 soul coins.</summary>
    static void PrepareReturningPlayer()
    {
        // Switched on again before the menu scene loads, because this state expects the menu
        // itself to bring up the gift that is due.
        TestConfig.I.skipDailyGift = false;
        LibAdventure.I.completedNormalChapters.v = 1;
        // The first argument is chapter index 0, the second the index of its last unlocked reward,
        // hence the count minus one.
        LibAdventure.I.ClaimChapterRewards(0, LibAdventure.I.GetUnlockedChapterRewardsCount(0) - 1);
        LibGeneral.I.SetMenuHeroTutorialCompleted();
        LibCurrency.I.SoulCoins = 1550;
        LibAdventure.I.SaveData();
    }

    /// <summary>
    /// Reports both kinds in one call. The states with 0 and 1 leaders differ in this one step,
    /// which makes the vision claimable.
    /// </summary>
    static void AdvanceVisions(int minions, int leaders)
    {
        LibOracle.I.ReportVisionProgresses(new Dictionary<VisionType, int> { [VisionType.MINIONS] = minions, [VisionType.LEADERS] = leaders });
    }

    /// <summary>
    /// Raises the reputation one step at a time, calling IncReputation as often as ticks says.
    /// </summary>
    static void GainReputation(int ticks) => ticks.ForEach(static _ => LibOracle.I.IncReputation());

    /// <summary>
    /// Gains reputation before buying the first item of the eye shop, so that the page shows a
    /// purchased item next to locked ones.
    /// </summary>
    static void BuyTokens()
    {
        GainReputation(12);
        LibOracle.I.PurchaseShopItem(isPawShop: false, index: 0);
    }

    /// <summary>
    /// The 0.6 seconds let the shop appear before the item is clicked by its title, which is read
    /// from the currency and not written out. The state then plays 0.65 seconds to catch the
    /// level-up that the purchase sets off.
    /// </summary>
    static void BuySouls(HeadlessGame game)
    {
        game.Click(G.lang.pawShop);
        game.Play(0.6);
        game.Click(LibCurrency.I.Get(LibCurrency.Type.SOULS)!.GetTitle());
    }
}
