namespace Brimquaver.App;

/// <summary>
/// Schedules reminders. A due reminder flags the game in the taskbar and is shown as a message in the menu. Reminders are not saved;
/// each launch schedules new ones.
/// </summary>
public sealed class NotificationsManager : PersistentSingleton
{
    const int _kAdventureId = 0;
    const int _kOracleGiftId = 2;

    /// <summary>Reminders are only due between these hours of the day.</summary>
    const int _kFirstHour = 6;
    const int _kLastHour = 21;
    const int _kMaxSteps = 10;

    const float _kReadingTime = 3.5f;

    readonly List<Reminder> _reminders = [];

    /// <summary>The local time.</summary>
    static DateTime Now => GameLoop.Current.Clock.GetLocalNow().DateTime;

    /// <summary>Creates the manager unless it exists. A desktop has no notification channels to register.</summary>
    public static NotificationsManager Init() => GetInstance<NotificationsManager>() ?? new GameObject("Reminders").Add<NotificationsManager>();

    /// <summary>Schedules the reminder that the soul seekers have refilled.</summary>
    public static void ScheduleAdventure()
    {
        int hours = Settings.I.todayGameLaunchesCount.Get() > 1 ? 8 : 4;
        string text = G.lang.adventureNotificationDescF.Format(GetNextChapter());
        Schedule(_kAdventureId, Settings.I.isNotifAdventure, MakeAlarmTimeSafe(Now, hours), $"{G.lang.soulSeekersAreaReady}. {text}");
    }

    public static void ScheduleOracleGifts()
    {
        if (LibOracle.I.GetTodayGift() != null)
        {
            DateTime time = Now.AddSeconds(Math.Max(LibOracle.I.GetTimeBeforeNextGift(), 0L));
            string text = $"{G.lang.oracleGiftIsReady}. {G.lang.claimOracleGiftAsap}";
            Schedule(_kOracleGiftId, Settings.I.isNotifOracleGifts, MakeAlarmTimeSafe(time, hourStep: 2), text);
        }
    }

    /// <summary>Adds <paramref name="hourStep"/> hours at least once, and again until the time is no longer at night.</summary>
    public static DateTime MakeAlarmTimeSafe(DateTime time, int hourStep)
    {
        int steps = 0;
        do
        {
            time = time.AddHours(hourStep);
            steps++;
        }
        while (time.Hour is < _kFirstHour or > _kLastHour && steps < _kMaxSteps);
        return time;
    }

    protected override void OnFrame()
    {
        DateTimeOffset now = Loop.Clock.GetUtcNow();
        foreach (Reminder reminder in _reminders)
        {
            if (reminder.Time <= now && !reminder.IsDue)
            {
                reminder.IsDue = true;
                GameHost.I.Controls.Computer.RequestAttention();
            }
        }
        // Wait for the menu, so that the message does not interrupt a fight.
        if (GameController.I is MenuController && _reminders.Find(static reminder => reminder.IsDue) is { } due)
        {
            _reminders.Remove(due);
            CanvasWarning.I.Show(due.Text, playNegativeSFX: false, _kReadingTime);
        }
    }

    /// <summary>Schedules a reminder if its setting is on, replacing any with the same id.</summary>
    static void Schedule(int id, Settings.Setting<bool> isEnabled, DateTime time, string text)
    {
        List<Reminder> reminders = Init()._reminders;
        D.Log($"[NotificationsManager] [Schedule] {id} {text} {time:s}", D.FlagLog.NOTIFICATIONS, D.LogType.INFO);
        reminders.RemoveAll(reminder => reminder.Id == id);
        if (isEnabled.Get())
        {
            reminders.Add(new Reminder(id, GameLoop.Current.Clock.GetUtcNow() + (time - Now), text));
        }
    }

    static string GetNextChapter()
    {
        int chapters = Adventure.kCycleInfos.Length;
        int normal = LibAdventure.I.completedNormalChapters.v;
        int hard = LibAdventure.I.completedHardChapters.v;
        (int number, string mode) = (normal < chapters, hard < chapters) switch
        {
            (true, _) => (normal + 1, ""),
            (_, true) => (hard + 1, $" ({G.lang.gameModeHardTitle})"),
            _ => (hard, $" ({G.lang.gameModeTurboTitle})"),
        };
        return $"{G.lang.chapter} {number}{mode}";
    }

    sealed class Reminder(int id, DateTimeOffset time, string text)
    {
        public int Id => id;

        public DateTimeOffset Time => time;

        public string Text => text;

        public bool IsDue { get; set; }
    }
}
