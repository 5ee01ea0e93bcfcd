/*
 * Builds the settings page and its main sub-menu. Fill creates the header, the body and two
 * columns: AddSwitches fills the left one, and AddAccount the right one from its foot upwards. A
 * switch writes its setting at once and then runs its follow-up, while the rows on the right open
 * a page or a sub-menu. Sub-menus are placed in the same body, so the main one is hidden meanwhile
 * and not destroyed. FitToWindow sets the body's width whenever the page is shown and on each
 * frame while it is open.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

// The main sub-menu: switches on the left, the account and everything that leads further on the right.
public sealed partial class CanvasSettings
{
    const string _kSigns = "icons/signs.svg#";
    const float _kMargin = 72f;
    const float _kMaxWidth = 1776f;
    const float _kHeight = 856f;
    const float _kPadding = 36f;
    const float _kRowHeight = 96f;
    /// <summary>
    /// The row height and a gap of 10.
    /// </summary>
    const float _kRowStep = 106f;

    Label _prefTitle = null!;
    Rect _prefBody = null!;
    Rect _prefMainSubMenu = null!;

    /// <summary>Null on a device that vibrates, which has no window.</summary>
    ToggleButton? _prefFullScreen;

    /// <summary>macOS keeps F11 for itself.</summary>
    static string FullScreenKey => OperatingSystem.IsMacOS() ? "Control+Command+F" : "F11";

    /// <summary>Adds a panel between two shares of the parent's width.</summary>
    static Rect AddColumn(Rect parent, float from, float to)
    {
        // Spot is spelled out because this class has its own Fill, which hides the imported one.
        Rect panel = parent.Panel(Spot.Fill());
        // The anchors are shares of the width, so the columns follow when FitToWindow resizes the
        // body.
        panel.AnchorMin = new Vector2(from, 0f);
        panel.AnchorMax = new Vector2(to, 1f);
        return panel;
    }

    void AddSwitches(Rect panel)
    {
        Settings settings = Settings.I;
        AddSwitch(panel, 32f, "Music", G.lang.music, "", settings.isMusicOn, UpdateMusicState);
        AddSwitch(panel, 172f, "SoundOn", G.lang.soundEffects, "", settings.isSFXOn);
        // Vibration and full screen share the third place, so the rows below stay where they are.
        // With a motor, _prefFullScreen stays null, and ShowFullScreen checks for that.
        if (VibrationManager.I.Motor != null)
        {
            AddSwitch(panel, 312f, "Vibration", G.lang.vibration, "", settings.isVibration);
        }
        else
        {
            Computer computer = GameHost.I.Controls.Computer;
            // This state belongs to the computer and not to the settings, because a key can change
            // it too. ShowFullScreen brings the switch back in line.
            _prefFullScreen = AddSwitch(panel, 312f, "FullScreen", G.lang.fullScreen, FullScreenKey, computer.IsFullScreen, isOn => computer.IsFullScreen = isOn);
        }
        panel.Bold(G.lang.notifications, 34f, TopLeft(52f, 484f, 500f, 48f)).In(Kit.Amber);
        AddSwitch(panel, 552f, "Bell", G.lang.adventure, G.lang.soulSeekersAreaReady, settings.isNotifAdventure, ScheduleNotifications);
        AddSwitch(panel, 692f, "GiftCommon", G.lang.oracleGifts, G.lang.oracleGiftIsReady, settings.isNotifOracleGifts, ScheduleNotifications);
    }

    /// <param name="apply">Runs after the setting has changed.</param>
    static void AddSwitch(Rect panel, float top, string icon, string name, string desc, Settings.Setting<bool> setting, Action? apply = null)
    {
        AddSwitch(panel, top, icon, name, desc, setting.Get(), isOn =>
        {
            // The follow-up gets no value and can only look up the new state, so the setting has
            // to be stored first.
            setting.Set(isOn);
            apply?.Invoke();
        });
    }

    static ToggleButton AddSwitch(Rect panel, float top, string icon, string name, string desc, bool isOn, Action<bool> changed)
    {
        const float TextLeft = 108f;
        const float TextRight = 132f;
        Rect row = panel.Plate("counter", AlongTop(126f, top, _kPadding, _kPadding), 1f);
        row.Icon(_kSigns + icon, 64f, Left(28f));
        // Without a description the name is centred in the row: (126 - 52) / 2 = 37. With one,
        // both texts together leave 18 free above and below.
        row.Bold(name, 38f, AlongTop(52f, desc == "" ? 37f : 18f, TextLeft, TextRight)).Align = Align.Start;
        row.Text(desc, 28f, AlongTop(40f, 68f, TextLeft, TextRight)).Align = Align.Start;
        ToggleButton toggle = row.Switch(isOn, Right(22f, 104f, 104f), changed);
        // Makes the rest of the row clickable as well and passes the click on to the toggle. The
        // area ends 132 from the right, just before the toggle, which reaches to 22 + 104 = 126.
        Button wholeRow = row.Place(Spot.Fill(new Edges(0f, 0f, TextRight, 0f))).PressArea(toggle.Click);
        // The toggle already takes the keys, so the keyboard stops only once in each row.
        wholeRow.TakesKeys = false;
        wholeRow.Sound = "";
        return toggle;
    }

    /// <summary>Adds a row that leads somewhere.</summary>
    /// <param name="value">Is shown at the right, before the arrow.</param>
    static Button AddLink(Rect panel, float top, string icon, string name, Action does, string value, float valueWidth)
    {
        Button row = panel.Line(AlongTop(_kRowHeight, top, _kPadding, _kPadding), does);
        row.Rect.Icon(_kSigns + icon, 56f, Left(30f));
        Label shown = row.Rect.Text(value, 30f, Right(70f, 0f, _kRowHeight));
        shown.MaxWidth = valueWidth;
        // The name gets the width that the value leaves, so the value must be laid out, with its
        // MaxWidth, before it is measured. A value 100 wide ends the name 178 from the right, 8
        // short of the value.
        row.Rect.Bold(name, 36f, Spot.Fill(new Edges(104f, 10f, 78f + shown.Block.TextSize.X, 10f))).Align = Align.Start;
        row.Rect.Icon(_kSigns + "ArrowRight", 30f, Right(28f));
        return row;
    }

    /// <param name="height">The room above the links. The emblem takes what the texts leave of it.</param>
    static void AddProfile(Rect panel, float height)
    {
        Rect column = panel.Column(0f, AlongTop(height, top: 20f), Align.Middle);
        // Keeps 110 for the two lines of text, which are 54 and 40 high, and stops growing at 300.
        // A height of 260 gives an emblem of 150.
        float size = MathF.Min(height - 110f, 300f);
        column.Icon($"icons/ranks.svg#{K.ManiaGrades.GetFg(Account.I.GetPlayerRank().Rank)}", size, Next());
        column.Bold(RankEmblem.Title, 44f, Next(0f, 54f));
        column.Text(G.lang.yourProfileId.Format(Account.I.accId.v ?? ""), 30f, Next(0f, 40f));
    }

    void Fill(Rect page)
    {
        PageBackdrop.Dusk(page, Color.Parse("#0b2430"), top: 0.6f, middle: 0.45f, foot: 0.75f);
        _prefTitle = AddHeader(page, G.lang.preferences);
        _prefBody = page.Place(Middle(_kMaxWidth, _kHeight).Moved(0f, 40f), "Body");
        _prefMainSubMenu = _prefBody.Place(Spot.Fill(), "Main");
        AddSwitches(AddColumn(_prefMainSubMenu, 0f, 0.56f));
        AddAccount(AddColumn(_prefMainSubMenu, 0.575f, 1f));
        page.Text($"{G.lang.version} {GameProcess.Current.Version}", 28f, Bottom(16f, 0f, 40f)).Outlined();
    }

    void AddAccount(Rect panel)
    {
        // The buttons stand at the foot of the panel: 856 - 36 - 96 = 724.
        const float ButtonsTop = _kHeight - _kPadding - _kRowHeight;
        Links links = K.Links;
        (bool IsShown, string Icon, string Name, Action Does, string Value)[] all =
        [
            (true, "Languages", G.lang.languages, () => ShowSubMenu(G.lang.languages, FillLanguages), Languages[CurrentLanguage].Name),
            (links.Chat + links.Forum + links.SupportEmail != "", "Community", G.lang.socials, () => ShowSubMenu(G.lang.socials, FillSocials), ""),
            (links.Terms != "", "Document", G.lang.termsOfService, () => OpenLink(links.Terms), ""),
            (links.Privacy != "", "Document", G.lang.privacyPolicy, () => OpenLink(links.Privacy), ""),
        ];
        // Counts only the rows that are shown, so that they end 20 above the buttons and the
        // profile gets the rest. Four rows start at 724 - 10 - 424 = 290, two at 502.
        float top = ButtonsTop - 10f - all.Count(static row => row.IsShown) * _kRowStep;
        AddProfile(panel, top - 30f);
        foreach ((_, string icon, string name, Action does, string value) in all.Where(static row => row.IsShown))
        {
            AddLink(panel, top, icon, name, does, value, valueWidth: 160f);
            top += _kRowStep;
        }
        // Leaves 136 at the right for the reset button: its width of 120 and a gap of 16.
        panel.Button(ButtonKind.Plain, AlongTop(_kRowHeight, ButtonsTop, _kPadding, _kPadding + 136f), G.lang.quit, _kSigns + "Exit", 36f, GameProcess.Current.Quit);
        panel.Button(
            ButtonKind.Danger, TopRight(_kPadding, ButtonsTop, 120f, _kRowHeight), icon: _kSigns + "Trash", does: () => ShowSubMenu(G.lang.resetProgress, FillReset));
    }

    /// <summary>
    /// Keeps a margin of 72 on both sides up to the full width. A canvas 1600 wide gives 1456, and
    /// from 1920 on the body stays at 1776.
    /// </summary>
    void FitToWindow() => _prefBody.Size = new Vector2(MathF.Min(GetCanvas().Rect.Size.X - 2f * _kMargin, _kMaxWidth), _kHeight);
}
