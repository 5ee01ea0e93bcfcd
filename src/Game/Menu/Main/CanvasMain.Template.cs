/*
 * Builds the main page's widgets once and stores those that change later in the _pref fields.
 * Build runs the Add methods in turn, and each places its group with fixed offsets, mostly from
 * the top right corner. Texts and icons that depend on the player start empty and are filled by
 * the Show methods when the page becomes visible, so those must not run before Build. The hero,
 * play, chapter and entry groups are laid out on the stage, whereas the profile, settings and
 * editor buttons sit directly on the page.
 */
using static Brimquaver.State.LibCurrency.Type;
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

// The layout: the hero on the left; the chapter, the play button and the entries to other pages on the right.
public sealed partial class CanvasMain
{
    const string _kSigns = "icons/signs.svg#";

    /// <summary>Width of the right column. The hero's podium takes the rest.</summary>
    const float _kRightSide = 816f;

    const float _kStarSize = 38f;

    Label _prefHunterName = null!;
    StarRow _prefStars = null!;

    /// <summary>
    /// Kept as the object, not the button, because ShowAccount switches the whole profile on and
    /// off, with the rank and ID inside it.
    /// </summary>
    GameObject _prefProfileBtn = null!;
    RankEmblem _prefPlayerRank = null!;
    Label _prefRank = null!;
    Label _prefAccountID = null!;

    Rect _prefChapterPanel = null!;
    Image _prefChapterIcon = null!;
    Label _prefChapterTitle = null!;
    Label _prefChapterWorld = null!;
    ProgressBar _prefChapterProgress = null!;
    Label _prefPercentageText = null!;
    Button _prefGift = null!;
    Button _prefBtnLeft = null!;
    Button _prefBtnRight = null!;

    PageLight _prefModeLight = null!;
    Button _prefBtnMode = null!;
    Image _prefModeIcon = null!;
    Label _prefModeTitle = null!;
    Button _prefPlayBtn = null!;
    Label _prefPlayBtnVesselsCount = null!;
    Image _prefDailyBonusImg = null!;
    Label _prefDailyBonusText = null!;

    public static void Build()
    {
        Build<CanvasMain>(static (main, page) =>
        {
            // The currencies to display while this page is open. The soul seeker offer shows
            // others for a time and then restores the page's own.
            main.prefDisplayCurrencies = [SOUL_SEEKERS, SOUL_COINS, SOULS];
            Rect stage = page.Stage();
            main.AddHunter(stage);
            main.AddProfile(page);
            page.Button(ButtonKind.Plain, TopRight(72f, 36f, 92f, 84f), icon: _kSigns + "Settings", size: 46f, does: static () => Open(CanvasSettings.I));
            main.AddPlay(stage);
            main.AddChapter(stage);
            main.AddEntries(stage);
            main.AddEditorEntries(page);
        });
    }

    void AddHunter(Rect page)
    {
        TokenPodium.Build(page, _kRightSide);
        _prefHunterName = page.Title("", 124f, TopRight(72f, 126f, 744f, 150f));
        _prefHunterName.Align = Align.Middle;
        _prefStars = StarRow.Build(page, TopRight(72f, 277f, 744f, _kStarSize));
    }

    void AddProfile(Rect page)
    {
        Button profile = page.Button(ButtonKind.Quiet, TopLeft(112f, 44f, 300f, 88f), does: OnAccountButtonClicked);
        _prefProfileBtn = profile.GameObject;
        _prefPlayerRank = RankEmblem.Build(profile.Rect, Left(-70f, 140f, 140f));
        _prefRank = profile.Rect.Bold("", 32f, TopLeft(84f, 8f, 200f, 38f));
        _prefAccountID = profile.Rect.Text("", 27f, TopLeft(84f, 44f, 200f, 32f));
    }

