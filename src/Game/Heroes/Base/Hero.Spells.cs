namespace Brimquaver.Heroes;

/// <summary>The hero casts everything as a spell. Here he gets his spells, and plays his part when one is cast.</summary>
public abstract partial class Hero
{
    const float _kAirJumpCooldown = 1.1f;
    const float _kAirJumpForce = 15.5f;

    /// <summary>In the order in which he got them.</summary>
    readonly List<Spell> _spells = [];

    /// <summary>The attack of his kind. Known before he wakes, since an extra shot is the same attack.</summary>
    public virtual (string MagicPath, float Cooldown) AttackInfo => ("", 0f);

    /// <summary>Jumps off the air. Those from the ground are free.</summary>
    public Spell? JumpSpell { get; private set; }

    public Spell? AttackSpell { get; private set; }

    /// <summary>In the order of their buttons.</summary>
    public List<Spell> GetAbilitySpells() => _spells.FindAll(static spell => spell.Type == Spell.SpellType.ABILITY);

    /// <summary>An ability that he finds on the way.</summary>
    public void AddAbility(LibAbility.Data ability) => _spells.Add(new Spell(ability, this));

    /// <summary>A spell is about to be cast.</summary>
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
                SetAttackAngle(aim.Target.Position);
            }
            AnimateAttack();
        }
    }

    /// <summary>A spell has been cast.</summary>
    public virtual void OnSpellActivated(Spell spell)
    {
        if (spell.Type == Spell.SpellType.JUMP)
        {
            JumpOffAir();
        }
        else if (spell.Type == Spell.SpellType.ABILITY && spell.IsAttack && attackAim is { } aim)
        {
            SetAttackTarget(aim.Target, aim.Damageable);
        }
    }

    /// <summary>Tells an attack where it goes and how strong it is. An omega attack is paid for here.</summary>
    public void PrepareSpellMagic(Spell spell, Magic magic, Vector2 targetPos)
    {
        if (!spell.IsAttack)
        {
            return;
        }
        // An extra shot is an omega attack always, if need be on credit.
        bool isOmega = spell.ability != null || IsManiaReady;
        PrepareMagicAttack(magic, targetPos, isOmega);
        if (isOmega)
        {
            AddMania(-_mania.Drain * (spell.ability?.maniaDrain ?? 1f), applyBoosts: false);
        }
    }

    /// <summary>Who strikes in the air doesn't fall meanwhile. Whoever rises by himself needs no help.</summary>
    public void HoldInAir(float push)
    {
        if (GPhysics is { IsGrounded: false, inertia.Y: <= 1f } physics)
        {
            physics.ResetGravity();
            physics.AddForce(push.VVector(), isSelfLimited: true);
        }
    }

    /// <summary>The hero's kind calls it when it wakes: from now on he attacks whoever comes that near.</summary>
    protected void StartAttacking(float range)
    {
        AttackSpell = new Spell(Spell.SpellType.ATTACK, this, AttackInfo.Cooldown, AttackInfo.MagicPath);
        _spells.Add(AttackSpell);
        AddCircleAutoAim(AttackSpell, range);
    }

    /// <summary>Hands the attack what only the hero's kind knows.</summary>
    protected virtual void PrepareMagicAttack(Magic magic, Vector2 targetPos, bool isOmega)
    {
    }

    protected virtual void AnimateAttack()
    {
    }

    void WakeSpells()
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

    void JumpOffAir()
    {
        AddBuff(new Buff(0.4f, new Buff.FieldOp(4.5f, ValueComp.OpType.ADD), Buff.UnitFieldType.SPEED_AIR));
        GPhysics?.ResetGravity();
        GPhysics?.AddForce(_kAirJumpForce.VVector(), isSelfLimited: true);
    }
}
