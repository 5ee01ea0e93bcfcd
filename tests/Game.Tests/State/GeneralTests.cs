using static Brimquaver.State.Transaction;

namespace Brimquaver.State.Tests;

/// <summary>The player's own clock, and what the first versions of the game have left behind.</summary>
public sealed class GeneralTests
{
    const double Hour = UTime.kSecInHour;

    /// <summary>What has begun after so many hours, and the soul seekers that the player has by then.</summary>
    [Theory]
    [InlineData(0.9, 2, "", 2)]
    [InlineData(1.5, 2, "hour", 3)]
    [InlineData(5, 2, "hour", 4)]
    [InlineData(5, 5, "hour", 5)]
    [InlineData(74, 4, "day, hour", 4)]
    [InlineData(2000, 0, "day, hour, week", 4)]
    public void TimeBrings(double hours, int seekers, string begun, int seekersThen)
    {
        using TestGame game = new();
        game.Boot();
        game.FinishTutorial();
        LibCurrency.I.SoulSeekers = seekers;
        LibCurrency.I.soulSeekerAdsWatched.v = 3;
        List<string> told = [];
        LibGeneral.I.onDailyUpdate += () => told.Add("day");
        LibGeneral.I.onHourlyUpdate += () => told.Add("hour");
        LibGeneral.I.onWeeklyUpdate += () => told.Add("week");

        game.Clock.Turn(hours * Hour);
        Assert.Equal(begun != "", LibGeneral.I.Update(isLocalOnly: false));
        Assert.False(LibGeneral.I.Update(isLocalOnly: false));

        Assert.Equal(begun, string.Join(", ", told));
        Assert.Equal((seekersThen, begun.Contains("day") ? 0 : 3), (LibCurrency.I.SoulSeekers, LibCurrency.I.soulSeekerAdsWatched.v));
        // What is left of the last hour and the last day counts for the next ones.
        Assert.Equal(Hour * (1 - hours % 1), LibGeneral.I.GetSecondsBeforeNextHour(), 1.0);
        Assert.Equal(Hour * (24 - hours % 24), LibGeneral.I.GetSecondsBeforeNextDay(), 1.0);
        game.RunFrames(2);
        Assert.Empty(game.Log);
    }

    /// <summary>A clock that went back doesn't keep the player waiting for years.</summary>
    [Theory]
    [InlineData(-900, 86400 + 900)]
    [InlineData(-1001, 86400)]
    [InlineData(-100000000, 86400)]
    public void AClockCanGoWrong(int seconds, int leftOfDay)
    {
        MemoryFiles files = new();
        using (new TestGame(files))
        {
            _ = LibGeneral.I;
        }
        using TestGame game = new(files);
        game.Clock.Turn(seconds);
        Assert.Equal(leftOfDay, LibGeneral.I.GetSecondsBeforeNextDay());
    }

    [Fact]
    public void OnlyTheLatestHeroIsReported()
    {
        ScriptedCloud cloud = new();
        using TestGame game = new(cloud: cloud);
        game.Boot();
        foreach (string hero in new[] { "ash", "ash", "daded", "lexie" })
        {
            LibGeneral.I.SetSelectedHero(hero);
        }
        Account.I.FlushTransactions();
        string sent = cloud.Requests.Single()["transactions"]!.ToString();
        Assert.Equal($$$"""[{"id":{{{(int)ID.GENERAL_SQUAD_UPDATE}}},"context":{"hunter_main":"lexie","hunter_secondary":"","ability":"","sidekick":""}}]""", sent);
    }

    /// <summary>The old account is known as one before its file is gone. One that can't be read is kept.</summary>
    [Theory]
    [InlineData("""{"ts_hourly":1773100000,"hero":{"id":"ash"}}""", "ash")]
    [InlineData("""{}""", "daded")]
    [InlineData("no document", "daded")]
    public void OldFilesAreTakenOver(string old, string hero)
    {
        MemoryFiles files = new();
        DataFolder folder = new("player", files);
        folder.Write("data", Encipher(old));
        folder.Write("onboarding", Encipher("""{"is_tutor":true}"""));
        using TestGame game = new(files);

        Assert.True(Account.I.IsOldAccount);
        Assert.Equal((hero, true), (LibGeneral.I.squadSelection.hunterMain.v, LibGeneral.I.onboarding.isTutorialCompleted.v));
        Assert.Equal((false, false), (game.Folder.Has("data"), game.Folder.Has("onboarding")));
        Assert.Equal(old == "no document", game.Folder.Has("data.damaged"));

        static byte[] Encipher(string text) => System.Text.Encoding.UTF8.GetBytes(Cryptography.Encrypt(text, Cryptography.Config.Password));
    }
}
