/*
 * Builds the preparation page once in Build and fills it for each coming fight in Show, which
 * reads the hero from the squad, the totals from the adventure and the curses from the given card.
 * That card is shared state: cleansing goes through a dialog to OnCurseCleared, which updates the
 * adventure, then the card, then the button. The tip plate is placed again whenever the curse
 * button is updated or the window is resized, because its room depends on both. Show must run
 * before the page is used, since the click handlers rely on the card and callback that it stores.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

/// <summary>The last page before a fight. It shows the hero, the time limit and the rewards so far, and offers to cleanse curses.</summary>
public sealed class CanvasPortalTransition_Preparation : Component
{
    const string _kSigns = "icons/signs.svg#";
    const float _kHunterScale = 142f;

    /// <summary>Width reserved on each side for a panel and the button below it.</summary>
    const float _kSideWidth = 576f;

    /// <summary>The rare chests of a chapter's first and last guardians.</summary>
    const int _kMaxChests = 2;

    Rect _prefHunterPanel = null!;
    Rect _prefTimePanel = null!;
    HeroFigure _prefHunter = null!;
    StarRow _prefStars = null!;
    Label _prefTxtHunterTitle = null!;
    Label _prefTxtHunterLevel = null!;
    Label _prefTxtArmor = null!;
    Label _prefTxtTimeLeft = null!;
    Label _prefTxtSouls = null!;
    Label _prefTxtCoins = null!;
    /// <summary>
    /// Filled by AddTime with a fixed number of icons, which Show only switches on or off.
    /// </summary>
    List<GameObject> _prefChestsGos = [];
    Button _prefBtnCleanseCurse = null!;
    Image _prefCurseIcon = null!;
    Button _prefBtnContinue = null!;
    Rect _prefTipPlate = null!;
    Label _prefTxtTip = null!;

    /// <summary>
    /// The caller's own card, not a copy, so a cleansed curse also disappears from the card on
    /// display.
    /// </summary>
    CanvasPortalTransition_WorldCard _card = null!;
    Action? _onContinue;

    /// <summary>The place that the right panel leaves for the <see cref="PortalTimer"/>, measured from the middle of the right edge.</summary>
    public static Vector2 TimerPosition => new(-312f, PortalTimer.GetBoost() > 0 ? 206f : 188f);

    /// <summary>The width between the two panels.</summary>
    public float AvailableCardWidth => Get<Rect>()!.Size.X - 2f * _kSideWidth;

    public static CanvasPortalTransition_Preparation Build(Rect page)
    {
        // The component's fields are assigned inside the callback below, so they are null until it
        // has run.
        Rect root = page.Stage("Preparation");
        return root.GameObject.Add<CanvasPortalTransition_Preparation>(made =>
        {
            made.AddHunter(made._prefHunterPanel = root.Panel(TopLeft(72f, 180f, 480f, 656f)));
            // The panel's center lies 72 + 480 / 2 = 312 from the right edge, which is the X of
            // TimerPosition. Moving or resizing the panel means changing that value too.
            made.AddTime(made._prefTimePanel = root.Panel(TopRight(72f, 180f, 480f, 656f)));
            root.Button(ButtonKind.Quiet, BottomLeft(72f, 76f, 280f, 112f), G.lang.giveUp, _kSigns + "Exit", 38f, made.OnExitClicked).GameObject.Add<BackButton>();
            made._prefBtnCleanseCurse = root.Button(ButtonKind.Plain, BottomLeft(376f, 76f, 400f, 112f), " ", _kSigns + "Skull", 38f, made.OnClearCurseClicked);
            // Keeps the last image in the button's content, whose picture UpdateCursesButton swaps
            // for the icon of the next curse. Another image added after it would be picked
            // instead.
            made._prefCurseIcon = made._prefBtnCleanseCurse.Content.GameObject.GetAllBelow<Image>()[^1];
            // The lambda reads _onContinue at the click, so the button made here runs whichever
            // callback the latest Show stored.
            made._prefBtnContinue = root.Button(
                ButtonKind.Main, BottomRight(72f, 72f, 480f, 136f), G.lang.continueStr, _kSigns + "Play", 54f, () => made._onContinue?.Invoke());
            made._prefTipPlate = root.Plate("counter", AlongBottom(150f), 0.8f);
            made._prefTxtTip = made._prefTipPlate.Text("", 30f, Fill(new Edges(32f, 6f))).In(Kit.Cream);
            made._prefTxtTip.Align = Align.Middle;
        });
    }

    /// <param name="card">The card of the next fight.</param>
    public void Show(CanvasPortalTransition_WorldCard card, Action onContinue)
    {
        // Stored first because UpdateCursesButton and the coin check below read it.
        _card = card;
        _onContinue = onContinue;
        GameObject.SetActive(true);
        LevelSquad squad = LevelSquad.I;
        LibHero.Data hunter = LibHero.I.GetData(squad.heroData.meta.id)!;
        _prefHunter.Show(hunter);
        _prefStars.Show(hunter);
        _prefTxtHunterTitle.Text = hunter.meta.GetTitle();
        _prefTxtHunterLevel.Text = $"{G.lang.level} {Adventure.I.HunterLevel}";
        _prefTxtArmor.Text = squad.armor.ToThousands(' ');
        // Without a boost the timer already shows this number.
        _prefTxtTimeLeft.Rect.Parent!.GameObject.SetActive(PortalTimer.GetBoost() > 0);
        // Keeps the two parts of the sum apart: 60 seconds with a boost of 5 would read "60 + 5".
        _prefTxtTimeLeft.Text = $"{Adventure.I.TimePerPortal} + {PortalTimer.GetBoost()}";
        _prefTxtSouls.Text = Adventure.I.Souls.ToThousands(' ');
        _prefTxtCoins.Text = Adventure.I.Coins.ToThousands(' ');
        int chests = Adventure.I.GetRareChestsAhead();
        // With one chest ahead, index 0 is shown and index 1 hidden. A count above _kMaxChests
        // shows just the icons that exist.
        _prefChestsGos.Index().ForEach(chest => chest.Item.SetActive(chest.Index < chests));
        _prefTxtTip.Text = G.lang.labelledF.Format(G.lang.tip, KeyCaps.PickTip());
        UpdateCursesButton();
        if (_card.GetCursesCount() > 0)
        {
            // The balance then stays visible, even after the last curse is cleansed, until the
            // page is disabled.
            ShowCoins();
        }
        _prefHunterPanel.SlideIn(new Vector2(120f, 0f));
        _prefTimePanel.SlideIn(new Vector2(-120f, 0f));
        UserInterface.Current.Focus.Set(_prefBtnContinue);
    }

    /// <summary>
    /// Subscribed for the component's whole life, so the tip is also placed while the page is
    /// hidden. OnDestroyed must remove the same handler, or the event would keep calling a
    /// destroyed page.
    /// </summary>
    protected override void OnCreated() => UserInterface.Current.Resized += PlaceTip;

    /// <summary>
    /// Covers each way of leaving the page, so no exit path has to hide the balance itself.
    /// </summary>
    protected override void OnDisabled() => CanvasCurrency.SetBarVisible(false);

    protected override void OnDestroyed() => UserInterface.Current.Resized -= PlaceTip;

    /// <summary>
    /// Creates the labels empty; Show supplies the hero's figure, stars and texts.
    /// </summary>
    void AddHunter(Rect panel)
    {
        PageLight.Build(panel, Top(250f), PageLight.kWarm.Faded(0.35f), 230f);
        _prefHunter = HeroFigure.Build(panel, Top(392f), _kHunterScale);
        _prefTxtHunterTitle = panel.Bold("", 52f, Top(414f, 420f, 70f));
        _prefStars = StarRow.Build(panel, Top(488f, 0f, 32f));
        Rect row = panel.Row(20f, Bottom(44f));
        Rect armor = row.Plate("counter", Next(190f, 64f), 0.8f);
        armor.Icon(_kSigns + "Armor", 56f, Left(8f));
        _prefTxtArmor = armor.Bold("", 34f, Left(70f, 110f, 60f));
        _prefTxtHunterLevel = row.Plate("level", Next(200f, 64f), 0.8f).Bold("", 34f, Middle(180f, 60f)).In(Color.Parse("#ffe3a6"));
    }

    void AddTime(Rect panel)
    {
        panel.Bold(G.lang.timeLeft, 36f, Top(44f, 420f, 50f)).In(Kit.Mint);
        // The label and the boost icon share this row, and Show hides both by switching off the
        // label's parent. Wrapping the label in another rect would leave the icon visible.
        Rect sum = panel.Row(8f, Top(214f));
        _prefTxtTimeLeft = sum.Bold("", 30f, Next(0f, 44f)).In(Kit.Cream);
        sum.Art(LibAlchemy.I.GetBoostMeta(LibAlchemy.PermaBoostID.TIME)!.GetIconAddress(), Next(44f, 44f));
        panel.Shade(Kit.Mint.Faded(0.4f), Kit.Mint.Faded(0.4f), Top(274f, 384f, 2f));
        panel.Bold(G.lang.rewards, 36f, Top(296f, 420f, 50f)).In(Kit.Mint);
        Rect chests = panel.Row(16f, Top(352f));
        for (int i = 0; i < _kMaxChests; i++)
        {
            _prefChestsGos.Add(chests.Icon(_kSigns + "ChestRare", 112f, Next()).GameObject);
        }
        Rect earned = panel.Plate("counter", Bottom(56f, 400f, 100f), 1f).InRow(14f, along: Align.Middle);
        earned.Icon("icons/currencies.svg#CurrencySouls", 56f, Next());
        _prefTxtSouls = earned.Bold("", 34f, Next(0f, 60f));
        earned.Icon("icons/currencies.svg#CurrencySoulCoins", 56f, Next());
        _prefTxtCoins = earned.Bold("", 34f, Next(0f, 60f));
    }

    /// <summary>
    /// Brings the button in line with the card's curses. It runs on every Show and after every
    /// cleansing.
    /// </summary>
    void UpdateCursesButton()
    {
        bool isCursed = _card.GetCursesCount() > 0;
        _prefBtnCleanseCurse.GameObject.SetActive(isCursed);
        // Must follow SetActive, because PlaceTip reads whether the button is active to find the
        // free space.
        PlaceTip();
        if (isCursed)
        {
            // The caption and icon are set only while a curse is left, since GetLastCurse fails on
            // an empty list.
            _prefBtnCleanseCurse.Caption!.Text = $"{G.lang.cleanseCurse} ({_card.GetCursesCount()})";
            _prefCurseIcon.Picture = MenuArt.GetCurseIcon(_card.GetLastCurse());
        }
    }

    /// <summary>Shows the balance that pays for cleansing, also above the dialog that asks for it.</summary>
    static void ShowCoins()
    {
        CanvasCurrency.I.ShowCurrencies(isHorizontal: true, isShifted: false, LibCurrency.Type.SOUL_COINS);
        CanvasCurrency.I.RaiseOverDialog();
        CanvasCurrency.SetBarVisible(true);
    }

    /// <summary>Places the tip between the buttons, or below them if it doesn't fit.</summary>
    void PlaceTip()
    {
        const float MinWidth = 520f;
        // The curse button ends at 376 + 400 = 776, so the tip starts 24 further right. Without
        // it, the tip keeps the same margin on both sides.
        float left = _prefBtnCleanseCurse.GameObject.IsActiveSelf ? 800f : _kSideWidth;
        // At a width of 1920 with the curse button, 1920 - 800 - 576 = 544 is enough. At 1800 only
        // 424 remains and the tip goes below, while without the button 648 would still fit.
        bool isBetween = Get<Rect>()!.Size.X - left - _kSideWidth >= MinWidth;
        // Below the buttons the plate spans 8 to 64 in height, which stays under their lowest edge
        // at 72.
        _prefTipPlate.OffsetMin = isBetween ? new Vector2(left, 76f) : new Vector2(72f, 8f);
        _prefTipPlate.OffsetMax = isBetween ? new Vector2(-_kSideWidth, 192f) : new Vector2(-72f, 64f);
    }

    /// <summary>
    /// Offers cleansing for coins or for an ad. Nothing changes here; both choices end in
    /// OnCurseCleared, told apart by the flag.
    /// </summary>
    void OnClearCurseClicked()
    {
        DialogOffer offer = new(
            Adventure.kCurseClearCost,
            LibCurrency.Type.SOUL_COINS,
            AdsManager.kAdventureCurseClear,
            Adventure.I.AdsLeft,
            () => OnCurseCleared(isAd: false),
            () => OnCurseCleared(isAd: true));
        OverlayDialog.I.ShowAdChoice(G.lang.cleanseWorldFromCurse, "", offer);
    }

    /// <summary>
    /// Needs a card that has been prepared, since its fight names the world to cleanse.
    /// </summary>
    void OnCurseCleared(bool isAd)
    {
        Adventure.I.ClenseCurse(_card.Fight!.World, isAd);
        // The card holds its own list of curses, so it must be updated besides the adventure. From
        // two curses, the button then shows the remaining one; from one, it disappears and the tip
        // moves into its space.
        _card.ClearCurse();
        UpdateCursesButton();
    }

    /// <summary>
    /// The controller is looked up when the player confirms, and nothing happens if there is none
    /// by then.
    /// </summary>
    void OnExitClicked() => OverlayDialog.I.ShowOk(G.lang.areYouSureQuit, "", G.lang.confirm, static () => LevelController.I?.OnGivenUp());
}
