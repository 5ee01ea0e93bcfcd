/*
 * Checks that a purchase survives a kill at any moment either whole or not at all. The test clicks
 * through a menu page on a disk that records its changes, then rebuilds the disk as it was after
 * each change since the last click and starts a new game from it. The goods and a marker seen in
 * those games may switch only once, from the state before the purchase to the state after it.
 */
using static Brimquaver.State.LibCurrency.Type;
using static Brimquaver.State.Transaction.ID;

namespace Brimquaver.State.Tests;

// Purchases and claims, made through the real menu pages.
public sealed partial class KillTests
{
    /// <summary>
    /// Markers are compared with Equals, so each must return a plain value such as a count or a
    /// flag. An object without value equality would look changed on every read.
    /// </summary>
    static readonly Dictionary<string, Purchase> _kPurchases = new()
    {
        ["alchemy upgrade"] = new(ALCHEMY_PURCHASE, nameof(CanvasAlchemy), ["Upgrade"], static () => LibAlchemy.I.GetGroupData(LibAlchemy.BoostGroupType.PERMA)!.Sum()),
        ["alchemy diamonds"] = new(ALCHEMY_PURCHASE, nameof(CanvasAlchemy), ["60"], static () => LibCurrency.I.Diamonds),
        ["chapter rewards"] = new(ADVENTURE_CLAIM_CHAPTER_REWARD, nameof(CanvasChapterRewards), ["Claim"], static () => LibAdventure.I.IsChapterRewardClaimed(2)),
        ["oracle's tokens"] = new(ORACLE_PURCHASE_SHOP_ITEM, nameof(CanvasOracle), ["Eye shop", "3"], static () => LibOracle.I.GetEyeShopItem(0)!.isPurchased.v),
        ["oracle's gift"] = new(ORACLE_CLAIM_DAILY_GIFT, nameof(CanvasOracleGifts), ["Claim", .. Enumerable.Repeat("", 5)], static () => LibOracle.I.GetClaimedGiftCount()),
        ["shop's gift"] = new(SHOP_LOCAL_PURCHASE, nameof(CanvasShop), ["Claim"], static () => LibShop.I.freeDailyGift.isClaimed.v),
        ["trophy"] = new(HUNTING_TROPHY_CLAIM, nameof(CanvasHunting), ["Trophy road", "Claim"], static () => LibHunting.I.GetUnclaimedRewardsCount()),
        ["skin"] = new(SHOP_LOCAL_PURCHASE, nameof(CanvasShop), ["1 500"], static () => LibCollection.I.IsSkinUnlocked(LibHero.I.GetData("daded")!.meta, 1)),
    };

    public static TheoryData<string> Purchases => [.. _kPurchases.Keys];

    [Theory]
    [MemberData(nameof(Purchases))]
    public void APurchaseIsWholeOrAbsentAfterAKill(string name)
    {
        Purchase purchase = _kPurchases[name];
        RecordingFiles disk = new();
        (string Goods, object Marker) before, after;
        int firstStep;
        using (HeadlessGame game = HeadlessGame.Resume(disk))
        {
            Button button = PrepareLastClick(game, purchase);
            // Preparations must reach the disk first. Otherwise their writes would be counted
            // among the steps of the purchase.
            Assert.True(game.Host.Files.TryFlush());
            (before, firstStep) = (Observe(), disk.Steps.Count);

            button.Click();
            Assert.Single(Account.I.Transactions, queued => queued.Id == purchase.Transaction);
            for (int frame = 0; frame < 2 * HeadlessGame.FramesPerSecond; frame++)
            {
                // A slow disk would write several frames at once, and so hide a purchase that is split between two.
                game.PlayFrame();
                game.Host.Files.WaitForDisk();
            }
            after = Observe();
        }
        // Both parts have to change, or a state with only one of them saved could not be told from
        // a whole purchase.
        Assert.True(before.Goods != after.Goods && !before.Marker.Equals(after.Marker), "Nothing was bought.");

        List<(string, object)> outcomes = [];
        // Both ends are included. With 10 steps before the click and 13 at the end, games start
        // from 10, 11, 12 and 13 steps, the first without any trace of the purchase.
        for (int steps = firstStep; steps <= disk.Steps.Count; steps++)
        {
            MemoryFiles remains = new();
            disk.Steps[..steps].ForEach(step => step(remains));

            // The boot sends the queued transaction again.
            using HeadlessGame restarted = HeadlessGame.Resume(remains);
            // Observe reads static instances and so describes the game that is running. It must be
            // called before that game is disposed.
            outcomes.Add(Observe());
        }
        // Equal neighbours are merged, so before, before, after, after becomes before, after. A
        // half-saved purchase would add a third entry, and so would a return to the earlier state.
        Assert.Equal([before, after], outcomes.Where((outcome, i) => i == 0 || !outcome.Equals(outcomes[i - 1])));

        (string, object) Observe()
        {
            // A type without a currency gives null, which is joined as an empty text.
            IEnumerable<int?> balances = Enum.GetValues<LibCurrency.Type>().Select(static type => LibCurrency.I.Get(type)?.Value);
            return ($"{string.Join(' ', balances)} {LibraryGame.Lib("collection")}", purchase.Marker());
        }
    }

