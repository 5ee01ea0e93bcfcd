/*
 * Presents the end of a run as a series of steps, each started by a click. Animate fills in the
 * scene, creates the RunResult and triggers the first step itself; after that, clicks reach
 * OnClicked through the transition screen. OnClicked tries the announcements, the missed chests
 * and the rewards in that order, and each method returns false once it has nothing left, which
 * lets the next one run. When all three return false, the menu is loaded. Progress is kept in
 * _announced, _areChestsShown and _rewardCountersAnims, while the hint doubles as the lock that
 * BlockClicks closes for a moment after each step.
 */
using static Brimquaver.Framework.TimeX.TimeLayer;
using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

/// <summary>The results of a run. Each click advances through the announcements, the missed chests and the rewards.</summary>
public sealed class CanvasPortalTransition_Completed : Component
{
    const float _kTimeUntilClicks = 0.25f;
    /// <summary>
    /// Shorter than _kChestTime, so a chest is still landing when the next one starts.
    /// </summary>
    const float _kChestPause = 0.15f;
    const float _kChestTime = 0.35f;
    const float _kCountTime = 1f;
    const float _kHunterScale = 184f;
    const float _kHelperScale = 156f;
    const float _kChestSize = 96f;
    const int _kChestsInARow = 12;

    /// <summary>
    /// Empty until the rewards page has been shown, which is how ShowSoulSeeker recognizes its
    /// first call.
    /// </summary>
    readonly List<AnimX> _rewardCountersAnims = [];

    TransitionTitle _prefTitle = null!;
    Label _prefSubtitle = null!;
    Rect _prefRays = null!;
    Rect _prefGloom = null!;
    Rect _prefSquad = null!;
    Rect _prefPageMissedChests = null!;
    Rect _prefPageRewards = null!;

    /// <summary>Clicks count exactly while it is shown.</summary>
    GameObject _prefHint = null!;

    /// <summary>
    /// Null before Animate and again after the last click. OnClicked does nothing in either case.
    /// </summary>
    RunResult? _result;
    /// <summary>
    /// How many announcements have been shown, and so also the index of the next one.
    /// </summary>
    int _announced;
    bool _areChestsShown;

    public static CanvasPortalTransition_Completed Build(Rect page)
    {
        Rect root = page.Place(Fill(), "Completed");
        return root.GameObject.Add<CanvasPortalTransition_Completed>(made =>
        {
            made._prefRays = Burst.AddRays(root, Middle().Moved(0f, -120f));
            made._prefGloom = root.Place(Fill(), "Gloom");
            PageBackdrop.Dusk(made._prefGloom, Color.Parse("#1c0a16"), top: 0.6f, middle: 0.45f, foot: 0.7f);
            // A single point from which AddSquad measures the heroes' offsets.
            made._prefSquad = root.Place(Top(690f, 1f, 1f), "Squad");
            root.Shade(Color.Clear, Color.Parse("#07071e").Faded(0.9f), AlongBottom(330f));
            Label title = root.Title("", 100f, AlongTop(140f, top: 40f, left: 72f, right: 72f));
            title.Align = Align.Middle;
            made._prefTitle = new TransitionTitle(title, popScale: 1.5f);
            made._prefSubtitle = root.Text("", 36f, Top(176f, 1200f, 50f)).In(Kit.Cream).Outlined();
            // Stays active though empty, because AddChest takes an inactive page to mean that the
            // player has moved on.
            made._prefPageMissedChests = root.Place(Bottom(150f, 1f, 200f), "Chests");
            made._prefPageRewards = root.Panel(Bottom(156f, 0f, 182f)).InRow(56f, new Edges(56f, 0f), Align.Middle);
            ShrinkToFit.Add(made._prefPageRewards, margin: 72f);
            made._prefPageRewards.GameObject.SetActive(false);
            made._prefHint = TapHint.Build(root, bottom: 56f).GameObject;
        });
    }

