using static Brimquaver.Framework.TimeX.TimeLayer;
using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

/// <summary>Explains mania on two pages. The level stands still until the player has read them.</summary>
public sealed class OverlayManiaTutorial : CanvasSingleton
{
    /// <summary>As the oracle: above the level's interface, and below its pause.</summary>
    const int _kOrder = 15;

    /// <summary>Clicks and keys that were meant for the fight don't turn the page.</summary>
    const float _kReadingTime = 0.4f;

    static readonly Color _kNight = Color.Parse("#0b0a1e");

    Button _prefTapOverlay = null!;
    Rect _prefPanel = null!;
    Label _prefText = null!;
    Label _prefTapToContinue = null!;
    bool _isSecondPage;

    public static void Show()
    {
        OverlayManiaTutorial page = GetInstance<OverlayManiaTutorial>() ?? Canvas.Build("ManiaTutorial", _kOrder, Fill).Get<OverlayManiaTutorial>()!;
        page.EnsureCreated();
        page._isSecondPage = false;
        TimeX.SetTimeScale(page, 0f, TimeX.gameplayLayers);
        page.AnimateCanvasGroup(isShow: true);
        page.ShowText(G.lang.tutorialManiaPurpose1);
    }

    protected override void OnDestroyed()
    {
        TimeX.RemoveTimeScale(this);
        base.OnDestroyed();
    }

    void ShowText(string text)
    {
        _prefText.Text = text;
        new AnimXScale(0.25f, _prefPanel.Transform, 0.8f, 1f, UMath.Easing.OUT_CUBIC, isFixedUpdate: false).Play();
        _prefTapOverlay.IsEnabled = false;
        _prefTapToContinue.GameObject.SetActive(false);
        this.Delay(_kReadingTime, LetClick, isFixed: false, NONE);
    }

    void LetClick()
    {
        _prefTapOverlay.IsEnabled = true;
        _prefTapToContinue.GameObject.SetActive(true);
        UserInterface.Current.Focus.Set(_prefTapOverlay);
    }

    void OnTapped()
    {
        if (!_isSecondPage)
        {
            _isSecondPage = true;
            ShowText(G.lang.tutorialManiaPurpose2);
            return;
        }
        TimeX.RemoveTimeScale(this);
        SetVisible(false, animate: false);
    }

    static void Fill(Rect page)
    {
        page.GameObject.Add<OverlayManiaTutorial>(tutorial =>
        {
            page.Shade(_kNight.Faded(0.5f), _kNight.Faded(0.5f), Spot.Fill());
            tutorial._prefTapOverlay = page.PressArea(tutorial.OnTapped);
            tutorial._prefTapOverlay.SquashPower = 0f;
            Rect panel = page.Panel(Bottom(64f, 1120f, 250f));
            tutorial._prefPanel = panel;
            panel.Icon("control.svg#medal", 150f, Left(44f));
            panel.Icon("icons/abilities.svg#AbilityIcon Smania", 100f, Left(69f));
            tutorial._prefText = panel.Text("", 40f, Left(230f, 830f, 150f).Moved(0f, -12f)).In(Kit.Cream);
            tutorial._prefTapToContinue = panel.Text(G.lang.tapToContinue, 28f, BottomRight(48f, 24f));
        });
    }
}
