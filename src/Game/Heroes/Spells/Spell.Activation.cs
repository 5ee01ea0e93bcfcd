namespace Brimquaver.Heroes;

// Casting a spell, and the conditions for it.
public sealed partial class Spell
{
    /// <summary>Upward speed above which an air jump is refused.</summary>
    const float _kMaxRiseSpeed = 10.5f;

    /// <summary>Minimum milliseconds between two casts, to ignore accidental double presses.</summary>
    const double _kExtraShotPause = 60;
    const double _kDashPause = 124;

    /// <summary>Monotonic timestamp of the last cast, or null before the first.</summary>
    long? _executedTs;

    /// <summary>True while the hero rises too fast for an air jump.</summary>
    public bool IsRisingTooFast => Owner.GPhysics!.inertia.Y > _kMaxRiseSpeed;

    /// <summary>Casts the spell. Returns false, changing nothing, if it can't be cast now.</summary>
    /// <param name="vector">The target's position, or the direction in which the player is pointing.</param>
    public bool Activate(Vector2 vector)
    {
        if (Type == SpellType.JUMP && Owner.GPhysics!.CanJump())
        {
            // A jump from the ground uses no charge.
            Owner.GPhysics.TryJump();
            return true;
        }
        if (Type == SpellType.JUMP && IsRisingTooFast || HasCD() || !TryUseAbility(ref vector))
        {
            return false;
        }
        _executedTs = Owner.Loop.Clock.GetTimestamp();
        Owner.OnSpellActivating(this);
        CooldownLeft += Cooldown;
        if (MagicPath != "")
        {
            Cast(vector);
        }
        Owner.OnSpellActivated(this);
        return true;
    }

    /// <summary>
    /// Checks an ability's own conditions and grants its bonus mania, which may then pay for the cast. Returns true if it can be cast.
    /// </summary>
    bool TryUseAbility(ref Vector2 vector)
    {
        if (ability == null)
        {
            return true;
        }
        bool isPossible = ability.type switch
        {
            LibAbility.Type.EXTRA_SHOT => GetMillisecondsSinceCast() >= _kExtraShotPause && Owner.TryExtraAttack(out vector),
            LibAbility.Type.SUN_RAYS => MagicAbilitySunRays.HasTargets(),
            LibAbility.Type.DASH => GetMillisecondsSinceCast() > _kDashPause,
            _ => true,
        };
        if (isPossible)
        {
            Owner.AddMania(ability.bonusMania, applyBoosts: true);
        }
        return isPossible;
    }

    void Cast(Vector2 vector)
    {
        Magic magic = MagicControl.I!.Prepare(MagicPath, Owner.GameObject, Owner.Transform.Position, this);
        Owner.PrepareSpellMagic(this, magic, vector);
        magic.Execute(Owner.data!.GetDmg().Main);
    }

    /// <summary>Returns the milliseconds since the last cast.</summary>
    double GetMillisecondsSinceCast()
    {
        return _executedTs is { } executedTs
            ? Owner.Loop.Clock.GetElapsedTime(executedTs).TotalMilliseconds
            : double.PositiveInfinity;
    }
}
