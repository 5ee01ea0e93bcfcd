namespace Brimquaver.App;

/// <summary>
/// Reminds the player of what has become possible. A reminder that comes due marks the game in the task bar, and the menu shows
/// it. Those of a game that is closed are forgotten: the next start makes new ones.
/// </summary>
public sealed class NotificationsManager : PersistentSingleton
{
    const int AdventureId = 0;
    const int OracleGiftId = 2;

    /// <summary>Nobody is reminded at night.</summary>
    const int FirstHour = 6;
    const int LastHour = 21;
    const int MaxSteps = 10;

    const float ReadingTime = 3.5f;

    readonly List<Reminder> _reminders = [];

    /// <summary>As the player's clock shows it.</summary>
    static DateTime Now => GameLoop.Current.Clock.GetLocalNow().DateTime;

    /// <summary>Creates the manager unless it exists. A desktop has no notification channels to register.</summary>
    public static NotificationsManager Init() => GetInstance<NotificationsManager>() ?? new GameObject("Reminders").Add<NotificationsManager>();

    /// <summary>The soul seekers are back.</summary>
    public static void ScheduleAdventure()
    {
        int hours = Settings.I.todayGameLaunchesCount.Get() > 1 ? 8 : 4;
        string text = G.lang.adventureNotificationDescF.Format(GetNextChapter());
        Schedule(AdventureId, Settings.I.isNotifAdventure, MakeAlarmTimeSafe(Now, hours), $"{G.lang.soulSeekersAreaReady}. {text}");
    }

    public static void ScheduleOracleGifts()
    {
        if (LibOracle.I.GetTodayGift() != null)
        {
            DateTime time = Now.AddSeconds(Math.Max(LibOracle.I.GetTimeBeforeNextGift(), 0L));
            string text = $"{G.lang.oracleGiftIsReady}. {G.lang.claimOracleGiftAsap}";
            Schedule(OracleGiftId, Settings.I.isNotifOracleGifts, MakeAlarmTimeSafe(time, hourStep: 2), text);
        }
    }

    /// <summary>Goes on by whole steps, one at least, until the player is awake.</summary>
    public static DateTime MakeAlarmTimeSafe(DateTime time, int hourStep)
    {
        int steps = 0;
        do
        {
            time = time.AddHours(hourStep);
            steps++;
        }
        while (time.Hour is < FirstHour or > LastHour && steps < MaxSteps);
        return time;
    }

    protected override void OnFrame()
    {
        DateTimeOffset now = Loop.Clock.GetUtcNow();
        foreach (Reminder reminder in _reminders)
        {
            if (reminder.Time <= now && !reminder.IsCalled)
            {
                reminder.IsCalled = true;
                GameHost.I.Controls.Computer.CallPlayer();
            }
        }
        // Nobody reads in the middle of a fight.
        if (GameController.I is MenuController && _reminders.Find(static reminder => reminder.IsCalled) is { } due)
        {
            _reminders.Remove(due);
            CanvasWarning.I.Show(due.Text, playNegativeSFX: false, ReadingTime);
        }
    }

    /// <summary>Takes the place of the one with the same id.</summary>
    static void Schedule(int id, Settings.Setting<bool> isWanted, DateTime time, string text)
    {
        List<Reminder> reminders = Init()._reminders;
        D.Log($"[NotificationsManager] [Schedule] {id} {text} {time:s}", D.FlagLog.NOTIFICATIONS, D.LogType.INFO);
        reminders.RemoveAll(reminder => reminder.Id == id);
        if (isWanted.Get())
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

        public bool IsCalled { get; set; }
    }
}
