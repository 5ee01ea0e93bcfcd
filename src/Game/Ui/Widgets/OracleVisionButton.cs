namespace Brimquaver.Ui;

/// <summary>The progress of one of the oracle's visions. In the menu, a click claims a fulfilled vision.</summary>
public sealed partial class OracleVisionButton : Component
{
    /// <summary>Seconds between the highlights of two visions that are shown together.</summary>
    const float _kHighlightPause = 0.25f;

    GameController.DelayedTask? _taskHighlight;
    Action? _onClaimed;
    CanvasMenuPage? _page;

    /// <summary>Null until the cloud has sent the visions.</summary>
    LibOracle.VisionData? Vision => LibOracle.I.GetVision(_prefVisionType);

    /// <param name="page">Hidden while the rewards are shown.</param>
    /// <param name="onClaimed">Called when the reward screen closes.</param>
    public void Init(CanvasMenuPage page, Action onClaimed)
    {
        _page = page;
        _onClaimed = onClaimed;
    }

    public void Show(bool isAnimated)
    {
        if (Vision is not { } vision)
        {
            return;
        }
        bool hasClaims = !vision.HasNoClaimsLeft();
        bool isReady = vision.IsReadyToClaim();
        bool isInMenu = MenuController.I != null;
        int required = vision.GetRequiredCount();
        // A new day lowers the goal, also below what was already reached.
        int count = vision.count.v.Min(required);
        float progress = (float)count / required;
        Kit kit = UserInterface.Current.Kit;
        _prefButton.FocusPriority = isReady && isInMenu ? 1 : 0;
        _prefButton.Look = isReady ? kit.OptionOn : kit.Row;
        _prefButton.Face!.Picture = _prefButton.Look.Usual;
        _prefButton.Face.Material = _prefIcon.Material = _prefMedal.Material = hasClaims ? null : Material.Grey();
        _prefProgress.GameObject.SetActive(hasClaims);
        _prefProgress.Fill.Picture = kit.Find(isReady ? "bar.svg#gold" : "bar.svg#mint");
        _prefProgress.Jump(isAnimated ? 0f : progress);
        _prefProgress.Value = progress;
        _prefTxtProgress.Text = $"{count}/{required}";
        _prefTimeLeft.SetActive(!hasClaims);
        _prefRewards.SetActive(hasClaims && !isReady);
        _prefClaim.SetActive(isReady && isInMenu);
        _prefComplete.SetActive(isReady && !isInMenu);
        _taskHighlight?.Cancel();
        _prefHighlight.SetActive(false);
        if (hasClaims)
        {
            _taskHighlight = this.Delay((int)_prefVisionType * _kHighlightPause, ShowHighlight, isFixed: false, TimeX.TimeLayer.NONE);
        }
    }

    public void OnBtnClicked()
    {
        if (Vision?.HasNoClaimsLeft() == true)
        {
            CanvasWarning.I.Show(G.lang.pleaseWait, playNegativeSFX: true);
        }
        else if (MenuController.I != null && Vision?.TryClaimReward() is { } rewards)
        {
            CanvasReward.I.onExit = () =>
            {
                Show(isAnimated: true);
                _onClaimed?.Invoke();
            };
            CanvasReward.I.ConsumeAndShow(rewards, G.lang.visionIsRealized, _page);
        }
        else
        {
            OverlayDialog.I.ShowInfo(G.lang.visions, G.lang.visionGenDesc);
        }
    }

    void ShowHighlight()
    {
        _prefHighlight.SetActive(true);
        _prefMedal.Transform.Pop(from: 1.15f, time: 0.25f);
    }
}
