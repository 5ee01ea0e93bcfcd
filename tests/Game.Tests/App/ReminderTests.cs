/*
 * Checks the time, text and survival of reminders. The first test calls the time calculation
 * directly. The others run a headless game, move its clock with SkipHours or SkipDays, and play a
 * moment so that due reminders can fire. They then look at the texts on screen, the last
 * notification or the number of attention requests.
 */
using Brimquaver.State.Tests;

namespace Brimquaver.App.Tests;

/// <summary>Tests when reminders are scheduled and what they say.</summary>
public sealed class ReminderTests
{
    /// <summary>
    /// The step is added to the current time, and repeated while the result falls in the night:
    /// 20:30 plus 4 hours gives 00:30, then 04:30, then 08:30. A step of 24 hours can't leave the
    /// night, so 22:00 stays. Only the time of day is compared.
    /// </summary>
    [Theory]
    [InlineData("10:00", 4, "14:00")]
    [InlineData("20:30", 4, "08:30")]
    [InlineData("21:30", 8, "13:30")]
    [InlineData("17:59", 4, "21:59")]
    [InlineData("22:00", 24, "22:00")]
    public void RemindersAreMovedOutOfTheNight(string now, int step, string expected)
    {
        DateTime time = DateTime.Parse($"2026-03-10T{now}", CultureInfo.InvariantCulture);
        Assert.Equal(expected, NotificationsManager.MakeAlarmTimeSafe(time, step).ToString("HH:mm", CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// With 6 normal and 2 hard chapters completed, the next one is chapter 3 on Hard. With 6 of
    /// both, the text names chapter 6 on Turbo.
    /// </summary>
    [Theory]
    [InlineData(2, 0, true, "Your soul seekers are ready. Chapter 3 is waiting for you!")]
    [InlineData(6, 2, true, "Your soul seekers are ready. Chapter 3 (Hard) is waiting for you!")]
    [InlineData(6, 6, true, "Your soul seekers are ready. Chapter 6 (Turbo) is waiting for you!")]
    [InlineData(2, 0, false, "")]
    public void AnEnabledReminderNamesTheNextChapter(int chapters, int hardChapters, bool isWanted, string expected)
    {
        using HeadlessGame game = new();
        LibGeneral.I.SetTutorialCompleted();
        LibAdventure.I.completedNormalChapters.v = chapters;
        LibAdventure.I.completedHardChapters.v = hardChapters;
        Settings.I.isNotifAdventure.Set(isWanted);
        // Oracle reminders would add to the attention requests counted below.
        Settings.I.isNotifOracleGifts.Set(false);
        game.Play(2);
        // The clock starts at midnight, so the reminder due four hours later is postponed to 08:00.
        game.SkipHours(hours: 7.9);
        game.Play(1);
        // It is 07:54 plus a few seconds, so nothing may show yet. The next 0.1 hours are six
        // minutes and pass 08:00.
        Assert.Equal("", FindReminder(game));

        game.SkipHours(hours: 0.1);
        game.Play(1);

        Assert.Equal((expected, isWanted ? 1 : 0), (FindReminder(game), game.Host.Controls.Computer.AttentionRequests));
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(3, false)]
    public void ASavedReminderIsShownUnlessItCameDueWhileTheGameWasClosed(int hoursClosed, bool isShown)
    {
        using HeadlessGame game = HeadlessGame.InMenu();
        NotificationsManager.Schedule("default", "Title", "\"Text\"", game.Host.Loop.Clock.GetLocalNow().DateTime.AddHours(2), notificationID: 7);
        game.SkipHours(hoursClosed);
        game.Restart();
        game.Play(1);
        // Nothing may show right after the start, whether the reminder is still an hour away or
        // came due an hour ago.
        Assert.Null(game.Host.Controls.Computer.LastNotification);

        game.SkipHours(hours: 1);
        game.Play(1);

        // The quotation marks in the text also check that it is saved and read back unchanged.
        Assert.Equal(isShown, game.Host.Controls.Computer.LastNotification == ("Title", "\"Text\""));
    }

    [Theory]
    [InlineData(24, 1)]
    [InlineData(25, 0)]
    public void TheNextOracleGiftIsAnnouncedUntilTheMonthHasNoMore(int claimed, int reminders)
    {
        using HeadlessGame game = HeadlessGame.InMenu();
        // Leaves the oracle gift as the only reminder that can raise the count.
        Settings.I.isNotifAdventure.Set(false);
        game.ClaimGifts(claimed, waitsAfterwards: false);
        game.Restart();
        game.SkipDays(1.5);
        game.Play(1);
        Assert.Equal(reminders, game.Host.Controls.Computer.AttentionRequests);
    }

    /// <summary>
    /// Returns an empty string when no text matches, which is also what the disabled case expects.
    /// </summary>
    static string FindReminder(HeadlessGame game) => game.Texts.FirstOrDefault(static text => text.Contains("soul seekers")) ?? "";
}