    /// <summary>Gives the player enough for every purchase, and returns the button whose click completes this one.</summary>
    static Button PrepareLastClick(HeadlessGame game, Purchase purchase)
    {
        LibCurrency.Type[] currencies = [SOUL_COINS, DIAMOND_SHARDS, ALCHEMY_DIAMONDS, ORACLE_EYES];
        currencies.ForEach(static type => LibCurrency.I.Add(type, 2000, isSave: true));
        // One trophy opens the first step of the trophy road, which is all that the "trophy"
        // purchase claims.
        LibCurrency.I.Add(HUNT_TROPHIES, 1, isSave: true);
        LibAdventure.I.completedNormalChapters.v = 1;
        // The chapter count is set directly, so it needs this explicit save to be on the disk
        // after a restart.
        LibAdventure.I.SaveData();
        MenuPageCatalog.Open(purchase.Page);
        game.Play(1.5);
        foreach (string caption in purchase.Clicks[..^1])
        {
            game.ClickAt(Locate(caption));
            game.Play(0.6);
        }
        // The last caption is only located. Its click is left to the caller, who must flush the
        // disk and note the state before it.
        Vector2 pixel = Locate(purchase.Clicks[^1]);
        // A caption may be drawn beside the centre of its button, so the button with the nearest
        // centre is taken.
        return game.ClickableControls.OfType<Button>().MinBy(button => Vector2.Distance(game.PixelOf(button.Rect), pixel))!;

        Vector2 Locate(string caption) => caption == "" ? game.Host.Interface.ScreenSize / 2f : game.Locate(caption);
    }

    /// <param name="Clicks">The captions to click in turn. An empty one is the middle of the window.</param>
    /// <param name="Marker">Reads the state that records the purchase, besides the currencies and the collection.</param>
    sealed record Purchase(Transaction.ID Transaction, string Page, string[] Clicks, Func<object> Marker);

    /// <summary>Keeps every change, so that the disk can be rebuilt as it was after any of them.</summary>
    sealed class RecordingFiles : IFiles
    {
        readonly MemoryFiles _disk = new();

        public List<Action<IFiles>> Steps { get; } = [];

        public bool Exists(string path) => _disk.Exists(path);

        public List<string> List(string folder) => _disk.List(folder);

        public byte[]? Read(string path, int maxSize) => _disk.Read(path, maxSize);

        public void Write(string path, ReadOnlySpan<byte> content)
        {
            // A span can't be captured by the lambda, and the step is replayed long after this
            // call, so it needs its own copy of the bytes.
            byte[] copy = content.ToArray();
            Record(disk => disk.Write(path, copy));
        }

        public void Replace(string path, string replaced) => Record(disk => disk.Replace(path, replaced));

        public void Delete(string path) => Record(disk => disk.Delete(path));

        void Record(Action<IFiles> step)
        {
            // The change is applied before it is recorded, so one that throws never becomes a
            // step.
            step(_disk);
            Steps.Add(step);
        }
    }
}
