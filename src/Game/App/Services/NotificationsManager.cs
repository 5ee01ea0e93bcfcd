namespace Brimquaver.App;

/// <summary>
/// Schedules reminders and shows them as desktop notifications while the game runs. Pending reminders are saved; those that came due
/// while the game was closed are dropped. Without a notification service, a reminder flags the game in the taskbar and appears in the menu.
/// </summary>
public sealed class NotificationsManager : PersistentSingleton
{
    const string _kChannelIdDefault = "default";
    const string _kChannelIdRewards = "rewards";

    const int _kAdventureId = 0;
    const int _kOracleGiftId = 2;

    /// <summary>Reminders are only due between these hours of the day.</summary>
    const int _kFirstHour = 6;
    const int _kLastHour = 21;
    const int _kMaxSteps = 10;

    const float _kReadingTime = 3.5f;

    readonly FileSaver _file = new(K.Files.REMINDERS);
    readonly JSONBinder _binder = new();
    readonly List<Reminder> _pending = [];

    /// <summary>Due reminders that the desktop could not show. They wait for the menu, so that they do not interrupt a fight.</summary>
    readonly List<Reminder> _forMenu = [];

    /// <summary>The local time.</summary>
    static DateTime Now => GameLoop.Current.Clock.GetLocalNow().DateTime;

    /// <summary>Creates the manager unless it exists. A desktop has no notification channels to register.</summary>
    public static NotificationsManager Init() => GetInstance<NotificationsManager>() ?? new GameObject("Reminders").Add<NotificationsManager>();

    /// <summary>Schedules the reminder that the soul seekers have refilled, or cancels it if it is switched off.</summary>
    public static void ScheduleAdventure()
    {
        if (!Settings.I.isNotifAdventure.Get())
        {
            Init().Replace(_kAdventureId, null);
            return;
        }
        int hours = Settings.I.todayGameLaunchesCount.Get() > 1 ? 8 : 4;
        string text = G.lang.adventureNotificationDescF.Format(GetNextChapter());
        Schedule(_kChannelIdDefault, G.lang.soulSeekersAreaReady, text, MakeAlarmTimeSafe(Now, hours), _kAdventureId);
    }

    /// <summary>Schedules the reminder of the oracle's next gift, or cancels it if it is switched off or the month has no more gifts.</summary>
    public static void ScheduleOracleGifts()
    {
        LibOracle oracle = LibOracle.I;
        if (!Settings.I.isNotifOracleGifts.Get() || oracle.GetClaimedGiftCount() >= oracle.GetTotalDailyGiftsCount())
        {
            Init().Replace(_kOracleGiftId, null);
        }
        else if (oracle.GetTodayGift() != null)
        {
            DateTime time = MakeAlarmTimeSafe(Now.AddSeconds(Math.Max(oracle.GetTimeBeforeNextGift(), 0L)), hourStep: 2);
            Schedule(_kChannelIdRewards, G.lang.oracleGiftIsReady, G.lang.claimOracleGiftAsap, time, _kOracleGiftId);
        }
    }

    /// <summary>Schedules a reminder for a local time, replacing any with the same id.</summary>
    /// <param name="channelId">The kind of reminder, for the log.</param>
    public static void Schedule(string channelId, string title, string desc, DateTime time, int notificationID)
    {
        TimeSpan wait = time - Now;
        D.Log(
            $"[NotificationsManager] [Schedule] {channelId} {title} {desc} {time:s} {notificationID}. In hours: {wait.Hours}",
            D.FlagLog.NOTIFICATIONS,
            D.LogType.INFO);
        long ts = UTime.NowSeconds() + (long)wait.TotalSeconds;
        Init().Replace(notificationID, new Reminder { id = { v = notificationID }, ts = { v = ts }, title = { v = title }, text = { v = desc } });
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

    protected override void OnStarted()
    {
        _binder.AddList("reminders", _pending);
        if (!_file.TryLoad(isFileEncrypted: false, _binder.Load, out Exception? failure))
        {
            Loop.Report(this, failure);
            _pending.Clear();
        }
        _pending.RemoveAll(static reminder => reminder.IsDue);
    }

    protected override void OnFrame()
    {
        if (_pending.Find(static reminder => reminder.IsDue) is { } due)
        {
            Replace(due.id, null);
            Show(due);
        }
        if (_forMenu.Count > 0 && GameController.I is MenuController)
        {
            CanvasWarning.I.Show($"{_forMenu[0].title}. {_forMenu[0].text}", playNegativeSFX: false, _kReadingTime);
            _forMenu.RemoveAt(0);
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

    /// <param name="reminder">The new reminder for that id, or null for none.</param>
    void Replace(int id, Reminder? reminder)
    {
        bool isRemoved = _pending.RemoveAll(old => old.id.v == id) > 0;
        if (reminder != null)
        {
            _pending.Add(reminder);
        }
        if (isRemoved || reminder != null)
        {
            _file.SaveOrReport(_binder.Raw(), this, encrypt: false);
        }
    }

    void Show(Reminder reminder)
    {
        Computer computer = GameHost.I.Controls.Computer;
        if (!computer.TryShowNotification(reminder.title.v ?? "", reminder.text.v ?? ""))
        {
            D.Print($"[NotificationsManager] [Show]: The desktop did not show \"{reminder.title}\".", D.LogType.INFO);
            computer.RequestAttention();
            _forMenu.Add(reminder);
        }
    }

    sealed class Reminder : JsonSupport
    {
        public readonly Int id = new(0);

        /// <summary>The Unix time at which the reminder is due.</summary>
        public readonly Long ts = new(0);
        public readonly Ref<string?> title = new("");
        public readonly Ref<string?> text = new("");

        public Reminder()
        {
            _dataBinder.Add("id", id, 0);
            _dataBinder.Add("ts", ts, 0L);
            _dataBinder.Add("title", title, "");
            _dataBinder.Add("text", text, "");
        }

        public bool IsDue => ts.v <= UTime.NowSeconds();
    }
}