    public void Animate(bool isSuccess)
    {
        string chapter = $"{G.lang.chapter} {Adventure.I.CycleIndex + 1}";
        _prefSubtitle.Text = $"{chapter}  ·  {World.GetTitle(G.levelMeta!.Visual)}";
        _prefRays.GameObject.SetActive(isSuccess);
        _prefGloom.GameObject.SetActive(!isSuccess);
        GameObject.SetActive(true);
        AddSquad();
        _result = new RunResult(isSuccess);
        // Must come before OnClicked, which returns at once while the hint is hidden.
        _prefHint.SetActive(true);
        OnClicked();
    }

    public void OnClicked()
    {
        if (!_prefHint.IsActiveSelf || _result == null)
        {
            return;
        }
        // The first method that returns true uses up the click. With two announcements and some
        // missed chests, Animate shows the first announcement, and the following clicks show the
        // second, the chests, the rewards and then the menu. A click during the count-up only
        // completes it.
        if (!ShowNextAnnouncement() && !ShowMissedChests() && !ShowSoulSeeker())
        {
            _result = null;
            _prefHint.SetActive(false);
            LevelController.I?.LoadMenu();
        }
    }

    /// <summary>Shows the heroes who fought in this run: the main hero in the center, the others facing inward.</summary>
    void AddSquad()
    {
        const float Distance = 330f;
        // The main hero is put in front and Distinct keeps first occurrences, so index 0 is the
        // main hero even if the extra heroes include the same id.
        List<string> squad = [.. LevelSquad.I.extraHeroesUsed.Prepend(LibGeneral.I.squadSelection.hunterMain.v!).Distinct()];
        // Integer division keeps the number even: one hero gives 2, two or three give 4, four give
        // 6.
        Podium.Build(_prefSquad, G.levelMeta!.Visual, fronts: 2 + squad.Count / 2 * 2, scale: 1.2f);
        // In reverse, so that the main hero is built last and drawn over the others.
        foreach ((int index, string id) in squad.Index().Reverse())
        {
            float side = index % 2 == 0 ? 1f : -1f;
            // The integer division pairs the helpers up: indices 0 to 4 stand at 0, -330, 330,
            // -660 and 660. Those on the right are mirrored below.
            HeroFigure hunter = HeroFigure.Build(_prefSquad, Middle().Moved(side * ((index + 1) / 2) * Distance, 0f), index == 0 ? _kHunterScale : _kHelperScale);
            hunter.Transform.LocalScale = new Vector2(index == 0 ? 1f : -side, 1f);
            hunter.Show(LibHero.I.GetData(id)!);
        }
    }

    /// <summary>
    /// Hides the hint, and with it the response to clicks, for a quarter of a second, so that a
    /// double click doesn't skip a step. The level is paused by now; if this delay stood still with
    /// it, the page would accept no more clicks.
    /// </summary>
    void BlockClicks()
    {
        _prefHint.SetActive(false);
        this.Delay(_kTimeUntilClicks, () => _prefHint.SetActive(true), isFixed: false, NONE);
    }

    bool ShowNextAnnouncement()
    {
        if (_announced == _result!.Announcements.Count)
        {
            return false;
        }
        string announcement = _result.Announcements[_announced];
        // Counted before the sound is chosen, so 1 below means the first announcement.
        _announced++;
        _prefTitle.AnimateTitleAppear(announcement);
        if (_result.IsGood(announcement))
        {
            // The fanfare is long, and the next click comes soon.
            SFX.Play(_announced == 1 ? "level_won" : "bonus_positive");
        }
        BlockClicks();
        return true;
    }

    bool ShowMissedChests()
    {
        // Reached when no chest was missed and also on the click that leaves the chests. Hiding
        // the page stops the chests still due from being added.
        if (_areChestsShown || _result!.MissedChests <= 0)
        {
            _prefPageMissedChests.GameObject.SetActive(false);
            return false;
        }
        _areChestsShown = true;
        _prefTitle.AnimateTitle(G.lang.missedChestsF.Format(0));
        for (int i = 0; i < _result.MissedChests; i++)
        {
            // A copy for each pass, because the delayed callbacks would otherwise share the loop
            // variable and see its final value.
            int count = i + 1;
            this.Delay(_kChestPause * i, () => AddChest(count), isFixed: false, NONE);
        }
        BlockClicks();
        return true;
    }

