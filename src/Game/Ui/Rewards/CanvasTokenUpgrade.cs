/*
 * Walks through a queue of gained stars, one reveal at a time. SetVisible(true) starts
 * ShowNextData, which shows the token without its new star and offers the button after a delay.
 * OnUpgradeClicked leads through timed steps to ShowEarnedStar, which removes the entry and lets a
 * background click call ShowNextData again. When the queue is empty, the screen closes and runs
 * onExit. Callers must queue the stars and set onExit before making the screen visible.
 */
namespace Brimquaver.Ui;

/// <summary>The screen that celebrates each new star of a hero or an ability.</summary>
public sealed partial class CanvasTokenUpgrade : CanvasSingleton
{
    const float _kTimeUntilButton = 1.25f;
    const float _kTimeUntilExplosion = 1.5f;
    const float _kLoopFadeTime = 2f;

    /// <summary>Called once, after the last star.</summary>
    [Fresh]
    public Action? onExit;

    /// <summary>
    /// The first entry is the star on screen. It stays here until ShowEarnedStar removes it, since
    /// AnimateExplosion still reads it.
    /// </summary>
    readonly List<(LibToken.Data Token, int Star)> _upgrades = [];

    /// <summary>Pulses the star that is being charged.</summary>
    readonly AnimXScale _animHighlight = new() { loopType = AnimX.LoopType.PING_PONG };

    SFXPlayer? _sfxLoop;
    /// <summary>
    /// True from the moment a star is presented until it is revealed, so that a background click
    /// can't skip it.
    /// </summary>
    bool _isClickIgnored;

    public static CanvasTokenUpgrade I => GetInstance<CanvasTokenUpgrade>() ?? Template.Find(AddressLib.Global.canvasTokenUpgrade)!.Make().Get<CanvasTokenUpgrade>()!;

    /// <param name="token">The token, whose star count must already include the new stars.</param>
    public void AddData(LibToken.Data token, int gainedStars)
    {
        // A token now at 5 stars that gained 2 queues stars 4 and 5.
        gainedStars.ForEach(index => _upgrades.Add((token, token.stars - gainedStars + 1 + index)));
    }

    /// <param name="menuPage">A page to hide while the screen is open.</param>
    public void Animate(LibToken.Data token, int starsGained, Action? delOnExit, CanvasMenuPage? menuPage)
    {
        AddData(token, starsGained);
        onExit = menuPage == null ? delOnExit : CanvasReward.Cover(menuPage, delOnExit);
        // With no stars queued, this closes the screen again at once and runs onExit.
        SetVisible(true, animate: false);
    }

    public override void SetVisible(bool isVisible, bool animate)
    {
        base.SetVisible(isVisible, animate);
        if (isVisible)
        {
            ShowNextData();
        }
    }

    public void OnUpgradeClicked()
    {
        if (!_prefUpgradeBtn.GameObject.IsActiveSelf)
        {
            return;
        }
        _prefUpgradeBtn.GameObject.SetActive(false);
        _prefWaves.Release();
        _animHighlight.Stop(AnimX.StopType.RESET_TO_START);
        FadeLoop();
        this.Delay(_kTimeUntilExplosion, AnimateExplosion, isFixed: false, TimeX.TimeLayer.NONE);
    }

    public void OnBgClicked()
    {
        if (!_isClickIgnored)
        {
            ShowNextData();
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _animHighlight.AddStep(0.5f, 1f, 1.4f, UMath.Easing.IN_OUT_SINE);
        base.SetVisible(false, animate: false);
    }

    /// <summary>Shows the next queued star, or closes the screen if there is none.</summary>
    void ShowNextData()
    {
        if (_upgrades.Count == 0)
        {
            // The callback is taken and cleared first, because it may open this screen again with
            // a new onExit.
            Action? exit = onExit;
            onExit = null;
            SetVisible(false, animate: false);
            exit?.Invoke();
            return;
        }
        (LibToken.Data token, int star) = _upgrades[0];
        _isClickIgnored = true;
        _sfxLoop = SFX.PlayLoop("upgrade_loop");
        _prefTokenFrame.SetData(token);
        // Star numbers count from 1 and the row's indexes from 0, so the new star is at index star
        // - 1. The row starts with just the stars before it.
        _prefStars.Show(star - 1, token.meta.TotalStars);
        _prefWaves.Play();
        _animHighlight.targets.Clear();
        _animHighlight.targets.Add(_prefStars[star - 1]);
        _animHighlight.Play(startFrom: 0f);
        _prefTokenUpgradeObjects.ForEach(static part => part.SetActive(false));
        _prefUpgradeBtn.GameObject.SetActive(false);
        this.Delay(_kTimeUntilButton, ShowButton, isFixed: false, TimeX.TimeLayer.NONE);
    }

    void ShowButton()
    {
        _prefUpgradeBtn.GameObject.SetActive(true);
        UserInterface.Current.Focus.Set(_prefUpgradeBtn);
    }

    void FadeLoop()
    {
        if (_sfxLoop is not { } loop)
        {
            return;
        }
        // The fade holds its own reference to the loop, because the next star may replace _sfxLoop
        // before the fade is over.
        float volume = loop.maxVolume;
        AnimX fade = new() { length = _kLoopFadeTime, onCompleted = loop.Stop };
        fade.onUpdate = () => loop.maxVolume = volume * (1f - fade.Progress);
        fade.Play();
    }

    /// <summary>Highlights the stars in turn, ending with a burst on the new one.</summary>
    void AnimateExplosion()
    {
        int star = _upgrades[0].Star;
        // Higher stars have more steps, so each step is shorter: 0.62 seconds for star 1, 0.5 for
        // star 5.
        float pause = 0.65f - 0.03f * star;
        for (int i = 0; i < star; i++)
        {
            // The delayed callbacks would share the loop variable and see its final value, so each
            // gets a copy.
            int index = i;
            this.Delay(pause * i, () => CreateStarHighlight(index, isLast: index == star - 1), isFixed: false, TimeX.TimeLayer.NONE);
        }
    }

    void CreateStarHighlight(int index, bool isLast)
    {
        _prefStars[index].Pop(from: 1.8f, time: 0.35f);
        if (!isLast)
        {
            SFX.Play("star_highlight");
            return;
        }
        SFX.Play("upgrade_burst");
        _prefExplosion.Play(_prefStars.Stars[index].Rect, ShowEarnedStar);
    }

    void ShowEarnedStar()
    {
        (LibToken.Data token, int star) = _upgrades.PopFirst();
        _prefStars.Show(star, token.meta.TotalStars);
        _prefStars[star - 1].Pop(from: 1.8f, time: 0.7f);
        _prefTextDesc.Text = StarDescription.Write(token, star);
        _prefTokenUpgradeObjects.ForEach(static part => part.SetActive(true));
        _isClickIgnored = false;
        UserInterface.Current.Focus.Set(_prefClickArea);
    }

    [Template(AddressLib.Global.canvasTokenUpgrade)]
    static void Build(GameObject root) => Canvas.AddTo(root, _kOrder, Fill);
}
