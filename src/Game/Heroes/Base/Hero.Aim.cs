namespace Brimquaver.Heroes;

/// <summary>Whom the hero attacks. His radar chooses, and he looks there as long as the target can be hit.</summary>
public abstract partial class Hero
{
    /// <summary>After so many seconds the hero looks for a target anew.</summary>
    const float _kAimLength = 1.1f;

    /// <summary>Nearer than this a target has no direction.</summary>
    const float _kNearestAim = 0.5f;

    GameController.DelayedTask? _disableBackwardsHitTask;

    public AutoSpellRadar? autoSpellRadar { get; private set; }

    /// <summary>Null while there is nobody, or nobody any more.</summary>
    public Aim? attackAim
    {
        get => field is { } aim && aim.Target.Exists() ? aim : null;
        private set;
    }

    public void SetAttackTarget(Transform target, IDamageable targetDamageable)
    {
        _disableBackwardsHitTask?.isValid = false;
        Forget(attackAim?.Damageable as Unit);
        attackAim = new Aim(target, targetDamageable);
        if (targetDamageable is Unit unit)
        {
            unit.delOnStateChanged += OnAimStateChanged;
            unit.delOnInvicible += OnAimInvincible;
        }
        _disableBackwardsHitTask = this.Delay(_kAimLength, ResetAim, isFixed: false, TimeX.TimeLayer.HERO);
    }

    /// <summary>Drops the target, and takes the next one at once if there is one.</summary>
    public void ResetAim()
    {
        Forget(attackAim?.Damageable as Unit);
        attackAim = null;
        autoSpellRadar?.Scan();
    }

    /// <summary>Whether an extra shot has somebody to go to, and where he is.</summary>
    public virtual bool TryExtraAttack(out Vector2 res)
    {
        if (GetAimedTarget() is { } target && autoSpellRadar?.HasTargetInZone == true)
        {
            res = target.Position;
            return true;
        }
        res = Vector2.Zero;
        return false;
    }

    /// <summary>From now on the spell is cast by itself.</summary>
    /// <param name="range">The radius in which it finds targets.</param>
    protected void AddCircleAutoAim(Spell spell, float range)
    {
        GameObject radar = Template.Find(AutoSpellRadar.kCircle)!.Make(Transform);
        autoSpellRadar = radar.Get<AutoSpellRadar>()!;
        autoSpellRadar.SetRange(range);
        autoSpellRadar.Init(spell);
    }

    /// <summary>Turns the weapon. The angle is in degrees, from 0 to 360.</summary>
    public virtual void SetAttackAngle(float angle)
    {
    }

    void SetAttackAngle(Vector2 targetPos)
    {
        Vector2 pos = Transform.Position;
        bool isNear = pos.IsNear(targetPos, _kNearestAim * _kNearestAim);
        float nearAngle = targetPos.X < pos.X ? 0f : 180f;
        SetAttackAngle(isNear ? nearAngle : pos.AngleTo(targetPos, positiveAngle: true));
    }

    /// <summary>Null while the target can't be hit, too.</summary>
    Transform? GetAimedTarget() => attackAim is { } aim && aim.Damageable.CanDamage() ? aim.Target : null;

    void FaceAim()
    {
        FacedDirectionOverride = GetAimedTarget() is { } target ? (Transform.Position.X < target.Position.X).SignI(1) : 0;
    }

    void OnAimStateChanged(Unit unit)
    {
        if (!unit.IsAlive)
        {
            ResetAim();
        }
    }

    void OnAimInvincible(Unit unit) => ResetAim();

    void Forget(Unit? unit)
    {
        unit?.delOnStateChanged -= OnAimStateChanged;
        unit?.delOnInvicible -= OnAimInvincible;
    }

    public readonly record struct Aim(Transform Target, IDamageable Damageable);
}
