/*
 * Plays the end of a run as a chain of steps, where each click asks for the next one. Animate
 * stores the result and makes the first click itself. OnClicked then tries the announcements, the
 * missed chests and the rewards in that order, and the first method that returns true has used the
 * click. When all return false, the menu is loaded. The progress fields are not set back here, so
 * one instance plays one run.
 */
using static Brimquaver.Framework.TimeX.TimeLayer;
using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>The end of a run, click by click: the news, the chests that were missed, and what it has brought.</summary>
public sealed class CanvasPortalTransition_Completed : Component
{
    const float TimeUntilClicks = 0.25f;
    const float ChestPause = 0.15f;
    const float CountTime = 1f;
    const float HunterScale = 184f;
    const float ChestSize = 96f;

    /// <summary>
    /// Also tells whether the rewards have been shown: it is empty until then.
    /// </summary>
    readonly List<AnimX> _rewardCountersAnims = [];

    Label _prefAnnouncementTitle = null!;
    Label _prefSubtitle = null!;
    HunterFigure _prefHunter = null!;
    Rect _prefPageMissedChests = null!;
    Rect _prefPageRewards = null!;

    /// <summary>
    /// Null before Animate and after the last step, and clicks do nothing in both cases.
    /// </summary>
    RunResult? _result;
    /// <summary>
    /// The number of announcements already shown, which is also the index of the next.
    /// </summary>
    int _announced;
    bool _isClicksBlocked;
    bool _areChestsShown;

    public static CanvasPortalTransition_Completed Build(Rect page)
    {
        Rect whole = page.Place(Fill(), "Completed");
        return whole.GameObject.Add<CanvasPortalTransition_Completed>(made =>
        {
            Burst.AddRays(whole);
            made._prefHunter = HunterFigure.Build(whole, Top(706f), HunterScale);
            made._prefAnnouncementTitle = whole.Title("", 100f, Top(56f, 1640f, 150f));
            made._prefSubtitle = whole.Text("", 36f, Top(204f, 1200f, 50f)).In(Kit.Cream);
            made._prefPageMissedChests = whole.Wrap(12f, Bottom(150f, 1300f, 200f));
            made._prefPageRewards = whole.Panel(Bottom(156f, 0f, 182f)).InRow(64f, new Edges(64f, 0f), Align.Middle);
            // Only the rewards start hidden. The chests' area stays on, because AddChest takes a
            // hidden one as a sign that the player has moved on.
            made._prefPageRewards.GameObject.SetActive(false);
            TapHint.Build(whole, bottom: 56f);
        });
    }

    public void Animate(bool isSuccess)
    {
        // The index counts from zero, so index 0 reads as chapter 1.
        string chapter = $"{G.lang.chapter} {Adventure.I.CycleIndex + 1}";
        _prefSubtitle.Text = $"{chapter}  ·  {World.GetTitle(G.levelMeta!.Visual)}";
        _prefHunter.Show(LibHero.I.GetData(LevelSquad.I.heroData.id)!);
        _result = new RunResult(isSuccess);
        GameObject.SetActive(true);
        OnClicked();
    }

    public void OnClicked()
    {
        if (_isClicksBlocked || _result == null)
        {
            return;
        }
        // The chain stops at the first step that returns true, so one click never starts two
        // steps.
        if (!ShowNextAnnouncement() && !ShowMissedChests() && !ShowRewards())
        {
            // Cleared first, so that further clicks cannot load the menu again.
            _result = null;
            LevelController.I?.LoadMenu();
        }
    }

    /// <summary>
    /// Called by each step that uses a click, so that a double click does not skip the next step.
    /// </summary>
    void BlockClicks()
    {
        _isClicksBlocked = true;
        this.Delay(TimeUntilClicks, () => _isClicksBlocked = false, isFixed: false, NONE);
    }

