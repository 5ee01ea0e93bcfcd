using static Brimquaver.Framework.TimeX.TimeLayer;
using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

/// <summary>What a stage has brought, line by line. Whoever shows it moves on when the player has seen enough.</summary>
public sealed class OverlayStageCompleted : CanvasSingleton
{
    const int _kOrder = 45;
    const float _kAppearTime = 0.35f;
    const float _kFirstLine = 0.15f;
    const float _kNextLine = 0.1f;

    /// <summary>The letters of the title come from so far apart, in em.</summary>
    const float _kTitleSpacing = 2f;

    /// <summary>The player reads first.</summary>
    const float _kExitDelay = 1f;

    const string _kSigns = "icons/signs.svg#";
    const string _kCarbo = "icons/currencies.svg#AlchemyDiamonds";

    static readonly Color _kNight = Color.Parse("#07171e");

    /// <summary>Bonus, mania, no deaths, no hits.</summary>
    List<Line> _prefLines = [];
    Label _prefTitle = null!;
    Button _prefExitButton = null!;
    Action? _onExitCompleted;

    /// <summary>That of the scene. It is made when somebody first asks for it.</summary>
    public static OverlayStageCompleted I => GetInstance<OverlayStageCompleted>() ?? Canvas.Build("StageCompleted", _kOrder, Fill).Get<OverlayStageCompleted>()!;

    /// <summary>Pays the player his souls, and shows for what.</summary>
    /// <param name="titleOverride">In place of the usual title.</param>
    public void Show(bool isSuccess, Rewards rewards, Action onExitCompleted, string titleOverride = "")
    {
        LibCurrency.I.Souls += rewards.bonusSouls + rewards.hitlessSouls + rewards.maniaSouls + rewards.zeroDeathsSouls;
        _onExitCompleted = onExitCompleted;
        _prefTitle.Text = titleOverride != "" ? titleOverride.Replace("\\n", "\n") : isSuccess ? G.lang.portalIsCleared : G.lang.soulsPrevailed;
        _prefLines[0].Write(rewards.hasRune ? _kSigns + "GiftEnhanced" : null, rewards.hasRune ? rewards.bonusRevivalTears : null, rewards.bonusSouls);
        _prefLines[1].Write(GetGrade(rewards.maxMania), extra: null, rewards.maniaSouls);
        _prefLines[2].Write(GetMark(rewards.zeroDeathsSouls > 0), rewards.zeroDeathsCarbo, rewards.zeroDeathsSouls);
        _prefLines[3].Write(GetMark(rewards.hitlessSouls > 0), rewards.hitlessCarbo, rewards.hitlessSouls);
        SetVisible(true, animate: false);
        AnimateCanvasGroup(_kAppearTime, 0f, 1f, onCompleted: null, NONE);
        AnimX gathering = new() { length = _kAppearTime };
        gathering.onUpdate = () => _prefTitle.Look = _prefTitle.Look with { LetterSpacing = _kTitleSpacing * MathF.Pow(1f - gathering.Progress, 3f) };
        gathering.Play();
        _prefLines.Index().ForEach(static line => line.Item.Land(_kFirstLine + _kNextLine * line.Index));
        _prefExitButton.GameObject.SetActive(false);
        this.Delay(_kExitDelay, ShowExit, isFixed: false, NONE);
    }

    public void HideManiaLine() => _prefLines[1].Rect.GameObject.SetActive(false);

    public void HideZeroDeaths() => _prefLines[2].Rect.GameObject.SetActive(false);

    public void HideHitless() => _prefLines[3].Rect.GameObject.SetActive(false);

    public void OnCloseBtnClicked() => _onExitCompleted?.Invoke();

    protected override void OnCreated()
    {
        base.OnCreated();
        SetVisible(false, animate: false);
    }

    static string GetMark(bool isReached) => _kSigns + (isReached ? "Check" : "Close");

    /// <param name="grade">From 1. Less for none.</param>
    static string GetGrade(int grade) => grade > 0 ? $"icons/ranks.svg#FontMania{K.ManiaGrades.GetLetter(grade - 1)}" : GetMark(isReached: false);

    void ShowExit()
    {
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

    /// <summary>Only the souls are paid here. The rest is shown, and the caller's to give.</summary>
    public sealed class Rewards
    {
        public int bonusSouls;
        public bool hasRune;
        public int bonusRevivalTears;

        /// <summary>The best grade, from 1 to 5.</summary>
        public int maxMania;
        public int maniaSouls;
        public int zeroDeathsSouls;
        public int zeroDeathsCarbo;
        public int hitlessSouls;
        public int hitlessCarbo;
    }

    /// <summary>What it is about, how well that went, what it brings besides souls, and its souls.</summary>
    sealed class Line
    {
        readonly Image _mark;
        readonly Image _extraIcon;
        readonly Label _extra;
        readonly Label _souls;

        public Line(Rect panel, string icon, string extraIcon)
        {
            Rect = panel.Place(Next(760f, 92f), "Line");
            Rect.GameObject.Add<Group>();
            Rect.Icon(icon, 76f, Left(20f));
            _mark = Rect.Icon(icon, 60f, Left(140f));
            _extraIcon = Rect.Icon(extraIcon, 52f, Left(300f));
            _extra = Rect.Bold("", 38f, Left(360f));
            _souls = Rect.Bold("", 44f, Right(84f));
            Rect.Icon("icons/currencies.svg#CurrencySouls", 56f, Right(20f));
        }

        public Rect Rect { get; }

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
            AnimXScale landing = new(0.2f, Rect.Transform, 4f, 1f, UMath.Easing.LINEAR, isFixedUpdate: false) { delay = delay };
            PageMotion.Start(fading, landing);
        }
    }
}
