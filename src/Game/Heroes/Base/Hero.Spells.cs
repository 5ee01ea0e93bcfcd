namespace Brimquaver.Heroes;

// The hero's spells (attack, air jump and abilities) and the callbacks of a cast.
public abstract partial class Hero
{
    const float _kAirJumpCooldown = 1.1f;
    const float _kAirJumpForce = 15.5f;

    /// <summary>All spells, in the order they were added.</summary>
    readonly List<Spell> _spells = [];

    /// <summary>The attack's magic and cooldown. It must work before the hero is initialized, because the extra shot ability reuses it.</summary>
    public virtual (string MagicPath, float Cooldown) AttackInfo => ("", 0f);

    /// <summary>The air jump. Jumps from the ground use no charge.</summary>
    public Spell? JumpSpell { get; private set; }

    public Spell? AttackSpell { get; private set; }

    /// <summary>Returns the abilities in the order of their buttons.</summary>
    public List<Spell> GetAbilitySpells() => _spells.FindAll(static spell => spell.Type == Spell.SpellType.ABILITY);

    /// <summary>Adds an ability to the hero's spells.</summary>
    public void AddAbility(LibAbility.Data ability) => _spells.Add(new Spell(ability, this));

    /// <summary>Called just before a spell is cast.</summary>
    public virtual void OnSpellActivating(Spell spell)
    {
        if (spell.Type == Spell.SpellType.JUMP)
        {
            AnimateDoubleJump();
        }
        else if (spell.IsAttack)
        {
            if (attackAim is { } aim)
            {
                SetAttackAngle(aim.GetPoint(Transform.Position.Y));
            }
            AnimateAttack();
        }
    }

    /// <summary>Called after a spell has been cast.</summary>
    public virtual void OnSpellActivated(Spell spell)
    {
        if (spell.Type == Spell.SpellType.JUMP)
        {
            AirJump();
        }
        else if (spell.Type == Spell.SpellType.ABILITY && spell.IsAttack && attackAim is { } aim)
        {
            SetAttackTarget(aim.Target, aim.Damageable);
        }
    }

    /// <summary>Passes the target to an attack's magic, decides whether it is an omega attack, and spends the mania if so.</summary>
    public void PrepareSpellMagic(Spell spell, Magic magic, Vector2 targetPos)
    {
        if (!spell.IsAttack)
        {
            return;
        }
        // An extra shot is always an omega attack, even if mania goes negative.
        bool isOmega = spell.ability != null || IsManiaReady;
        PrepareMagicAttack(magic, targetPos, isOmega);
        if (isOmega)
        {
            AddMania(-_mania.Drain * (spell.ability?.maniaDrain ?? 1f), applyBoosts: false);
        }
    }

    /// <summary>Gives a hero who attacks in the air a small upward push, unless the hero is already rising.</summary>
    public void HoldInAir(float push)
    {
        if (GPhysics is { IsGrounded: false, inertia.Y: <= 1f } physics)
        {
            physics.ResetGravity();
            physics.AddForce(push.VVector(), isSelfLimited: true);
        }
    }

    /// <summary>Creates the attack spell and casts it automatically at targets within <paramref name="range"/>.</summary>
    protected void StartAttacking(float range)
    {
        AttackSpell = new Spell(Spell.SpellType.ATTACK, this, AttackInfo.Cooldown, AttackInfo.MagicPath);
        _spells.Add(AttackSpell);
        AddCircleAutoAim(AttackSpell, range);
    }

    /// <summary>Override to configure the hero's own attack magic before it executes.</summary>
    protected virtual void PrepareMagicAttack(Magic magic, Vector2 targetPos, bool isOmega)
    {
    }

    protected virtual void AnimateAttack()
    {
    }

    void InitSpells()
    {
        JumpSpell = new Spell(Spell.SpellType.JUMP, this, _kAirJumpCooldown);
        _spells.Add(JumpSpell);
        foreach (LibAbility.Data ability in LevelSquad.I.abilities)
        {
            AddAbility(ability);
        }
    }

    void TickSpells(float delta)
    {
        foreach (Spell spell in _spells)
        {
            spell.Tick(delta);
        }
    }

    void AirJump()
    {
        AddBuff(new Buff(0.4f, new Buff.FieldOp(4.5f, ValueComp.OpType.ADD), Buff.UnitFieldType.SPEED_AIR));
        GPhysics?.ResetGravity();
        GPhysics?.AddForce(_kAirJumpForce.VVector(), isSelfLimited: true);
    }
}