    void SetTitle(string title, bool isPopping)
    {
        _prefAnnouncementTitle.Text = title;
        if (isPopping)
        {
            new AnimXScale(0.25f, _prefAnnouncementTitle.Transform, 1.5f, 1f, UMath.Easing.OUT_QUAD, isFixedUpdate: false).Play();
        }
    }

    bool ShowNextAnnouncement()
    {
        // With no announcements this is true at once, and the same click goes on to the chests.
        if (_announced == _result!.Announcements.Count)
        {
            return false;
        }
        string news = _result.Announcements[_announced];
        _announced++;
        SetTitle(news, isPopping: true);
        if (_result.IsGood(news))
        {
            SFX.Play("level_won");
        }
        BlockClicks();
        return true;
    }

    bool ShowMissedChests()
    {
        if (_areChestsShown || _result!.MissedChests <= 0)
        {
            // Reached when there are no chests to show, or on the click after them. Hiding the
            // area also stops the chests that are still waiting for their delay.
            _prefPageMissedChests.GameObject.SetActive(false);
            return false;
        }
        _areChestsShown = true;
        SetTitle(G.lang.missedChestsF.Format(0), isPopping: true);
        for (int i = 0; i < _result.MissedChests; i++)
        {
            // Each delayed call needs its own copy, since a captured loop variable would hold its
            // final value by then. Three chests appear after 0, 0.15 and 0.3 seconds with the
            // counts 1, 2 and 3.
            int count = i + 1;
            this.Delay(ChestPause * i, () => AddChest(count), isFixed: false, NONE);
        }
        // The block lasts 0.25 seconds, so from the third chest on the player can leave before all
        // have appeared.
        BlockClicks();
        return true;
    }

    /// <summary>Unless the player has gone on already.</summary>
    void AddChest(int count)
    {
        if (!_prefPageMissedChests.GameObject.IsActive)
        {
            return;
        }
        Image chest = _prefPageMissedChests.Icon("icons/signs.svg#ChestRegular", ChestSize, Next());
        new AnimXScale(0.35f, chest.Transform, 4f, 1f, UMath.Easing.OUT_QUAD, isFixedUpdate: false).Play();
        SFX.Play("missed_chest");
        SetTitle(G.lang.missedChestsF.Format(count), isPopping: false);
    }

    /// <summary>A click while the numbers still run brings them to their end.</summary>
    bool ShowRewards()
    {
        if (_rewardCountersAnims.Count == 0)
        {
            _prefPageRewards.GameObject.SetActive(true);
            SetTitle(G.lang.chapterReward, isPopping: true);
            _result!.Rewards.currencies.ForEach(AddReward);
            // The subtitle changes from the chapter to the counted progress. This also adds an
            // animation when there are no currencies, so the list is never empty on later clicks.
            Count(_prefSubtitle, _result.Progress, UFloat.FormatValue.PERCENT, G.lang.leadersDefeatedF);
            BlockClicks();
            return true;
        }
        // All counters start together and run equally long, so the first speaks for the rest. Once
        // it has ended, false lets OnClicked leave for the menu.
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
        CurrencyCounter counter = CurrencyCounter.Build(_prefPageRewards, Next(), 92f);
        counter.SetData(reward);
        Count(counter.prefTxtCount, reward.count, UFloat.FormatValue.THOUSANDS, "+{0}");
    }

    /// <summary>
    /// Runs the label from zero to the target in one second and records the animation, so that a
    /// click can finish it.
    /// </summary>
    void Count(Label label, float to, UFloat.FormatValue format, string text)
    {
        AnimXText anim = new(CountTime, label, 0f, to, UMath.Easing.OUT_QUAD, isFixedUpdate: false) { format = format, formattedText = text };
        _rewardCountersAnims.Add(anim);
        anim.Play();
        // Writes the starting value at once, so the label does not keep its old text until the
        // first animated frame.
        anim.ForceAnimateFrame(0f, callUpdates: false);
    }
}
