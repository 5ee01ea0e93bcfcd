/*
 * Operates the menu through clicks, key presses and a few direct calls to the pages, with the
 * game's own state deciding what to do next. Public methods expect the main page; the private
 * visits open a page by its caption, act on it and end in ReturnToMainPage, so they can follow one
 * another. Open lets the game run on and passes popups after a click. Loops go through Repeat,
 * which tests live state before each step and throws if it does not change in time.
 */
using static Brimquaver.State.LibAlchemy;
using static Brimquaver.State.LibCurrency.Type;

namespace Bench;

/// <summary>Claims and spends on the menu's pages, like an eager player who watches no ads. Every method starts on the main page.</summary>
sealed class MenuPlayer(HeadlessGame game)
{
    /// <summary>Soul coins that are kept for revivals. The rest buys diamonds when they are short.</summary>
    const int CoinReserve = 200;

    /// <summary>An ability's level is bought before the hero's if it is this many times cheaper.</summary>
    const int HeroPreference = 4;

    static CanvasMenuPage? Page => MenuController.I!.CurrentPage;

    static bool IsPopupOpen => HeadlessGame.IsOpen<CanvasReward>() || HeadlessGame.IsOpen<CanvasTokenUpgrade>()
        || HeadlessGame.IsOpen<CanvasTutorial>() || HeadlessGame.IsOpen<OverlayDialog>();

    /// <summary>Claims everything that is due, and then buys what the player can afford.</summary>
    public void ClaimAndSpend()
    {
        // Claims come before purchases, so that levels and boosts are chosen with the claimed
        // rewards already in hand.
        ClaimChapterRewards();
        ClaimShopGift();
        ClaimTrophies();
        VisitOracle();
        BuyLevels();
        BuyBoosts();
    }

    /// <summary>Passes all popups and a due oracle gift, and goes back from any other page.</summary>
    public void ReturnToMainPage()
    {
        game.Play(1);
        PassPopups();
        Repeat(() => Page is CanvasOracleGifts && LibOracle.I.IsDailyGiftAvailable(), Confirm);
        Repeat(() => Page is not CanvasMain, () =>
        {
            game.Press(Key.Escape);
            // The gift ceremony ignores Escape.
            if (Page is CanvasOracleGifts)
            {
                Confirm();
            }
            PassPopups();
        });
    }

    public void StartRun(Chapter chapter)
    {
        // The buttons only move one step at a time, so each is pressed until the game reports the
        // wanted chapter. At most one of the two difficulty loops has anything to do. If the game
        // refuses to move, Repeat throws.
        Repeat(() => Adventure.I.Mode != chapter.Mode, CanvasMain.I!.OnModeBtnClicked);
        Repeat(() => Adventure.I.CycleIndex < chapter.Index, CanvasMain.I!.TryIncDifficulty);
        Repeat(() => Adventure.I.CycleIndex > chapter.Index, CanvasMain.I!.TryDecDifficulty);
        ClaimChapterRewards();
        game.Click(G.lang.play);
        game.WaitForScene(SceneSwitch.kSceneLevel);
    }

    public bool TryStartHunt()
    {
        // Hunts without a life or enough cards drop out, and the lowest level index comes first.
        // With nothing left, the method returns before it leaves the main page.
        LibHunting.Type[] playable = [.. LibHunting.Type.COUNT.ToList()
            .Where(static type => LibHunting.I.GetData(type) is { lives.v: > 0 } hunt && hunt.HasEnoughtCards())
            .OrderBy(static type => LibHunting.I.GetData(type).levelIndex.v)];
        if (playable is not [LibHunting.Type next, ..])
        {
            return false;
        }
        Open(G.lang.hunting);
        game.Click(HuntInfo.GetTitle(next));
        game.WaitForScene(SceneSwitch.kSceneLevel);
        return true;
    }

    void ClaimChapterRewards()
    {
        Repeat(LibAdventure.I.HasChapterOutstandingRewards, () =>
        {
            Open(G.lang.claim);
            game.Click(G.lang.claim);
            ReturnToMainPage();
        });
    }

