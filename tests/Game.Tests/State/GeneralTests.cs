/*
 * Runs the general library against a clock that the tests turn by hand, a scripted cloud and files
 * kept in memory. The time tests compare raised events, counters and remaining waits, and the
 * others inspect the request that was sent or the files left after loading. Where saved state
 * matters, the files are prepared before the game that reads them is created.
 */
using static Brimquaver.State.Transaction;

namespace Brimquaver.State.Tests;

/// <summary>Tests the hourly, daily and weekly updates, the hero selection, and the migration of legacy saves.</summary>
public sealed class GeneralTests
{
    const double Hour = UTime.kSecInHour;

    /// <summary>Each row gives the hours passed, the soul seekers before, the updates raised, and the soul seekers after.</summary>
    [Theory]
    [InlineData(0.9, 2, "", 2)]
    [InlineData(1.5, 2, "hour", 3)]
    [InlineData(5, 2, "hour", 4)]
    [InlineData(5, 5, "hour", 5)]
    [InlineData(74, 4, "day, hour", 4)]
    [InlineData(2000, 0, "day, hour, week", 4)]
    public void ElapsedTimeRaisesUpdatesAndRefillsSoulSeekers(double hours, int seekers, string updates, int seekersAfter)
    {
        using LibraryGame game = new();
        game.Boot();
        game.FinishTutorial();
        LibCurrency.I.SoulSeekers = seekers;
        // Three watched ads serve as a marker, which the daily update must reset to 0 and an
        // hourly one must leave alone.
        LibCurrency.I.soulSeekerAdsWatched.v = 3;
        List<string> raised = [];
        LibGeneral.I.onDailyUpdate += () => raised.Add("day");
        LibGeneral.I.onHourlyUpdate += () => raised.Add("hour");
        LibGeneral.I.onWeeklyUpdate += () => raised.Add("week");

        game.Clock.Turn(hours * Hour);
        // The first call uses up the elapsed time, so a second one at the same moment finds
        // nothing to do. Five hours raise a single hourly event but refill several seekers, from 2
        // up to 4. A count of 5 is above that cap and is kept.
        Assert.Equal(updates != "", LibGeneral.I.Update(isLocalOnly: false));
        Assert.False(LibGeneral.I.Update(isLocalOnly: false));

        Assert.Equal(updates, string.Join(", ", raised));
        Assert.Equal((seekersAfter, updates.Contains("day") ? 0 : 3), (LibCurrency.I.SoulSeekers, LibCurrency.I.soulSeekerAdsWatched.v));
        // The remainder of the last hour and day counts toward the next ones.
        Assert.Equal(Hour * (1 - hours % 1), LibGeneral.I.GetSecondsBeforeNextHour(), 1.0);
        // After 74 hours, 74 % 24 leaves 2 hours of the current day, so 22 remain.
        Assert.Equal(Hour * (24 - hours % 24), LibGeneral.I.GetSecondsBeforeNextDay(), 1.0);
        game.RunFrames(2);
        Assert.Empty(game.Log);
    }

    [Theory]
    [InlineData(-900, 86400 + 900)]
    [InlineData(-1001, 86400)]
    [InlineData(-100000000, 86400)]
    public void SettingTheClockBackCausesNoLongWait(int seconds, int leftOfDay)
    {
        MemoryFiles files = new();
        using (new LibraryGame(files))
        {
            // Reading the instance is the only use of the library in the first game, and the
            // second game starts from the files this leaves.
            _ = LibGeneral.I;
        }
        using LibraryGame game = new(files);
        // A step back of 900 seconds lengthens the wait by as much. One of 1001 seconds or more
        // restarts it at exactly one day.
        game.Clock.Turn(seconds);
        Assert.Equal(leftOfDay, LibGeneral.I.GetSecondsBeforeNextDay());
    }

    [Fact]
    public void OnlyTheLatestHeroIsReported()
    {
        ScriptedCloud cloud = new();
        using LibraryGame game = new(cloud: cloud);
        game.Boot();
        foreach (string hero in new[] { "ash", "ash", "daded", "lexie" })
        {
            LibGeneral.I.SetSelectedHero(hero);
        }
        Account.I.FlushTransactions();
        // Four selections, one of them repeated, must end in one request with one transaction that
        // holds the last hero.
        string sent = cloud.Requests.Single()["transactions"]!.ToString();
        Assert.Equal($$$"""[{"id":{{{(int)ID.GENERAL_SQUAD_UPDATE}}},"context":{"hunter_main":"lexie","hunter_secondary":"","ability":"","sidekick":""}}]""", sent);
    }

    /// <summary>The account is marked as old before its file is deleted. An unreadable file is kept as "data.damaged".</summary>
    [Theory]
    [InlineData("""{"ts_hourly":1773100000,"hero":{"id":"ash"}}""", "ash")]
    [InlineData("""{}""", "daded")]
    [InlineData("no document", "daded")]
    public void LegacyFilesAreMigrated(string old, string hero)
    {
        MemoryFiles files = new();
        DataFolder folder = new("player", files);
        folder.Write("data", Encrypt(old));
        folder.Write("onboarding", Encrypt("""{"is_tutor":true}"""));
        using LibraryGame game = new(files);

        Assert.True(Account.I.IsOldAccount);
        // The hero falls back to "daded" when the data file names none or can't be parsed. The
        // tutorial flag comes from the other file, so it survives both cases.
        Assert.Equal((hero, true), (LibGeneral.I.squadSelection.hunterMain.v, LibGeneral.I.onboarding.isTutorialCompleted.v));
        Assert.Equal((false, false), (game.Folder.Has("data"), game.Folder.Has("onboarding")));
        Assert.Equal(old == "no document", game.Folder.Has("data.damaged"));

        static byte[] Encrypt(string text) => System.Text.Encoding.UTF8.GetBytes(Cryptography.Encrypt(text, Cryptography.Config.Password));
    }
}
