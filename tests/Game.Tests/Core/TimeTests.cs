/*
 * Sets the clock of a TestLoop to chosen UTC times and checks the static time functions that read
 * it, then checks how durations turn into text. Timestamps are whole seconds counted from
 * BeginningOfTime. SetTime has to come before any call that depends on the present moment, whereas
 * the timer tests need only the unit names assigned in the constructor.
 */
using static Brimquaver.Core.UTime;

namespace Brimquaver.Core.Tests;

/// <summary>Tests calendar arithmetic and timer formatting.</summary>
[WithForeignCulture]
public sealed class TimeTests : IDisposable
{
    readonly TestLoop _loop = new();

    public TimeTests()
    {
        // Units is static, so the value outlasts the test. The long timer takes its suffixes from
        // it.
        Units = new TimeUnits("d", "h", "m", "s");
    }

    public void Dispose()
    {
        _loop.Dispose();
    }

    /// <summary>
    /// Weeks begin on Monday. From Thursday 23:00 there are 3 days and 1 hour left, 262800 seconds.
    /// At midnight exactly, a full day of 86400 seconds is left, not 0.
    /// </summary>
    [Theory]
    [InlineData("2026-12-31 23:00:00", "2026-12-28", 3600, 3600, 262800)]
    [InlineData("2026-03-01 00:00:00", "2026-02-23", 86400, 2678400, 86400)]
    [InlineData("2026-03-02 00:00:01", "2026-03-02", 86399, 2591999, 604799)]
    [InlineData("2040-02-29 12:00:00", "2040-02-27", 43200, 43200, 388800)]
    public void DaysWeeksAndMonthsEndAtMidnight(string now, string monday, int dayLeft, int monthLeft, int weekLeft)
    {
        _loop.SetTime(now);
        Assert.Equal(monday, BeginningOfTime.AddSeconds(WeekTs()).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture));
        Assert.Equal((dayLeft, monthLeft, weekLeft), (TodaySecondsLeft(), MonthSecondsLeft(), WeekSecondsLeft()));
        Assert.Equal(NowSeconds(), TodayTs() + TodaySecondsPast());
        Assert.Equal(TodayMonth(), GetMonth(NowSeconds()));
    }

    [Theory]
    [InlineData("2026-05-05 12:00:00")]
    [InlineData("2038-02-01 12:00:00")]
    [InlineData("2150-01-01 12:00:00")]
    public void AdvancingATimestampKeepsItsTimeOfDay(string time)
    {
        _loop.SetTime(time);
        long now = NowSeconds();
        // 129600 seconds are a day and a half, so from noon this is yesterday's midnight. AddDays
        // moves it by whole days to the latest such time that is not after now, which is today's
        // midnight.
        Assert.Equal((1, now - 43200), (DaysPast(now - 129600), AddDays(now - 129600)));
        // A timestamp in the future counts as zero days past and is not moved.
        Assert.Equal((0, now + 5000), (DaysPast(now + 5000), AddDays(now + 5000)));
        // 11400 seconds are 3 hours and 10 minutes; moving by 3 hours leaves the 10 minutes, 600
        // seconds.
        Assert.Equal((3, now - 600), (HoursPast(now - 11400), AddHours(now - 11400)));
        Assert.Equal((true, now / 86400, 86300), (HasDayPassed(0), DaysPast(0), NextDaySecondsLeft(now - 100)));
    }

    [Fact]
    public void TimestampDifferencesSurviveOverflow()
    {
        Assert.Equal((5, 9L), (GetTsDiff(2, -3), GetTsDiff(10L, 1L)));
        // Across the overflow, the 5 steps up to the maximum and the 5 from the minimum add up to
        // 10. A plain wrapping subtraction would give 11.
        Assert.Equal((10, 10L), (GetTsDiff(int.MinValue + 5, int.MaxValue - 5), GetTsDiff(long.MinValue + 5, long.MaxValue - 5)));
    }

    /// <summary>
    /// The highest unit takes the whole rest, so 3725 seconds are 62 minutes. MS shows hundredths,
    /// cut and not rounded: 75.999 ends in 99. The short form drops leading zero units but keeps
    /// the last, so 0 gives 00.
    /// </summary>
    [Theory]
    [InlineData(75.5, TimePeriod.MINUTE, TimePeriod.MS, false, "01:15:50")]
    [InlineData(75.999, TimePeriod.MINUTE, TimePeriod.MS, false, "01:15:99")]
    [InlineData(3725, TimePeriod.MINUTE, TimePeriod.MS, false, "62:05:00")]
    [InlineData(93784.25, TimePeriod.DAY, TimePeriod.MS, false, "01:02:03:04:25")]
    [InlineData(93784.25, TimePeriod.DAY, TimePeriod.HOUR, false, "01:02")]
    [InlineData(-65, TimePeriod.DAY, TimePeriod.SECOND, true, "-01:05")]
    [InlineData(0, TimePeriod.DAY, TimePeriod.SECOND, true, "00")]
    public void TimersShowTheRequestedUnits(double seconds, TimePeriod highest, TimePeriod lowest, bool isShort, string text)
    {
        Assert.Equal(text, SecondsToTimer(seconds, highest, lowest, isShort));
    }

    /// <summary>
    /// From one day on, seconds are left out even when requested. Negative durations show as 0s.
    /// </summary>
    [Theory]
    [InlineData(-5, "0s", "0s")]
    [InlineData(0, "0s", "0s")]
    [InlineData(59, "59s", "59s")]
    [InlineData(60, "1m", "1m 0s")]
    [InlineData(7384, "2h 3m", "2h 3m 4s")]
    [InlineData(86400, "1d 0h 0m", "1d 0h 0m")]
    [InlineData(93784, "1d 2h 3m", "1d 2h 3m")]
    public void LongTimersUseUnitSuffixes(int seconds, string text, string withSeconds)
    {
        Assert.Equal((text, withSeconds), (SecondsToLongTimer(seconds), SecondsToLongTimer(seconds, true)));
    }

    [Fact]
    public void QuickTimersOfWholeSecondsHaveNoHundredths()
    {
        // The argument type selects the overload: the int version has no hundredths, the float
        // version has.
        Assert.Equal(("-01:15", "01:15:00"), (SecondsToQuickTimer(-75), SecondsToQuickTimer(75f)));
    }
}
