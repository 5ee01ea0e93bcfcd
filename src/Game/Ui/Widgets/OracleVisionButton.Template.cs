/*
 * Builds the row that shows one vision and keeps its changing parts in fields for Show to fill and
 * toggle. Build makes the clickable line, then AddTask lays out the medal, title, bar and
 * countdown, and AddReward stacks the right-hand states. Build sets no state, so parts that
 * exclude each other are all active until Show runs.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Ui;

// Layout: a medal, the task above its bar, and the reward or the claim on the right.
public sealed partial class OracleVisionButton
{
    public const float kHeight = 164f;

    const float _kTextLeft = 170f;
    const float _kTextRight = 250f;
    const float _kCountWidth = 136f;

    LibOracle.VisionType _prefVisionType;
    Button _prefButton = null!;
    Image _prefMedal = null!;
    Image _prefIcon = null!;
    GameObject _prefHighlight = null!;
    ProgressBar _prefProgress = null!;
    Label _prefTxtProgress = null!;
    GameObject _prefTimeLeft = null!;
    GameObject _prefRewards = null!;
    GameObject _prefClaim = null!;
    GameObject _prefComplete = null!;

    /// <param name="spot">At least 800 wide and <see cref="kHeight"/> high.</param>
    public static OracleVisionButton Build(Rect parent, Spot spot, LibOracle.VisionType type)
    {
        Button line = parent.Line(spot);
        line.Face!.CornerScale = 1.2f;
        Rect row = line.Content.Place(Fill());
        row.IsFree = true;
        return line.GameObject.Add<OracleVisionButton>(button =>
        {
            // Must come before AddTask, which picks the icon and title by this type.
            button._prefVisionType = type;
            button._prefButton = line.Does(button.OnBtnClicked);
            button.AddTask(row);
            button.AddReward(row.Place(Right(28f, 216f, 120f), "Reward"));
        });
    }

    void AddTask(Rect row)
    {
        (string icon, string title) = _prefVisionType switch
        {
            LibOracle.VisionType.MINIONS => ("Skull", G.lang.defeatMinions),
            LibOracle.VisionType.LEADERS => ("Leader", G.lang.defeatLeaders),
            LibOracle.VisionType.CHAMPIONS => ("Champion", G.lang.defeatChampions),
            _ => ("Guardian", G.lang.defeatGuardians),
        };
        _prefMedal = row.Icon("control.svg#medal_plain", 124f, Middle());
        // Anchors the medal to the row's left edge. Centred at 88 and 124 wide, it spans 26 to
        // 150, which leaves 20 before the text at 170.
        _prefMedal.Rect.AnchorMin = _prefMedal.Rect.AnchorMax = new Vector2(0f, 0.5f);
        _prefMedal.Rect.AnchoredPosition = new Vector2(88f, 0f);
        // Added before the icon so that the glow and the lit medal stay behind it.
        Rect highlight = _prefMedal.Rect.Place(Fill(), "Highlight");
        PageLight.Build(highlight, Middle(), PageLight.kGolden.Faded(0.45f), 110f);
        highlight.Picture("control.svg#medal", Fill());
        _prefHighlight = highlight.GameObject;
        _prefIcon = _prefMedal.Rect.Icon($"icons/signs.svg#{icon}", 78f, Middle());
        row.Bold(title, 38f, AlongTop(64f, 20f, _kTextLeft, _kTextRight)).Align = Align.Start;
        _prefProgress = row.Bar("mint", 0f, AlongTop(36f, 92f, _kTextLeft, _kTextRight + _kCountWidth));
        // The negative inset puts the count beyond the bar's right end, in the 136 units that the
        // bar leaves free: a gap of 12, then 124 for the text.
        _prefTxtProgress = _prefProgress.Get<Rect>()!.Bold("", 30f, Right(-_kCountWidth, _kCountWidth - 12f, 40f));
        _prefTxtProgress.Align = Align.Start;
        // Overlaps the bar and the reward area, because Show hides the bar and the reward icons
        // whenever it shows the countdown.
        Label timeLeft = row.Text("", 30f, AlongTop(40f, 90f, _kTextLeft, 30f)).In(Kit.Cream);
        timeLeft.Align = Align.Start;
        _prefTimeLeft = CountdownLabel.Add(timeLeft, static () => LibGeneral.I.GetSecondsBeforeNextDay(), G.lang.availableInF).GameObject;
    }

    void AddReward(Rect place)
    {
        Rect rewards = place.Row(0f, Middle());
        foreach (string currency in (string[])["CurrencySouls", "OracleEye", "OraclePaw"])
        {
            rewards.Icon($"icons/currencies.svg#{currency}", 66f, Next());
        }
        _prefRewards = rewards.GameObject;
        // Only a picture: the whole line takes the click. Show activates at most one of the
        // rewards, this plate and the completed label, so they can share one place.
        Rect claim = place.Picture("button.svg#main", Middle(216f, 92f), 0.84f).Rect;
        claim.Bold(G.lang.claim, 36f, Fill(new Edges(18f, 8f, 18f, 18f))).In(Kit.Brown);
        _prefClaim = claim.GameObject;
        _prefComplete = place.Bold(G.lang.complete, 36f, Fill()).In(Kit.Cream).GameObject;
    }
}
