namespace Brimquaver.Menu;

/// <summary>The oracle's daily gifts: the strip of the month's 25 days, and the ceremony that unwraps today's gift.</summary>
public sealed partial class CanvasOracleGifts : CanvasMenuPage
{
    public static CanvasOracleGifts? I => GetOrBuild<CanvasOracleGifts>(static (gifts, page) => gifts.Build(page));

    public override void SetVisible(bool isVisible, bool animate)
    {
        base.SetVisible(isVisible, animate);
        ShowFocusedMode(false);
        if (isVisible)
        {
            _prefStrip.CenterTodayGift();
        }
    }

    /// <summary>Keeps the player on the page until the gift that is due has been claimed.</summary>
    public void HideBackButton() => _prefBackButton.SetActive(false);

    protected override void OnCreated()
    {
        base.OnCreated();
        LibOracle.I.onGiftsCleared += RefreshVisible;
    }

    protected override void OnFrame()
    {
        // The gift can stop being due without a claim when the clock is set back.
        if (!LibOracle.I.IsDailyGiftAvailable())
        {
            _prefBackButton.SetActive(true);
        }
    }

    protected override void OnDestroyed()
    {
        LibOracle.I.onGiftsCleared -= RefreshVisible;
        LibOracle.I.IsOpeningGift = false;
        base.OnDestroyed();
    }

    void RefreshVisible()
    {
        if (IsOpen)
        {
            ShowStrip();
        }
    }

    void ShowStrip()
    {
        ShowFocusedMode(false);
        _prefStrip.CenterTodayGift();
    }

    void ShowFocusedMode(bool isOn)
    {
        _prefFullView.SetActive(!isOn);
        _prefFocusedView.SetActive(isOn);
        LibOracle.I.IsOpeningGift = isOn;
    }

    void OnGiftClicked(int index)
    {
        if (index != LibOracle.I.GetClaimedGiftCount())
        {
            // Without a back button today's card is the only way on, and it may have been scrolled out of sight.
            if (!_prefBackButton.IsActiveSelf)
            {
                _prefStrip.CenterTodayGift();
            }
            return;
        }
        if (LibOracle.I.IsDailyGiftAvailable())
        {
            BeginCeremony(index);
        }
        else
        {
            CanvasWarning.I.Show(G.lang.pleaseWait, playNegativeSFX: true);
        }
    }
}
