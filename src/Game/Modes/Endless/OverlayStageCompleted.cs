using static Brimquaver.Framework.TimeX.TimeLayer;
using static Engine.Ui.Spot;

namespace Brimquaver.Modes;

/// <summary>What a stage has brought, line by line. Whoever shows it moves on when the player has seen enough.</summary>
public sealed class OverlayStageCompleted : CanvasSingleton
{
    const int _kOrder = 45;
    const float _kAppearTime = 0.35f;
    /// <summary>
    /// Line n, counted from zero, starts after _kFirstLine + n * _kNextLine seconds, so the four
    /// lines start at 0.15, 0.25, 0.35 and 0.45.
    /// </summary>
    const float _kFirstLine = 0.15f;
    const float _kNextLine = 0.1f;

    /// <summary>The player reads first.</summary>
    const float _kExitDelay = 1f;

    const string _kSuccess = "icons/signs.svg#Check";
    const string _kFailure = "icons/signs.svg#Close";

    static readonly Color _kNight = Color.Parse("#07171e");

    /// <summary>
    /// Holds the lines of the latest Show. Its count also sets the delay of the next line.
    /// </summary>
    readonly List<Rect> _lines = [];
    Label _prefTitle = null!;
    Rect _prefPanel = null!;
    Button _prefExitButton = null!;
    Action? _onExitCompleted;

    /// <summary>That of the scene. It is made when there is something to show.</summary>
    public static OverlayStageCompleted I => GetInstance<OverlayStageCompleted>() ?? Canvas.Build("StageCompleted", _kOrder, Fill).Get<OverlayStageCompleted>()!;

    /// <summary>Pays the player, and shows for what.</summary>
    /// <param name="titleOverride">In place of the usual title.</param>
    public void Show(bool isSuccess, Rewards rewards, Action onExitCompleted, string titleOverride = "")
    {
        // Each call pays again, so call Show once per result.
        LibCurrency.I.Souls += rewards.bonusSouls + rewards.hitlessSouls + rewards.maniaSouls + rewards.zeroDeathsSouls;
        _onExitCompleted = onExitCompleted;
        _prefTitle.Text = titleOverride != "" ? titleOverride : isSuccess ? G.lang.portalIsCleared : G.lang.soulsPrevailed;
        // Clearing the list after destroying the objects also restarts the line delays from the
        // first.
        _lines.ForEach(static line => line.GameObject.Destroy());
        _lines.Clear();
        AddLine("icons/currencies.svg#CurrencySouls", mark: null, rewards.bonusSouls);
        // Grade 1 picks the letter D and 5 picks S. Zero or less shows the cross, and a grade
        // above 5 would index past the letters.
        AddLine("icons/abilities.svg#AbilityIcon Smania", GetGrade(rewards.maxMania), rewards.maniaSouls);
        AddLine("icons/signs.svg#Heart", GetMark(rewards.zeroDeathsSouls), rewards.zeroDeathsSouls);
        AddLine("icons/signs.svg#Armor", GetMark(rewards.hitlessSouls), rewards.hitlessSouls);
        AnimateCanvasGroup(_kAppearTime, 0f, 1f, onCompleted: null, NONE);
        SetVisible(true, animate: false);
        _prefExitButton.GameObject.SetActive(false);
        this.Delay(_kExitDelay, () => _prefExitButton.GameObject.SetActive(true), isFixed: false, NONE);
    }

    public void OnCloseBtnClicked() => _onExitCompleted?.Invoke();

    /// <summary>
    /// The payout alone decides the mark, so a goal that was met but pays 0 souls shows as failed.
    /// </summary>
    static string GetMark(int souls) => souls > 0 ? _kSuccess : _kFailure;

    /// <param name="grade">From 1. Less for none.</param>
    static string GetGrade(int grade) => grade > 0 ? $"icons/ranks.svg#FontMania{"DCBAS"[grade - 1]}" : _kFailure;

    /// <summary>Each comes a moment after the one before.</summary>
    void AddLine(string icon, string? mark, int souls)
    {
        Rect line = _prefPanel.Place(Next(760f, 92f), "Line");
        line.Icon(icon, 76f, Left(20f));
        if (mark != null)
        {
            line.Icon(mark, 60f, Middle());
        }
        line.Bold($"+{souls.ToThousands(' ')}", 44f, Right(30f));
        // Read before the line is added, so the first line counts as zero.
        float delay = _kFirstLine + _kNextLine * _lines.Count;
        _lines.Add(line);
        AnimXColor fading = new() { length = 0.2f, delay = delay, easing = UMath.Easing.OUT_CUBIC, from = UColor.clearWhite };
        fading.targetsCanvasGroups.Add(line.GameObject.Add<Group>());
        AnimXScale landing = new(0.2f, line.Transform, 4f, 1f, UMath.Easing.LINEAR, isFixedUpdate: false) { delay = delay };
        foreach (AnimX anim in (ReadOnlySpan<AnimX>)[fading, landing])
        {
            anim.Play();
            // Applies the starting frame at once, so the line is already transparent and four
            // times its size while its delay runs.
            anim.ForceAnimateFrame(0f, callUpdates: false);
        }
    }

    static void Fill(Rect page)
    {
        page.GameObject.Add<OverlayStageCompleted>(stage =>
        {
            page.Cover(_kNight.Faded(0.85f));
            stage._prefTitle = page.Title("", 96f, Top(150f, 1500f, 120f));
            stage._prefPanel = page.Panel(Middle(860f, 470f)).InColumn(8f, new Edges(50f, 36f));
            stage._prefExitButton = page.Button(ButtonKind.Main, Bottom(96f, 440f, 132f), G.lang.continueStr, does: stage.OnCloseBtnClicked);
        });
    }

    /// <summary>All amounts are souls.</summary>
    public sealed class Rewards
    {
        public int bonusSouls;

        /// <summary>The best grade, from 1 to 5.</summary>
        public int maxMania;
        public int maniaSouls;
        public int zeroDeathsSouls;
        public int hitlessSouls;
    }
}
