namespace Brimquaver.Heroes;

// Targeting. The radar picks a target, and the hero faces it while it can be damaged.
public abstract partial class Hero
{
    /// <summary>Seconds until the target is picked again.</summary>
    const float _kAimLength = 1.1f;

    /// <summary>Below this distance, the exact direction to the target is ignored.</summary>
    const float _kMinAimDistance = 0.5f;

    /// <summary>Distance that an attack on a tall target keeps from the target's upper and lower end.</summary>
    const float _kAimMargin = 1.25f;

    GameController.DelayedTask? _disableBackwardsHitTask;
    Action<Unit>? _onAimStateChanged;
    Action<Unit>? _onAimInvincible;
    Action? _resetAim;

    public AutoSpellRadar? autoSpellRadar { get; private set; }

    /// <summary>The current target, or null if there is none or it was destroyed.</summary>
    public Aim? attackAim
    {
        get => field is { } aim && aim.Target.Exists() ? aim : null;
        private set;
    }

    public void SetAttackTarget(Transform target, IDamageable targetDamageable)
    {
        _disableBackwardsHitTask?.Cancel();
        UnsubscribeFrom(attackAim?.Damageable as Unit);
        attackAim = new Aim(target, targetDamageable);
        if (targetDamageable is Unit unit)
        {
            unit.delOnStateChanged += _onAimStateChanged ??= OnAimStateChanged;
            unit.delOnInvicible += _onAimInvincible ??= OnAimInvincible;
        }
        _disableBackwardsHitTask = this.Delay(_kAimLength, _resetAim ??= ResetAim, isFixed: false, TimeX.TimeLayer.HERO);
        // The attack may start before the next frame.
        FaceAim();
    }

    /// <summary>Drops the target and immediately looks for a new one.</summary>
    public void ResetAim()
    {
        UnsubscribeFrom(attackAim?.Damageable as Unit);
        attackAim = null;
        autoSpellRadar?.Scan();
    }

    /// <summary>Returns true, and the point to attack, if an extra shot has a target.</summary>
    public virtual bool TryExtraAttack(out Vector2 res)
    {
        if (attackAim is { } aim && aim.Damageable.CanDamage() && autoSpellRadar?.HasTargetInZone == true)
        {
            res = aim.GetPoint(Transform.Position.Y);
            return true;
        }
        res = Vector2.Zero;
        return false;
    }

    /// <summary>Adds a radar that casts the spell automatically.</summary>
    /// <param name="range">The radius in which targets are found.</param>
    protected void AddCircleAutoAim(Spell spell, float range)
    {
        GameObject radar = Template.Find(AutoSpellRadar.kCircle)!.Make(Transform);
        autoSpellRadar = radar.Get<AutoSpellRadar>()!;
        autoSpellRadar.SetRange(range);
        autoSpellRadar.Init(spell);
    }

    /// <summary>Aims the weapon. The angle is in degrees, from 0 to 360.</summary>
    public virtual void SetAttackAngle(float angle)
    {
    }

    void SetAttackAngle(Vector2 targetPos)
    {
        Vector2 pos = Transform.Position;
        bool isNear = pos.IsNear(targetPos, _kMinAimDistance * _kMinAimDistance);
        float nearAngle = targetPos.X < pos.X ? 0f : 180f;
        SetAttackAngle(isNear ? nearAngle : pos.AngleTo(targetPos, positiveAngle: true));
    }

    /// <summary>Returns the target, or null if there is none or it can't be damaged.</summary>
    Transform? GetAimedTarget() => attackAim is { } aim && aim.Damageable.CanDamage() ? aim.Target : null;

    void FaceAim()
    {
        FacedDirectionOverride = GetAimedTarget() is { } target ? IsOnRight(target.Position.X - Transform.Position.X, IsFacedRight).SignI(1) : 0;
    }

    void OnAimStateChanged(Unit unit)
    {
        if (!unit.IsAlive)
        {
            ResetAim();
        }
    }

    void OnAimInvincible(Unit unit) => ResetAim();

    void UnsubscribeFrom(Unit? unit)
    {
        unit?.delOnStateChanged -= _onAimStateChanged;
        unit?.delOnInvicible -= _onAimInvincible;
    }

    /// <summary>A target of the hero's attacks.</summary>
    public readonly record struct Aim(Transform Target, IDamageable Damageable)
    {
        /// <summary>The target's height, or 0 if it is not a unit.</summary>
        public float TargetHeight => Damageable is Unit { Physics: { } physics } ? physics.GetHeight() : 0f;

        /// <summary>Returns the point to attack: the target's middle, or the part of a tall target that is nearest to the height.</summary>
        public Vector2 GetPoint(float height)
        {
            Vector2 middle = Target.Position;
            float reach = MathF.Max(0.5f * TargetHeight - _kAimMargin, 0f);
            return middle with { Y = height.Clamped(middle.Y - reach, middle.Y + reach) };
        }
    }
}
