using static Brimquaver.Framework.TimeX.TimeLayer;

namespace Brimquaver.Hud;

// The lightning that strikes the hero once time has run out, and the screen flash when a boss is unlocked or defeated.
public sealed partial class OverlayLevel
{
    const float _kStrikeDelay = 0.15f;

    /// <summary>Each strike deals this much more than the previous one, as a fraction of the hero's maximum health.</summary>
    const float _kStrikeShare = 0.05f;

    static readonly Color _kOutOfTime = Color.Parse("#ff7a7a");

    AnimXRotation _timerShake = null!;
    VFXTimerStrike? _timerStikeMagic;
    AnimXColor[]? _animsBossFlash;

    /// <summary>The timer's position in world space, where the lightning starts.</summary>
    Vector2 TimerPosition => GameCamera.I!.cameraObj.ToWorld(_prefTimerText.Rect.ScreenBox.Center);

    public void RestoreNormalTimer()
    {
        _timerShake.Stop(AnimX.StopType.RESET_TO_START);
        _prefTimerText.Color = null;
    }

    /// <summary>Shakes the timer and strikes the hero. Called each time the timer runs out.</summary>
    public void TryPulseTimer()
    {
        if (LevelController.I?.timerInfo == null)
        {
            return;
        }
        _prefTimerShockAnimator.Restart();
        _prefTimerText.Color = _kOutOfTime;
        _timerShake.Play(startFrom: 0f);
        this.Delay(_kStrikeDelay, StrikeHero, isFixed: false, ENVIRONMENT);
    }

    /// <param name="dmgPercent">The damage as a fraction of the target's maximum health.</param>
    public void StrikerTimeHero(Unit target, Vector2 origin, float dmgPercent)
    {
        if (target.CanDamage() && target.CurrentHealth > 0)
        {
            target.TakeDamage(new DamageInfo((target.MaxHealth * dmgPercent).Round()));
        }
        _timerStikeMagic = MagicControl.I?.Execute(AddressLib.Level.vfxTimerStrike, owner: null, target.Transform.Position) as VFXTimerStrike;
        _timerStikeMagic?.SetOrigin(origin);
    }

    /// <summary>Briefly darkens the background and flashes the foreground.</summary>
    public void AnimateBgFlash()
    {
        _animsBossFlash ??=
        [
            MakeFlash("Anim FlashBlack", GValues.sLayerBg, isAdded: false, new ColorF(0f, 0f, 0f), length: 1f, delay: 0.5f),
            MakeFlash("Anim FlashWhite", GValues.sLayerSpellsFg, isAdded: true, UColor.MakeWhite(0.5f), length: 0.3f, delay: 0f),
        ];
        foreach (AnimXColor flash in _animsBossFlash)
        {
            ((ScreenOverlay)flash.targetsSpriteRenderers[0]).GameObject.SetActive(true);
            flash.Play(startFrom: 0f);
            flash.ForceAnimateFrame(0f, callUpdates: false);
        }
    }

    static AnimXColor MakeFlash(string name, SLayer layer, bool isAdded, ColorF color, float length, float delay)
    {
        ScreenOverlay overlay = LevelCamera.I!.AddOverlay(name);
        layer.AssignTo(overlay, 1);
        overlay.IsAdded = isAdded;
        AnimXColor flash = new()
        {
            length = length,
            delay = delay,
            from = color,
            to = color.GetSetA(0f),
            levelTimeLayer = ENVIRONMENT,
            onCompleted = () => overlay.GameObject.SetActive(false),
        };
        flash.targetsSpriteRenderers.Add(overlay);
        return flash;
    }

    void StrikeHero()
    {
        if (LevelController.I is not { hero: { } hero, timerInfo: { } timer } || !hero.Exists())
        {
            return;
        }
        if (hero.CanDamage() && hero.CurrentHealth > 0)
        {
            timer.pulsedCount++;
        }
        StrikerTimeHero(hero, TimerPosition, timer.pulsedCount * _kStrikeShare);
    }

    /// <summary>Keeps an active lightning bolt attached to the hero and to the timer, or in the tutorial to the oracle.</summary>
    void UpdateStrike()
    {
        if (_timerStikeMagic is { GameObject.IsActive: true } strike && strike.Exists())
        {
            if (LevelController.CurrentHero is { } hero)
            {
                strike.Transform.Position = hero.Transform.Position;
            }
            strike.SetOrigin(TutorialController.I?.GetOracleStrikeOrigin() ?? TimerPosition);
        }
    }
}