    /// <summary>Adds a missed chest, unless the player has already left that page.</summary>
    void AddChest(int count)
    {
        if (!_prefPageMissedChests.GameObject.IsActive)
        {
            return;
        }
        (int row, int column) = Math.DivRem(count - 1, _kChestsInARow);
        // The last row may be shorter and is centered by its own length. With 14 missed chests,
        // the 13th is in row 1, column 0, with inRow = 2, so it lands at -0.5 * 104 = -52 and the
        // 14th at 52.
        int inRow = Math.Min(_result!.MissedChests - row * _kChestsInARow, _kChestsInARow);
        Spot place = Top(row * _kChestSize).Moved((column - (inRow - 1) / 2f) * (_kChestSize + 8f), 0f);
        Image chest = _prefPageMissedChests.Icon("icons/signs.svg#ChestRegular", _kChestSize, place);
        // Invisible until the animation's first update, or it could flash up at its final size.
        chest.Tint = Color.Clear;
        AnimXScale landing = new(_kChestTime, chest.Transform, 4f, 1f, UMath.Easing.OUT_QUAD, isFixedUpdate: false);
        landing.onUpdate = () => chest.Tint = Color.White.Faded(landing.Progress.OutQuad());
        PageMotion.Start(landing);
        // Only odd counts make a sound, one every 0.3 seconds, as the chests come 0.15 seconds
        // apart.
        if (count % 2 == 1)
        {
            SFX.Play("missed_chest");
        }
        _prefTitle.SetTitle(G.lang.missedChestsF.Format(count));
    }

    /// <summary>Shows the rewards, or skips their count-up if it is running. Returns false when there is nothing left to show.</summary>
    bool ShowSoulSeeker()
    {
        if (_rewardCountersAnims.Count == 0)
        {
            _prefPageRewards.GameObject.SetActive(_result!.Rewards.currencies.Count > 0);
            _prefTitle.AnimateTitle(G.lang.chapterReward);
            _result.Rewards.currencies.ForEach(AddReward);
            // Turns the subtitle into the run's progress. This adds a counter even without any
            // rewards, so the next click doesn't start the page again.
            Count(_prefSubtitle, _result.Progress, UFloat.FormatValue.PERCENT, G.lang.leadersDefeatedF);
            BlockClicks();
            return true;
        }
        // The counters start together and run equally long, so the first one speaks for all.
        if (!_rewardCountersAnims[0].IsPlaying)
        {
            return false;
        }
        _rewardCountersAnims.ForEach(static anim => anim.Stop(AnimX.StopType.RESET_TO_END));
        BlockClicks();
        return true;
    }

    void AddReward(LibCurrency.Counter reward)
    {
        CurrencyCounter counter = CurrencyCounter.BuildTitled(_prefPageRewards, Next(), size: 92f);
        counter.prefCountFormatStr = "+{0}";
        counter.SetData(reward);
        // The final width from the start, so that nothing moves while it counts.
        Label amount = counter.prefTxtCount;
        amount.FitsWidth = false;
        // Allows 28 units per character: "+1 500" has six, which makes 168.
        amount.Rect.SetWidth(28f * $"+{reward.count.ToThousands(' ')}".Length);
        Count(amount, reward.count, UFloat.FormatValue.THOUSANDS, "+{0}");
    }

    void Count(Label label, float to, UFloat.FormatValue format, string text)
    {
        AnimXText anim = new(_kCountTime, label, 0f, to, UMath.Easing.OUT_QUAD, isFixedUpdate: false) { format = format, formattedText = text };
        _rewardCountersAnims.Add(anim);
        anim.Play();
        // Shows the zero at once instead of leaving the label's previous text until the next
        // frame.
        anim.ForceAnimateFrame(0f, callUpdates: false);
    }
}
