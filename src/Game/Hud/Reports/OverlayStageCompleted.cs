/*
 * Pays out the souls of a finished stage and presents them line by line. The instance is built on
 * first use by Fill and starts hidden; Show then writes the four reward lines and starts the
 * title, line and button animations. The Hide methods and Show address the lines by their index in
 * one list, so its order matters. The continue button only calls the stored callback, which leaves
 * closing the screen to the caller.
 */
using static Brimquaver.Framework.TimeX.TimeLayer;
using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

/// <summary>The result screen of a stage, with one line for each reward. The caller decides what happens after it.</summary>
public sealed class OverlayStageCompleted : CanvasSingleton
{
    const int _kOrder = 45;
    const float _kAppearTime = 0.35f;
    const float _kFirstLine = 0.15f;
    /// <summary>
    /// The lines start at 0.15, 0.25, 0.35 and 0.45 seconds. Each takes 0.2 seconds to land, so the
    /// last is done at 0.65, before the continue button appears at 1.
    /// </summary>
    const float _kNextLine = 0.1f;

    /// <summary>Letter spacing at the start of the title animation, in em.</summary>
    const float _kTitleSpacing = 2f;

    /// <summary>Seconds until the continue button appears.</summary>
    const float _kExitDelay = 1f;

    const string _kSigns = "icons/signs.svg#";
    const string _kCarbo = "icons/currencies.svg#AlchemyDiamonds";

    static readonly Color _kNight = Color.Parse("#07171e");

    /// <summary>The reward lines, in order: bonus, mania, no deaths, no hits.</summary>
    List<Line> _prefLines = [];
    Label _prefTitle = null!;
    Button _prefExitButton = null!;
    Action? _onExitCompleted;

    /// <summary>The scene's instance, created on first use.</summary>
    public static OverlayStageCompleted I => GetInstance<OverlayStageCompleted>() ?? Canvas.Build("StageCompleted", _kOrder, Fill).Get<OverlayStageCompleted>()!;

    /// <summary>Grants the souls in <paramref name="rewards"/> and shows the screen.</summary>
    /// <param name="titleOverride">Replaces the default title unless empty.</param>
    public void Show(bool isSuccess, Rewards rewards, Action onExitCompleted, string titleOverride = "")
    {
        // The souls are added before anything is animated. Each call pays, so call Show once per
        // result.
        LibCurrency.I.Souls += rewards.bonusSouls + rewards.hitlessSouls + rewards.maniaSouls + rewards.zeroDeathsSouls;
        _onExitCompleted = onExitCompleted;
        // An override can carry a backslash followed by the letter n as plain text, which becomes
        // a real line break here.
        _prefTitle.Text = titleOverride != "" ? titleOverride.Replace("\\n", "\n") : isSuccess ? G.lang.portalIsCleared : G.lang.soulsPrevailed;
        // Without a rune the line has neither a mark nor an extra reward, only souls. With one,
        // the tears are written even if they are zero, as "+0".
        _prefLines[0].Write(rewards.hasRune ? _kSigns + "GiftEnhanced" : null, rewards.hasRune ? rewards.bonusRevivalTears : null, rewards.bonusSouls);
        // The null extra also hides the diamond icon that the line was built with.
        _prefLines[1].Write(GetGrade(rewards.maxMania), extra: null, rewards.maniaSouls);
        // The souls double as the success flag: more than zero gives a check, otherwise a cross.
        // The extra amount is not null here, so a missed goal shows "+0".
        _prefLines[2].Write(GetMark(rewards.zeroDeathsSouls > 0), rewards.zeroDeathsCarbo, rewards.zeroDeathsSouls);
        _prefLines[3].Write(GetMark(rewards.hitlessSouls > 0), rewards.hitlessCarbo, rewards.hitlessSouls);
        SetVisible(true, animate: false);
        AnimateCanvasGroup(_kAppearTime, 0f, 1f, onCompleted: null, NONE);
        AnimX gathering = new() { length = _kAppearTime };
        // The cubic curve closes the letters quickly and then settles: 2 em at the start, 0.25 em
        // halfway (2 × 0.5³) and 0 at the end.
        gathering.onUpdate = () => _prefTitle.Look = _prefTitle.Look with { LetterSpacing = _kTitleSpacing * MathF.Pow(1f - gathering.Progress, 3f) };
        gathering.Play();
        _prefLines.Index().ForEach(static line => line.Item.Land(_kFirstLine + _kNextLine * line.Index));
        // Hidden on each call, so that a button left from an earlier Show does not appear before
        // the delay is over.
        _prefExitButton.GameObject.SetActive(false);
        // Waits on the NONE time layer, like the fade above.
        this.Delay(_kExitDelay, ShowExit, isFixed: false, NONE);
    }

    /// <summary>
    /// Turns off the whole line. Show writes to the lines but does not activate them, so a hidden
    /// line stays hidden on this instance.
    /// </summary>
    public void HideManiaLine() => _prefLines[1].Rect.GameObject.SetActive(false);

    public void HideZeroDeaths() => _prefLines[2].Rect.GameObject.SetActive(false);

    public void HideHitless() => _prefLines[3].Rect.GameObject.SetActive(false);

