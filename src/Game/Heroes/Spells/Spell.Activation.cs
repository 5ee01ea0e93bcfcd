namespace Brimquaver.Heroes;

public sealed partial class Spell
{
    /// <summary>Rising faster than this, the hero can't jump off the air.</summary>
    const float _kFastestRise = 10.5f;

    /// <summary>Guards against a finger that trembles, in milliseconds.</summary>
    const double _kExtraShotPause = 60;
    const double _kDashPause = 124;

    /// <summary>On a clock that nobody sets back.</summary>
    long? _executedTs;

    /// <summary>Answers false when the spell can't be cast now. Then nothing has changed.</summary>
    /// <param name="vector">Where the target is, or the direction in which the player points.</param>
    public bool Activate(Vector2 vector)
    {
        if (Type == SpellType.JUMP && Owner.GPhysics!.CanJump())
        {
            // From the ground a jump costs nothing.
            Owner.GPhysics.TryJump();
            return true;
        }
        bool isRising = Type == SpellType.JUMP && Owner.GPhysics!.inertia.Y > _kFastestRise;
        if (isRising || HasCD() || !TryUseAbility(ref vector))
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

    /// <summary>Abilities have conditions of their own. Using one gives mania, which may already pay for it.</summary>
    bool TryUseAbility(ref Vector2 vector)
    {
        if (ability == null)
        {
            return true;
        }
        bool isPossible = ability.type switch
        {
            LibAbility.Type.EXTRA_SHOT => GetPause() >= _kExtraShotPause && Owner.TryExtraAttack(out vector),
            LibAbility.Type.SUN_RAYS => MagicAbilitySunRays.HasTargets(),
            LibAbility.Type.DASH => GetPause() > _kDashPause,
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

    /// <summary>Since the spell was last cast, in milliseconds.</summary>
    double GetPause()
    {
        return _executedTs is { } executedTs
            ? Owner.Loop.Clock.GetElapsedTime(executedTs).TotalMilliseconds
            : double.PositiveInfinity;
    }
}
