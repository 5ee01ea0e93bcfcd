using static Brimquaver.Framework.TimeX.TimeLayer;

namespace Brimquaver.Hud;

// The page after a loss: the spent life breaks, then the player tries again, buys lives or leaves.
public sealed partial class CanvasHuntingLevel
{
    const float _kBreakTime = 1f;
    const float _kChoiceDelay = 0.5f;

    /// <summary>Seconds in which clicks on the new buttons are ignored: "Try again" is near the jump button.</summary>
    const float _kInputDelay = 0.5f;

    Action? _delTryAgain;
    Action? _delQuit;

    public void ShowLost(Action onTryAgain, Action onQuit)
    {
        _delTryAgain = onTryAgain;
        _delQuit = onQuit;
        // Otherwise a fire could still defeat the last boss.
        TimeX.SetTimeScale(this, 0f, TimeX.gameplayLayers);
        ShowPage(_prefPageLost, G.lang.tryAgain);
        _prefActionBtn.GameObject.SetActive(false);
        _prefLostChoices.GameObject.SetActive(false);
        AnimateCanvasGroup(isShow: true);
        // The life was spent at the start, but a free refill may have given it back since.
        int spent = GetData().lives.v.Min(LibHunting.Data.kMaxLives - 1);
        ShowHearts(spent + 1);
        _prefHearts[spent].Break(_kBreakTime);
        this.Delay(_kBreakTime + _kChoiceDelay, ShowChoices, isFixed: false, NONE);
    }

    public void OnQuitBtnPressed()
    {
        SetRaycastActive(false);
        _delQuit?.Invoke();
    }

    public void OnLivesReplenished(bool isAd)
    {
        GetData().OnReplenishLivesPurchased(isAd);
        ShowLives();
        OnActionBtnPressed();
    }

    protected override void OnFrame()
    {
        if (!_prefGroupAdChoice.GameObject.IsActive)
        {
            return;
        }
        LibHunting.I.Update(isLocalOnly: false);
        if (GetData().lives > 0)
        {
            ShowLives();
        }
    }

    protected override void OnDestroyed()
    {
        TimeX.RemoveTimeScale(this);
        base.OnDestroyed();
    }

    void ShowChoices()
    {
        _prefActionBtn.GameObject.SetActive(true);
        _prefLostChoices.GameObject.SetActive(true);
        _prefLostChoices.SlideIn(new Vector2(0f, 30f));
        SetRaycastActive(false);
        this.Delay(_kInputDelay, () => SetRaycastActive(true), isFixed: false, NONE);
        _prefCoins.SetCurrency(LibCurrency.Type.SOUL_COINS, isIndependant: false);
        _prefGroupAdChoice.Prepare(
            LibHunting.Data.kReplenishPrice,
            () => OnLivesReplenished(isAd: false),
            () => OnLivesReplenished(isAd: true),
            AdsManager.kHuntLevel,
            LibHunting.I.GetAdsLeft(),
            LibCurrency.Type.SOUL_COINS);
        ShowLives();
    }

    void ShowLives()
    {
        bool hasLives = GetData().lives > 0;
        ShowHearts(GetData().lives.v);
        _prefLostTitle.Text = hasLives ? G.lang.soulsPrevailed : G.lang.replenishAllLives;
        _prefRefill.SetActive(!hasLives);
        UpdateActionButton();
        UserInterface.Current.Focus.Set(_prefActionBtn);
    }

    void ShowHearts(int lives) => _prefHearts.ForIntEach((i, heart) => heart.SetFull(i < lives));

    void TryAgain()
    {
        LibHunting.I.SetupLevelMeta(G.levelContext.huntingType);
        GetData().RemoveLife();
        // The page stays until the loading screen covers it, or the lost fight would show once more.
        SetRaycastActive(false);
        _delTryAgain?.Invoke();
    }
}
