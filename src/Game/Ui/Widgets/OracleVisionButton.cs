using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

/// <summary>How far one of the oracle's visions has come. In the menu a press takes what it is worth.</summary>
public sealed class OracleVisionButton : Component
{
    public static readonly Vector2 kSize = new(864f, 150f);

    /// <summary>Between the lights of two visions that are shown together.</summary>
    const float HighlightPause = 0.25f;

    LibOracle.VisionType _prefVisionType;
    Image _prefBg = null!;
    ProgressBar _prefProgress = null!;
    Label _prefTxtProgress = null!;
    Label _prefTxtState = null!;
    Image _prefHighlight = null!;

    Action? _onClaimed;
    CanvasMenuPage? _page;

    LibOracle.VisionData Vision => LibOracle.I.GetVision(_prefVisionType)!;

    public static OracleVisionButton Build(Rect parent, Spot spot, LibOracle.VisionType type)
    {
        (string icon, string title) = type switch
        {
            LibOracle.VisionType.MINIONS => ("Skull", G.lang.defeatMinions),
            LibOracle.VisionType.LEADERS => ("Leader", G.lang.defeatLeaders),
            LibOracle.VisionType.CHAMPIONS => ("Champion", G.lang.defeatChampions),
            _ => ("Guardian", G.lang.defeatGuardians),
        };
        Button line = parent.Line(spot with { Size = kSize });
        Rect room = line.Content.Place(Fill());
        room.IsFree = true;
        Rect medal = room.Icon("control.svg#medal_plain", 118f, Left(24f)).Rect;
        Image highlight = room.Icon("control.svg#medal_light", 150f, Left(8f));
        medal.Icon($"icons/signs.svg#{icon}", 72f, Middle());
        room.Bold(title, 36f, TopLeft(170f, 24f, 440f, 50f));
        ProgressBar bar = room.Bar("mint", 0f, TopLeft(168f, 86f, 304f, 36f));
        Label count = room.Bold("", 30f, TopLeft(488f, 84f, 130f, 40f)).In(Kit.Mint);
        Label state = room.Bold("", 34f, Right(30f, 210f, 90f));
        state.Align = Align.Middle;
        return line.GameObject.Add<OracleVisionButton>(button =>
        {
            button._prefVisionType = type;
            button._prefBg = line.Face!;
            button._prefProgress = bar;
            button._prefTxtProgress = count;
            button._prefTxtState = state;
            button._prefHighlight = highlight;
            line.Does(button.OnBtnClicked);
        });
    }

    /// <param name="page">Is hidden while rewards are shown.</param>
    /// <param name="onClaimed">Called when they have been seen.</param>
    public void Init(CanvasMenuPage page, Action onClaimed)
    {
        _page = page;
        _onClaimed = onClaimed;
    }

    public void Show(bool isAnimated)
    {
        LibOracle.VisionData vision = Vision;
        bool isOpen = !vision.HasNoClaimsLeft();
        float progress = (float)vision.count / vision.GetRequiredCount();
        _prefBg.Material = isOpen ? null : Material.Grey();
        _prefProgress.GameObject.SetActive(isOpen);
        _prefTxtProgress.GameObject.SetActive(isOpen);
        _prefProgress.Jump(isAnimated ? 0f : progress);
        _prefProgress.Value = progress;
        _prefTxtProgress.Text = $"{vision.count.v} / {vision.GetRequiredCount()}";
        _prefTxtState.Color = Kit.Amber;
        _prefTxtState.Text = !vision.IsReadyToClaim() ? "" : MenuController.I == null ? G.lang.complete : G.lang.claim;
        _prefHighlight.Enabled = false;
        if (vision.IsReadyToClaim())
        {
            this.Delay((int)_prefVisionType * HighlightPause, () => _prefHighlight.Enabled = true, isFixed: false, TimeX.TimeLayer.NONE);
        }
    }

    public void OnBtnClicked()
    {
        if (Vision.HasNoClaimsLeft())
        {
            CanvasWarning.I.Show(G.lang.pleaseWait, playNegativeSFX: true);
        }
        else if (MenuController.I != null && Vision.TryClaimReward() is { } rewards)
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

    /// <summary>Until the next day, which forgives a claim.</summary>
    protected override void OnFrame()
    {
        if (Vision.HasNoClaimsLeft())
        {
            _prefTxtState.Color = Kit.Faint;
            _prefTxtState.Text = UTime.SecondsToLongTimer(LibGeneral.I.GetSecondsBeforeNextDay());
        }
    }
}