    /// <summary>
    /// The callback is null until the first Show, and then a click does nothing.
    /// </summary>
    public void OnCloseBtnClicked() => _onExitCompleted?.Invoke();

    protected override void OnCreated()
    {
        base.OnCreated();
        // Building the screen must not display it; only Show does.
        SetVisible(false, animate: false);
    }

    /// <summary>
    /// Returns a picture address for Line.Write, not the picture itself.
    /// </summary>
    static string GetMark(bool isReached) => _kSigns + (isReached ? "Check" : "Close");

    /// <param name="grade">The mania grade, starting at 1. Zero or less means none.</param>
    static string GetGrade(int grade) => grade > 0 ? $"icons/ranks.svg#FontMania{K.ManiaGrades.GetLetter(grade - 1)}" : GetMark(isReached: false);

    void ShowExit()
    {
        // The button is activated before it slides in and takes the focus, so the player can
        // continue without pointing at it.
        _prefExitButton.GameObject.SetActive(true);
        _prefExitButton.Rect.SlideIn(new Vector2(0f, 30f));
        UserInterface.Current.Focus.Set(_prefExitButton);
    }

    static void Fill(Rect page)
    {
        page.GameObject.Add<OverlayStageCompleted>(stage =>
        {
            page.Cover(_kNight.Faded(0.85f));
            stage._prefTitle = page.Title("", 96f, Top(150f));
            Rect panel = page.Panel(Middle(860f, 0f)).InColumn(8f, new Edges(50f, 36f));
            // The order must match the indexes used in Show and in the Hide methods.
            stage._prefLines =
            [
                new Line(panel, _kSigns + "ChestOpen", _kSigns + "Heart"),
                new Line(panel, "icons/abilities.svg#AbilityIcon Smania", _kCarbo),
                new Line(panel, _kSigns + "Skull", _kCarbo),
                new Line(panel, _kSigns + "Armor", _kCarbo),
            ];
            stage._prefExitButton = page.Button(ButtonKind.Main, Bottom(96f, 440f, 132f), G.lang.continueStr, does: stage.OnCloseBtnClicked);
        });
    }

    /// <summary>The rewards of a stage. The overlay grants only the souls; the caller must grant the rest.</summary>
    public sealed class Rewards
    {
        public int bonusSouls;
        /// <summary>
        /// Decides whether the bonus line shows its mark and the revival tears; the bonus souls are
        /// shown either way.
        /// </summary>
        public bool hasRune;
        public int bonusRevivalTears;

        /// <summary>The highest mania grade reached, from 1 to 5.</summary>
        public int maxMania;
        public int maniaSouls;
        /// <summary>
        /// Also tells whether the goal was reached: zero gives the line a cross.
        /// </summary>
        public int zeroDeathsSouls;
        public int zeroDeathsCarbo;
        /// <summary>
        /// Works as a flag in the same way as the souls for no deaths.
        /// </summary>
        public int hitlessSouls;
        public int hitlessCarbo;
    }

    /// <summary>One reward line: category icon, result mark, extra reward and souls.</summary>
    sealed class Line
    {
        readonly Image _mark;
        readonly Image _extraIcon;
        readonly Label _extra;
        readonly Label _souls;

        public Line(Rect panel, string icon, string extraIcon)
        {
            Rect = panel.Place(Next(760f, 92f), "Line");
            // Land fetches this group to fade the line as a whole, so it must exist.
            Rect.GameObject.Add<Group>();
            Rect.Icon(icon, 76f, Left(20f));
            // The category icon only fills the place until Write sets the real mark or turns the
            // image off.
            _mark = Rect.Icon(icon, 60f, Left(140f));
            _extraIcon = Rect.Icon(extraIcon, 52f, Left(300f));
            _extra = Rect.Bold("", 38f, Left(360f));
            _souls = Rect.Bold("", 44f, Right(84f));
            Rect.Icon("icons/currencies.svg#CurrencySouls", 56f, Right(20f));
        }

        public Rect Rect { get; }

        /// <summary>
        /// A null mark or extra hides that part, while the souls are written in all cases, even as
        /// "+0".
        /// </summary>
        public void Write(string? mark, int? extra, int souls)
        {
            _mark.Enabled = mark != null;
            _mark.Picture = mark == null ? null : UserInterface.Current.Kit.Find(mark);
            _extraIcon.Enabled = extra != null;
            _extra.Text = extra == null ? "" : $"+{extra}";
            _souls.Text = $"+{souls.ToThousands(' ')}";
        }

        public void Land(float delay)
        {
            AnimXColor fading = new() { length = 0.2f, delay = delay, easing = UMath.Easing.OUT_CUBIC, from = UColor.clearWhite };
            fading.targetsCanvasGroups.Add(Rect.Get<Group>()!);
            // The line shrinks from four times its size to normal while it fades in. Both
            // animations have the same length and delay, so they must be changed together.
            AnimXScale landing = new(0.2f, Rect.Transform, 4f, 1f, UMath.Easing.LINEAR, isFixedUpdate: false) { delay = delay };
            PageMotion.Start(fading, landing);
        }
    }
}