    void AddChapter(Rect page)
    {
        // Assigned first, since everything below, including AddArrow, is placed inside this panel.
        _prefChapterPanel = page.Panel(TopRight(116f, 336f, 656f, 214f));
        Button panel = _prefChapterPanel.PressArea(OpenChapterRewards);
        Kit kit = UserInterface.Current.Kit;
        // The press area uses the panel's own image as its face, so hovering changes the picture
        // of the whole panel. The usual look is taken from the picture the panel already has.
        panel.Face = _prefChapterPanel.Get<Image>();
        panel.Look = new ButtonLook(panel.Face!.Picture, Kit.Cream, Hovered: kit.Find("panel.svg#chosen"));
        _prefChapterIcon = _prefChapterPanel.Place(TopLeft(25f, 19f, 170f, 170f), "Icon").GameObject.Add<Image>();
        _prefChapterTitle = _prefChapterPanel.Bold("", 52f, TopLeft(218f, 24f, 330f, 64f));
        _prefChapterWorld = _prefChapterPanel.Text("", 30f, TopLeft(218f, 84f, 400f, 40f));
        _prefChapterProgress = _prefChapterPanel.Bar("gold", 0f, TopLeft(216f, 140f, 300f, 36f));
        _prefPercentageText = _prefChapterPanel.Bold("", 34f, TopRight(40f, 138f, 100f, 40f)).In(Color.Parse("#ffe3a6"));
        // The negative offset lets the arrow stick out 44 of its 78 over the panel's edge. The
        // right arrow mirrors it.
        _prefBtnLeft = AddArrow("ArrowLeft", Left(-44f, 78f, 90f), TryDecDifficulty);
        _prefBtnRight = AddArrow("ArrowRight", Right(-44f, 78f, 90f), TryIncDifficulty);
        // Covers the place of the progress bar and the percentage, which ShowChapter hides while
        // this button is shown. It opens the same page as a press on the panel.
        _prefGift = _prefChapterPanel.Button(ButtonKind.Main, TopLeft(216f, 128f, 360f, 64f), G.lang.claim, _kSigns + "GiftEpic", 32f, OpenChapterRewards);
        _prefGift.FocusPriority = 0;
    }

    Button AddArrow(string sign, Spot spot, Action does)
    {
        return _prefChapterPanel.Button(ButtonKind.Plain, spot, icon: _kSigns + sign, size: 36f, does: does);
    }

    void AddPlay(Rect page)
    {
        // Centred behind the mode button: 620 + 196 / 2 = 718 and 578 + 158 / 2 = 657. It stays
        // clear until ShowMode gives it the mode's color.
        _prefModeLight = PageLight.Build(page, TopRight(718f, 657f), Color.Clear, 260f);
        // Centred behind the play button in the same way: 72 + 532 / 2 = 338. Moving either button
        // means moving its light too.
        PageLight.Build(page, TopRight(338f, 657f), PageLight.kWarm.Faded(0.35f), 460f, flat: 0.4f);
        page.Place(TopRight(580f, 500f, 276f, 280f), "Sparks").GameObject.Add<ModeSparks>();
        Button mode = _prefBtnMode = page.Button(ButtonKind.Epic, TopRight(620f, 578f, 196f, 158f), does: OnModeBtnClicked);
        mode.Content.InColumn(0f, along: Align.Middle);
        _prefModeIcon = mode.Content.Place(Next(84f, 84f), "Icon").GameObject.Add<Image>();
        _prefModeTitle = mode.Content.Bold("", 30f, Next(176f, 38f));
        _prefModeTitle.Align = Align.Middle;
        // Takes the method and not a text, because the description depends on the mode chosen at
        // the time.
        ButtonInfo.Build(mode.Rect, TopLeft(-22f, -22f), DescribeMode);
        _prefPlayBtn = page.Button(ButtonKind.Main, TopRight(72f, 578f, 532f, 158f), G.lang.play, size: 76f, does: OnPlayButtonClicked);
        // Limits the word to 300 of the button's 532, which leaves room for the seeker icon and
        // the price in long translations.
        _prefPlayBtn.Caption!.MaxWidth = 300f;
        _prefPlayBtn.Content.Icon("icons/currencies.svg#SoulSeeker", 96f, Next());
        _prefPlayBtnVesselsCount = _prefPlayBtn.Content.Bold("", 44f, Next());
        Rect chests = page.Row(10f, TopRight(72f, 744f, 532f, 56f), Align.Middle);
        _prefDailyBonusImg = chests.Icon(_kSigns + "ChestRegular", 52f, Next());
        _prefDailyBonusText = chests.Bold("", 32f, Next()).Outlined();
    }
}
