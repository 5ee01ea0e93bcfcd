/*
 * Freezes the gameplay and offers up to three replacement heroes during a ten-second countdown.
 * AnimateRevival picks the heroes, starts the cards and runs the timer; a click leads to
 * AcquireToken and the end of the timer to TimeIsUp. Both end in Close, which lifts the freeze,
 * and then call the matching callback. The timer also serves as the "still open" state, so code
 * that stops or restarts it affects whether clicks count.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

/// <summary>The revival screen: after the hero dies, the player has a few seconds to pick a replacement.</summary>
public sealed class CanvasAscension : CanvasSingleton
{
    const int _kOrder = 30;
    const float _kLength = 10f;
    /// <summary>
    /// The cards start at 0, 0.2 and 0.4 seconds and pop for 0.3, so the last is ready at 0.7. That
    /// is the input delay below, which must follow if the pause, the pop time or the number of
    /// cards changes.
    /// </summary>
    const float _kButtonPause = 0.2f;
    const int _kButtonsCount = 3;

    /// <summary>Seconds until all cards have appeared. Clicks before that were meant for the fight.</summary>
    const float _kInputDelay = 0.7f;
    /// <summary>
    /// Measured between card centers; with cards 380 wide, this leaves a gap of 48.
    /// </summary>
    const float _kDistance = 428f;

    static readonly Color _kNight = Color.Parse("#1c0a16");

    readonly AnimX _animTimer = new() { length = _kLength };
    readonly AnimXScale _animTitleGrow = new();
    readonly AnimXColor _animTitleFade = new() { length = 0.5f, to = UColor.clearWhite, easing = UMath.Easing.OUT_CUBIC };

    List<AscensionBtn> _prefBtns = [];
    Label _prefMainTitle = null!;
    ProgressBar _prefTimeBar = null!;
    Label _prefTimeText = null!;
    CurrencyButton _prefCurrencyButton = null!;

    Action<LibHero.Data>? _onFinalAction;
    Action? _onTimeIsUp;
    /// <summary>
    /// The last countdown progress seen while the window had focus, from 0 to 1.
    /// </summary>
    float _progressAtFocusLoss;

    public static CanvasAscension I => GetInstance<CanvasAscension>() ?? Canvas.Build("Ascension", _kOrder, Fill).Get<CanvasAscension>()!;

    /// <param name="onSelected">Called with the chosen hero after the price has been paid.</param>
    /// <param name="onTimeIsUp">Called if the countdown ends without a choice.</param>
    public void AnimateRevival(Action<LibHero.Data> onSelected, Action onTimeIsUp)
    {
        _onFinalAction = onSelected;
        _onTimeIsUp = onTimeIsUp;
        int price = Adventure.I.GetRevivalPrice();
        // A free revival needs no coin balance on screen.
        _prefCurrencyButton.GameObject.SetActive(price > 0);
        _prefCurrencyButton.SetCurrency(LibCurrency.Type.SOUL_COINS, isIndependant: false);
        List<string> candidates = FindCandidates(_prefBtns.Count);
        foreach ((int index, AscensionBtn button) in _prefBtns.Index())
        {
            // With fewer candidates than cards, the remaining cards stay inactive, and Close skips
            // them.
            button.GameObject.SetActive(false);
            if (candidates.Count > 0)
            {
                string id = candidates.GetRandom()!;
                // Removing the drawn hero keeps two cards from offering the same one.
                candidates.Remove(id);
                button.Animate(LibHero.I.GetData(id)!.DuplicateData(), _kButtonPause * index, price);
            }
        }
        // The freeze is registered under this screen, so the same object must remove it, in Close
        // or in OnDestroyed.
        TimeX.SetTimeScale(this, 0f, TimeX.gameplayLayers);
        MusicPlayer.I?.pitch.Clear(shouldUpdate: true);
        AnimateCanvasGroup(isShow: true);
        SetRaycastActive(false);
        // The timer is checked when the delay ends, so a screen that has closed by then does not
        // become clickable again.
        this.Delay(_kInputDelay, () => SetRaycastActive(_animTimer.IsPlaying), isFixed: false, TimeX.TimeLayer.NONE);
        // The closing animation of an earlier use may still be changing the title, so it is
        // stopped before tint and scale are set anew.
        _animTitleGrow.Stop(AnimX.StopType.STOP);
        _animTitleFade.Stop(AnimX.StopType.STOP);
        _prefMainTitle.Tint = Color.White;
        _prefMainTitle.Transform.Pop(from: 0f, time: 0.35f);
        // Otherwise a focus loss right at the start could jump to the progress of an earlier
        // countdown.
        _progressAtFocusLoss = 0f;
        _animTimer.Play(startFrom: 0f);
        UserInterface.Current.Focus.Set(null);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        SetVisible(false, animate: false);
        // Takes its length from the fade so that both end together. The title must already be
        // assigned by Fill at this point.
        _animTitleGrow.Init(_animTitleFade.length, _prefMainTitle.Transform, Vector2.One, new Vector2(4f), UMath.Easing.OUT_CUBIC);
        _animTitleFade.targetsText.Add(_prefMainTitle);
        _animTimer.onUpdate = ShowTime;
        _animTimer.onCompleted = TimeIsUp;
    }

    /// <summary>The countdown waits while the window has no focus.</summary>
    protected override void OnFrame()
    {
        if (GameHost.I.Controls.IsAway && _animTimer.IsPlaying)
        {
            // Restarts the timer from the saved point on each frame without focus. Lost at
            // progress 0.4, it is held there with 6 seconds left.
            _animTimer.Play(_progressAtFocusLoss);
        }
        else
        {
            _progressAtFocusLoss = _animTimer.Progress;
        }
    }

    protected override void OnDestroyed()
    {
        // Lifts the freeze even if the screen is destroyed during the countdown.
        TimeX.RemoveTimeScale(this);
        base.OnDestroyed();
    }

    /// <summary>Returns the IDs of the heroes to offer. Heroes already used in this run are included only if needed to fill the cards.</summary>
    static List<string> FindCandidates(int places)
    {
        // Copied into a new list, because entries are removed below.
        List<string> candidates = [.. LibCollection.I.GetSortedIds(LibToken.LibType.HERO)];
        // The main hunter is left out even if that leaves a card empty.
        candidates.Remove(LibGeneral.I.squadSelection.hunterMain.v!);
        // The count is checked again before each used hero. With 5 candidates, 3 places and 4 used
        // heroes among them, the first two are removed and the other two stay on offer.
        foreach (string used in LevelSquad.I.extraHeroesUsed.TakeWhile(_ => candidates.Count > places))
        {
            candidates.Remove(used);
        }
        return candidates;
    }

    static void Fill(Rect page)
    {
        page.Cover();
        PageBackdrop.Dusk(page, _kNight, top: 0.9f, middle: 0.7f, foot: 0.95f);
        PageLight.Build(page, Middle().Moved(0f, -70f), Color.Parse("#ff6a5a").Faded(0.2f), 800f);
        page.GameObject.Add<CanvasAscension>(made =>
        {
            Rect stage = page.Stage();
            made._prefMainTitle = stage.Title(G.lang.tryDifferentHunter, 84f, Top(68f, 880f, 110f));
            made._prefTimeBar = stage.Bar("life", 1f, Top(196f, 800f, 46f));
            made._prefTimeText = made._prefTimeBar.Get<Rect>()!.Title("", 60f, Right(-170f, 150f, 76f));
            made._prefTimeText.Align = Align.Start;
            made._prefTimeBar.Get<Rect>()!.Icon("icons/signs.svg#Clock", 68f, Left(-88f));
            stage.AddChoiceKeys(Bottom(44f));
            made._prefCurrencyButton = CurrencyButton.Build(page, TopRight(72f, 48f));
            Rect cards = page.Place(Middle(10f, 10f).Moved(0f, 84f), "Hunters");
            for (int i = 0; i < _kButtonsCount; i++)
            {
                // Centers the row: three cards get the offsets -428, 0 and 428.
                float place = (i - (_kButtonsCount - 1) / 2f) * _kDistance;
                made._prefBtns.Add(AscensionBtn.Build(cards, Middle().Moved(place, 0f), made.AcquireToken));
            }
        });
    }

    void ShowTime()
    {
        float left = 1f - _animTimer.Progress;
        _prefTimeBar.Jump(left);
        // Turns the remaining share into seconds: 0.25 of the countdown is 2.5.
        _prefTimeText.Text = (left * _kLength).ToString(2);
    }

    void TimeIsUp()
    {
        // Closing comes first, so the freeze is already lifted when the callback runs.
        Close(selected: null);
        _onTimeIsUp?.Invoke();
    }

    void AcquireToken(AscensionBtn selected)
    {
        int price = Adventure.I.GetRevivalPrice();
        // Close stops the timer, so a second click after a choice or after the end cannot pay
        // again.
        if (!_animTimer.IsPlaying)
        {
            return;
        }
        // A refusal leaves the countdown running, and the player can still pick again.
        if (LibCurrency.I.SoulCoins < price)
        {
            selected.AnimateRefusal();
            CanvasWarning.I.Show(G.lang.notEnoughResources, playNegativeSFX: true);
            return;
        }
        // Payment and revival come before the callback, so the receiver finds both already done.
        LibCurrency.I.SoulCoins -= price;
        Adventure.I.ReviveHero(selected.Data.meta.id);
        Close(selected);
        _onFinalAction?.Invoke(selected.Data);
    }

    /// <summary>Closes the screen. The selected card disappears slightly after the others.</summary>
    void Close(AscensionBtn? selected)
    {
        _animTimer.Stop(AnimX.StopType.STOP);
        TimeX.RemoveTimeScale(this);
        SetRaycastActive(false);
        foreach (AscensionBtn button in _prefBtns.Where(static button => button.GameObject.IsActive))
        {
            // With no selection, the button never equals null, so all the cards shrink without
            // delay.
            this.Delay(button == selected ? 0.3f : 0f, button.AnimateClose, isFixed: false, TimeX.TimeLayer.NONE);
        }
        _animTitleGrow.Play(startFrom: 0f);
        _animTitleFade.Play(startFrom: 0f);
        AnimateCanvasGroup(isShow: false);
    }
}