    void ClaimShopGift()
    {
        if (ShopFreeGiftButton.IsAvailable())
        {
            Open(G.lang.shop);
            game.Click(G.lang.claim);
            ReturnToMainPage();
        }
    }

    void ClaimTrophies()
    {
        if (LibHunting.I.GetUnclaimedRewardsCount() > 0)
        {
            Open(G.lang.hunting);
            Open(G.lang.trophyRoad);
            // Card indexes count from 0, so with three rewards reached the card with index 2 is
            // clicked. Single throws if that card is missing or appears twice.
            HeadlessGame.FindAll<HuntTrophy>().Single(static card => card.index == LibHunting.GetReachedRewardsCount() - 1).Click();
            ReturnToMainPage();
        }
    }

    void VisitOracle()
    {
        // The oracle's button appears with the first completed chapter.
        if (LibAdventure.I.completedNormalChapters.v == 0)
        {
            return;
        }
        Open(G.lang.oracle);
        if (game.Texts.Contains(G.lang.seasonHasEnded))
        {
            Open(G.lang.accept);
        }
        Open(G.lang.visions);
        Repeat(() => game.Texts.Contains(G.lang.claim), () => Open(G.lang.claim));
        Open(G.lang.pawShop);
        BuyOracleItems<OraclePawShopBtn>(ORACLE_PAW, LibOracle.I.GetPawShopItem, LibOracle.I.GetPawShopItemReputationLevelRequired);
        // One free refresh a day serves both shops.
        Open(UTime.NowSeconds() / UTime.kSecInDay % 2 == 0 ? G.lang.eyeShop : G.lang.pawShop);
        if (LibOracle.I.HasFreeRefreshClaim())
        {
            Open(G.lang.freeOffer);
        }
        // Needed on odd days, when the paw shop is still open. The eye shop's cards are looked up
        // only after the refresh.
        Open(G.lang.eyeShop);
        BuyOracleItems<OracleEyeShopBtn>(ORACLE_EYES, LibOracle.I.GetEyeShopItem, LibOracle.I.GetEyeShopItemReputationLevelRequired);
        ReturnToMainPage();
    }

    void BuyOracleItems<TCard>(LibCurrency.Type currency, Func<int, LibOracle.ShopItem?> getItem, Func<int, int> getRequiredLevel)
        where TCard : OracleShopBtn
    {
        // The card's position in the search result serves as its slot number, so both must have
        // the same order. State is read anew for each card, because an earlier purchase lowers the
        // balance.
        foreach ((int slot, TCard card) in HeadlessGame.FindAll<TCard>().Index())
        {
            if (getItem(slot) is { isPurchased.v: false } item && IsUseful(item.counter)
                && getRequiredLevel(slot) <= LibOracle.I.GetReputationLevel() && item.GetPrice() <= LibCurrency.I.Get(currency)!.Value)
            {
                game.ClickAt(game.PixelOf(card.Rect));
                game.Play(0.5);
                PassPopups();
            }
        }

        static bool IsUseful(LibCurrency.Counter item) => item.IsToken() || item.GetCurrency()?.type is SOULS or SOUL_COINS or DIAMOND_SHARDS or ALCHEMY_DIAMONDS;
    }

    void BuyLevels()
    {
        // Stops as soon as the preferred token cannot be upgraded, even if a less preferred one
        // could be.
        while (ChooseNextLevel() is { } token && CanvasToken.CanUpgrade(token))
        {
            Open(G.lang.collection);
            Open(token is LibHero.Data ? G.lang.hunters : G.lang.abilities);
            HeadlessGame.FindAll<TokenCard>().Single(card => card.GetData() == token).Click();
            game.Play(0.5);
            // Stays on this card while it remains the best choice, which saves a trip through the
            // menu per level. When another token becomes cheaper, the outer loop opens that one.
            Repeat(() => ChooseNextLevel() == token && CanvasToken.CanUpgrade(token), () => Open(G.lang.levelUp));
            ReturnToMainPage();
        }
    }

