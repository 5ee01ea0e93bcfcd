/*
 * Freezes the gameplay and counts down five seconds after a death. Show starts the timer, and
 * ShowTime updates the number and the ring. Revive stops the timer, lifts the freeze and hides the
 * screen; it serves both an outside call in time and TimeIsUp, which reports the loss first.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

/// <summary>
/// A countdown after the hero's death. The level is lost unless <see cref="Revive"/> is called before it ends. Adventures use <see
/// cref="CanvasAscension"/> instead.
/// </summary>
public sealed class OverlayRespawn : CanvasSingleton
{
    const int _kOrder = 30;
    const float _kLength = 5f;
    const float _kFadeTime = 0.3f;

    readonly AnimX _anim = new() { length = _kLength };

    Label _prefTitle = null!;
    Label _prefSeconds = null!;
    Image _prefRing = null!;

    public static OverlayRespawn I => GetInstance<OverlayRespawn>() ?? Canvas.Build("Respawn", _kOrder, Fill).Get<OverlayRespawn>()!;

    public void Show()
    {
        _prefTitle.Text = G.lang.tryDifferentHunter;
        SetVisible(true, animate: false);
        AnimateCanvasGroup(_kFadeTime, 0f, 1f, onCompleted: null, TimeX.TimeLayer.NONE);
        // Must be paired with the removal in Revive or OnDestroyed, or the gameplay stays frozen.
        TimeX.SetTimeScale(this, 0f, TimeX.gameplayLayers);
        // Starts from zero, so each death gets the full five seconds.
        _anim.Play(startFrom: 0f);
    }

    /// <summary>Stops the countdown and resumes the level.</summary>
    public void Revive()
    {
        _anim.Stop(AnimX.StopType.STOP);
        TimeX.RemoveTimeScale(this);
        SetVisible(false, animate: false);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Creating the instance must not show it or start the countdown.
        SetVisible(false, animate: false);
        _anim.onUpdate = ShowTime;
        _anim.onCompleted = TimeIsUp;
    }

    protected override void OnDestroyed()
    {
        // Covers the case where the screen is destroyed before the countdown ends.
        TimeX.RemoveTimeScale(this);
        base.OnDestroyed();
    }

    void ShowTime()
    {
        float left = 1f - _anim.Progress;
        // Rounds up, so the display starts at 5, shows 3 with 2.5 seconds left, and reaches 0 only
        // at the very end.
        _prefSeconds.Text = $"{MathF.Ceiling(_kLength * left)}";
        // The ring uses the exact share, so it drains smoothly while the number moves in whole
        // steps.
        _prefRing.Amount = left;
    }

    void TimeIsUp()
    {
        // The loss is reported while the freeze is still in place. Without a level controller the
        // call is skipped, and the screen closes all the same.
        LevelController.I?.OnAllLivesLost();
        Revive();
    }

    static void Fill(Rect page)
    {
        page.Cover(Color.Parse("#1c0a16").Faded(0.8f));
        page.GameObject.Add<OverlayRespawn>(overlay =>
        {
            overlay._prefTitle = page.Title("", 84f, Middle(1300f, 110f).Moved(0f, -200f));
            page.Icon("control.svg#medal_plain", 240f, Middle().Moved(0f, 30f));
            // Lies exactly over the plain medal, which shows through where the ring has drained.
            overlay._prefRing = page.Icon("control.svg#medal", 240f, Middle().Moved(0f, 30f));
            overlay._prefRing.IsRadial = true;
            overlay._prefSeconds = page.Title("", 120f, Middle().Moved(0f, 30f));
        });
    }
}
