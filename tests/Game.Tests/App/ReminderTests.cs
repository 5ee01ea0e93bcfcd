using Brimquaver.State.Tests;

namespace Brimquaver.App.Tests;

public sealed class ReminderTests
{
    [Theory]
    [InlineData("10:00", 4, "14:00")]
    [InlineData("20:30", 4, "08:30")]
    [InlineData("21:30", 8, "13:30")]
    [InlineData("17:59", 4, "21:59")]
    [InlineData("22:00", 24, "22:00")]
    public void NobodyIsRemindedAtNight(string now, int step, string expected)
    {
        DateTime time = DateTime.Parse($"2026-03-10T{now}", CultureInfo.InvariantCulture);
        Assert.Equal(expected, NotificationsManager.MakeAlarmTimeSafe(time, step).ToString("HH:mm", CultureInfo.InvariantCulture));
    }

    [Theory]
    [InlineData(2, 0, true, "Your soul seekers are ready. Chapter 3 is waiting for you!")]
    [InlineData(6, 2, true, "Your soul seekers are ready. Chapter 3 (Hard) is waiting for you!")]
    [InlineData(6, 6, true, "Your soul seekers are ready. Chapter 6 (Turbo) is waiting for you!")]
    [InlineData(2, 0, false, "")]
    public void TheMenuShowsWhatHasBecomePossible(int chapters, int hardChapters, bool isWanted, string expected)
    {
        using HeadlessGame play = new();
        LibGeneral.I.SetTutorialCompleted();
        LibAdventure.I.completedNormalChapters.v = chapters;
        LibAdventure.I.completedHardChapters.v = hardChapters;
        Settings.I.isNotifAdventure.Set(isWanted);
        Settings.I.isNotifOracleGifts.Set(false);
        play.Play(2);
        // It is midnight. Four hours on, everybody sleeps.
        play.SkipHours(hours: 7.9);
        play.Play(1);
        Assert.Equal("", FindReminder(play));

        play.SkipHours(hours: 0.1);
        play.Play(1);

        Assert.Equal((expected, isWanted ? 1 : 0), (FindReminder(play), play.Host.Controls.Computer.AttentionRequests));
    }

    static string FindReminder(HeadlessGame play) => play.Texts.FirstOrDefault(static text => text.Contains("soul seekers")) ?? "";
}