    /// <summary>
    /// Compares prices after multiplying those of abilities by 4. With a hero level at 400, an
    /// ability at 99 counts as 396 and wins; at 100 it ties, and the hero wins because it is listed
    /// first. Returns null if nothing can level up.
    /// </summary>
    static LibToken.Data? ChooseNextLevel()
    {
        return LibCollection.I.GetSortedDatas<LibToken.Data>(LibToken.LibType.ABILITY)
            .Prepend(CanvasMain.SelectedHero)
            .Where(static token => token.CanLevelUp())
            .MinBy(static token => token.GetLevelUpPrice() * (token is LibHero.Data ? 1 : HeroPreference));
    }

    void BuyBoosts()
    {
        if (ChooseNextBoost() == null)
        {
            return;
        }
        Open(G.lang.alchemy);
        // Each step makes one purchase, either the boost or diamonds towards it, and then chooses
        // again, since both change the balances.
        Repeat(() => ChooseNextBoost() != null, () =>
        {
            BoostGroupType group = ChooseNextBoost()!.Value;
            CanvasAlchemy.I!.SetPageActive(group);
            if (LibAlchemy.I.CanAffordUpgrade(group))
            {
                game.Click(G.lang.upgrade);
            }
            else
            {
                // ChooseNextBoost returns an unaffordable group only if the shards suffice and the
                // coins allow a purchase, so diamonds are what is missing here.
                CanvasAlchemy.I.OnDiamondPurchaseClicked();
            }
            game.Play(1);
        });
        ReturnToMainPage();
    }

    /// <summary>Returns the group whose next boost costs the fewest diamonds and shards, or null if the player cannot pay for it.</summary>
    static BoostGroupType? ChooseNextBoost()
    {
        const int ShardsPerDiamond = 15;
        // One diamond weighs as much as 15 shards: 30 shards and 2 diamonds count as 60. The group
        // is cast to a nullable type so that an empty list yields null instead of the first enum
        // value. Only the cheapest group is considered below, even if another could be paid for.
        BoostGroupType? cheapest = new[] { BoostGroupType.PERMA, BoostGroupType.REGULAR, BoostGroupType.EPIC }
            .Where(static group => !CanvasAlchemy.IsGroupLocked(group) && LibAlchemy.I.CanUpgradeGroup(group))
            .Select(static group => (Group: (BoostGroupType?)group, Price: LibAlchemy.I.GetUpgradePrices(group)))
            .OrderBy(static offer => offer.Price.Shards + ShardsPerDiamond * offer.Price.Diamonds)
            .FirstOrDefault().Group;
        if (cheapest is not { } group)
        {
            return null;
        }
        bool canBuyDiamonds = LibCurrency.I.SoulCoins >= CoinReserve + kDiamondsPurchasePrice;
        bool hasShards = LibCurrency.I.DiamondShards >= LibAlchemy.I.GetUpgradePrices(group).Shards;
        return LibAlchemy.I.CanAffordUpgrade(group) || (hasShards && canBuyDiamonds) ? group : null;
    }

    void Open(string caption)
    {
        game.Click(caption);
        game.Play(0.6);
        PassPopups();
    }

    void PassPopups() => Repeat(static () => IsPopupOpen, Confirm);

    void Confirm()
    {
        game.Press(Key.Enter);
        game.Play(0.3);
    }

    /// <exception cref="InvalidOperationException">The steps do not end the condition.</exception>
    void Repeat(Func<bool> condition, Action step)
    {
        for (int steps = 0; condition(); steps++)
        {
            // The condition has now held through 200 steps. The page and its texts go into the
            // message to show where the menu stopped responding.
            if (steps == 200)
            {
                throw new InvalidOperationException($"Stuck on {Page?.GetType().Name}: {string.Join(" | ", game.Texts)}");
            }
            step();
        }
    }
}
