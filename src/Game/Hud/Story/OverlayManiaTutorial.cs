/*
 * Runs a two-page explanation over a frozen level. Show reuses the existing overlay or builds one
 * through Fill, stops the gameplay time layers and opens the first page. ShowText sets up a page
 * and schedules EnableInput, and OnTapped leads from the first page to the second and then closes
 * the overlay. The pause is registered under the overlay itself, so each way out has to remove it
 * with the same object.
 */
using static Brimquaver.Framework.TimeX.TimeLayer;
using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

/// <summary>Explains mania on two pages, and pauses the level until the player has read them.</summary>
public sealed class OverlayManiaTutorial : CanvasSingleton
{
    /// <summary>Above the HUD, below the pause overlay.</summary>
    const int _kOrder = 15;

    /// <summary>Seconds until the hint appears. The first page ignores input until then, because those presses are meant for the fight.</summary>
    const float _kReadingTime = 0.4f;

    static readonly Color _kNight = Color.Parse("#0b0a1e");

    Button _prefTapOverlay = null!;
    Rect _prefPanel = null!;
    Label _prefText = null!;
    Rect _prefTapToContinue = null!;
    Rect _prefCallout = null!;
    ProgressBar _prefCalloutBar = null!;
    /// <summary>
    /// Set this before calling ShowText, which derives the bar's look and the handling of input
    /// from it.
    /// </summary>
    bool _isSecondPage;

    public static void Show()
    {
        // Fill here is this class's own method, which takes precedence over the Fill imported from
        // Spot.
        OverlayManiaTutorial page = GetInstance<OverlayManiaTutorial>() ?? Canvas.Build("ManiaTutorial", _kOrder, Fill).Get<OverlayManiaTutorial>()!;
        page.EnsureCreated();
        // A closed overlay is only hidden, so a reused one would still be on its second page.
        page._isSecondPage = false;
        TimeX.SetTimeScale(page, 0f, TimeX.gameplayLayers);
        page.AnimateCanvasGroup(isShow: true);
        page.ShowText(G.lang.tutorialManiaPurpose1);
    }

    /// <summary>Keeps the callout on the hero's mania line.</summary>
    protected override void OnLateFrame()
    {
        // Without a hero or stats bar the callout keeps its last position.
        if (GetCanvas().Enabled && LevelController.I?.hero?.hStatsBar is { } bar)
        {
            _prefCallout.AnchoredPosition = GetCanvas().FromScreen(WorldView.Current.MainCamera.ToScreen(bar.ManiaPosition));
        }
    }

    /// <summary>
    /// Covers an overlay destroyed while still open, which would otherwise leave its time scale of
    /// 0 in place.
    /// </summary>
    protected override void OnDestroyed()
    {
        TimeX.RemoveTimeScale(this);
        base.OnDestroyed();
    }

    void ShowText(string text)
    {
        _prefText.Text = text;
        _prefCalloutBar.Fill.Picture = UserInterface.Current.Kit.Find(_isSecondPage ? "bar.svg#gold" : "bar.svg#mint");
        _prefCalloutBar.Value = _isSecondPage ? 1f : 0.4f;
        new AnimXScale(0.25f, _prefPanel.Transform, 0.8f, 1f, UMath.Easing.OUT_CUBIC, isFixedUpdate: false).Play();
        // The second page accepts a press at once, while the first waits for EnableInput. The hint
        // is delayed on both.
        _prefTapOverlay.IsEnabled = _isSecondPage;
        _prefTapToContinue.GameObject.SetActive(false);
        // The layer is NONE because the gameplay layers stand still while the overlay is open.
        this.Delay(_kReadingTime, EnableInput, isFixed: false, NONE);
    }

    void EnableInput()
    {
        // The second page can be closed within _kReadingTime. A tap after 0.1 s hides the canvas,
        // and this call, arriving at 0.4 s, must not give focus to a hidden button.
        if (!GetCanvas().Enabled)
        {
            return;
        }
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

    /// <summary>An arrow to the thin mania line, and an enlarged copy of it.</summary>
    void AddCallout(Rect page)
    {
        // A tiny anchor that OnLateFrame moves, with everything else placed relative to its
        // center. The frame reaches 78 to the right, the arrow spans 88 to 172 and the plate
        // starts at 186, so they don't overlap.
        _prefCallout = page.Place(Middle(1f, 1f), "Callout");
        _prefCallout.Picture("button.svg#focus", Middle(156f, 30f), 0.4f);
        _prefCallout.Icon("icons/signs.svg#GoalArrow", 84f, Middle().Moved(130f, 0f)).Transform.LocalRotation = 180f;
        Rect plate = _prefCallout.Plate("tooltip", Middle(340f, 150f).Moved(356f, 0f));
        plate.Bold(G.lang.mania, 38f, Top(20f, 290f, 52f)).In(Kit.Cream);
        _prefCalloutBar = plate.Bar("mint", 0f, Bottom(30f, 270f, 36f));
    }

    static void Fill(Rect page)
    {
        page.GameObject.Add<OverlayManiaTutorial>(tutorial =>
        {
            page.Shade(_kNight.Faded(0f), _kNight.Faded(0.85f), AlongBottom(440f));
            tutorial.AddCallout(page);
            // Added before the panel, so the panel is drawn over it.
            tutorial._prefTapOverlay = page.PressArea(tutorial.OnTapped);
            tutorial._prefTapOverlay.SquashPower = 0f;
            Rect panel = page.Panel(Bottom(64f, 1120f, 250f));
            tutorial._prefPanel = panel;
            panel.Icon("control.svg#medal", 150f, Left(44f));
            // Centered on the medal: 69 + 50 and 44 + 75 both give 119.
            panel.Icon("icons/abilities.svg#AbilityIcon Smania", 100f, Left(69f));
            tutorial._prefText = panel.Text("", 40f, Left(230f, 830f, 150f).Moved(0f, -12f)).In(Kit.Cream);
            tutorial._prefTapToContinue = panel.AddContinueKeys(BottomRight(44f, 22f));
        });
    }
}
