using static Brimquaver.Framework.TimeX.TimeLayer;

namespace Brimquaver.Hud;

// The time is up: the clock strikes the hero, each time harder. And the flash when a leader is unlocked or defeated.
public sealed partial class OverlayLevel
{
    const float _kStrikeDelay = 0.15f;

    /// <summary>Each strike takes so much more of the hero's health.</summary>
    const float _kStrikeShare = 0.05f;

    static readonly Color _kOutOfTime = Color.Parse("#ff7a7a");

    AnimXRotation _timerShake = null!;
    VFXTimerStrike? _timerStikeMagic;
    AnimXColor[]? _animsBossFlash;

    /// <summary>In the level, where the lightning comes from.</summary>
    Vector2 TimerPlace => GameCamera.I!.cameraObj.ToWorld(_prefTimerText.Rect.ScreenBox.Center);

    public void RestoreNormalTimer()
    {
        _timerShake.Stop(AnimX.StopType.RESET_TO_START);
        _prefTimerText.Color = null;
    }

    /// <summary>Once for each time that the clock has run out.</summary>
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

    /// <param name="dmgPercent">Of all health that the target can have. 1 is all of it.</param>
    public void StrikerTimeHero(Unit target, Vector2 origin, float dmgPercent)
    {
        if (target.CanDamage() && target.CurrentHealth > 0)
        {
            target.TakeDamage(new DamageInfo((target.MaxHealth * dmgPercent).Round()));
        }
        _timerStikeMagic = MagicControl.I?.Execute(AddressLib.Level.vfxTimerStrike, owner: null, target.Transform.Position) as VFXTimerStrike;
        _timerStikeMagic?.SetOrigin(origin);
    }

    /// <summary>The world goes dark for a moment, and all in front of it flashes.</summary>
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
        StrikerTimeHero(hero, TimerPlace, timer.pulsedCount * _kStrikeShare);
    }

    /// <summary>Lightning that still strikes follows the hero.</summary>
    void LeadStrike()
    {
        if (_timerStikeMagic is { GameObject.IsActive: true } strike && strike.Exists())
        {
            if (LevelController.CurrentHero is { } hero)
            {
                strike.Transform.Position = hero.Transform.Position;
            }
            strike.SetOrigin(TimerPlace);
        }
    }
}
