/*
 * Runs a game against a CloudService behind a local HTTP listener, to show that a remote cloud
 * gives the same results as the embedded one and that lost replies cost nothing. Load and Flush
 * start an exchange and then let LoopbackCloud.Play alternate frames with serving requests until
 * the outcome is known. The test framework creates a new instance for each test, so the
 * constructor and Dispose surround every test.
 */
using Brimquaver.State.Tests;

namespace Brimquaver.Cloud.Tests;

/// <summary>Tests the cloud service over a real HTTP connection that can lose replies.</summary>
public sealed class RemoteCloudTests : IDisposable
{
    readonly LoopbackCloud _cloud = new();
    readonly LibraryGame _game;
    readonly CloudService _service;

    public RemoteCloudTests()
    {
        _game = new LibraryGame(cloud: _cloud.Connection);
        // The server keeps its accounts in files of its own, apart from the game's save.
        DataFolder folder = new("server", new MemoryFiles());
        _service = new CloudService(folder, static () => LibData.GetLibs().Select(static lib => new LibraryView(lib.Id, lib.GetRawData(), lib.IsLost)), seed: 1);
        _game.Boot();
    }

    public void Dispose()
    {
        // The game goes first, since it still uses the connection that the listener serves.
        _game.Dispose();
        _cloud.Dispose();
    }

    [Fact]
    public void ARemoteCloudBehavesLikeTheEmbeddedOne()
    {
        Load();
        Assert.Equal((Account.StatusType.LOADED, 10), (Account.I.Status, Account.I.accId.v!.Length));
        Assert.Equal(4, LibraryGame.Lib("oracle")["visions"]!.Items!.Count);

        // Noted before the claim, to show that the player receives the very gift that was
        // announced.
        string promised = LibOracle.I.GetTodayGift()!.counter.Raw().ToString();
        Assert.Equal(promised, LibOracle.I.ClaimTodayGift()!.Raw().ToString());
        Assert.NotNull(LibShop.I.ClaimDailyGift());
        Assert.True(Flush());

        // Resetting the status makes the next load start over, as after a restart.
        Account.I.Status = Account.StatusType.UNINITIALIZED;
        Load();
        Assert.Equal(Account.StatusType.LOADED, Account.I.Status);
        Assert.True(LibShop.I.freeDailyGift.isClaimed.v);
        Assert.Empty(_game.Log);
    }

    [Fact]
    public void LostRepliesLoseNoProgress()
    {
        Load();
        LibCurrency.I.Souls = 500;
        LibHunting.I.GetData(LibHunting.Type.BOSS).RemoveLife();
        LibHunting.I.GetData(LibHunting.Type.BOSS).Complete();
        string before = Describe();

        // The server still handles these requests, so it already knows changes that the game
        // believes unsent. Sending them again must not count them twice.
        _cloud.IsLosingReplies = true;
        Assert.False(Flush());
        Assert.Equal((Account.StatusType.UNINITIALIZED, 1), (Account.I.Status, _game.RestartOffers));
        Load();
        Assert.Equal(Account.StatusType.FAILED_UNKNOWN, Account.I.Status);
        _cloud.IsLosingReplies = false;
        Load();

        Assert.Equal((Account.StatusType.LOADED, before), (Account.I.Status, Describe()));
        // These are the failed flush, the failed load and the load that succeeded: the hunting
        // progress is sent along until a reply confirms it.
        Assert.All(_cloud.Bodies.TakeLast(3), static body => Assert.Contains("BOSS", body));
        Assert.True(Flush());
        Assert.DoesNotContain(_game.Log, line => line.Contains(Account.I.accSecret.v!));
    }

    static string Describe() => string.Join('\n', LibData.GetLibs().Select(static lib => lib.GetRawData()));

    void Load()
    {
        Account.I.LoadAccount(tutorialShield: 0);
        // Waits for any outcome, including failure, so callers must check the status themselves.
        _cloud.Play(_game, _service, static () => Account.I.Status != Account.StatusType.LOADING);
    }

    bool Flush()
    {
        // Null means that neither callback has run yet.
        bool? isSuccess = null;
        Account.I.FlushTransactions(() => isSuccess = true, () => isSuccess = false);
        _cloud.Play(_game, _service, () => isSuccess != null);
        return isSuccess!.Value;
    }
}
