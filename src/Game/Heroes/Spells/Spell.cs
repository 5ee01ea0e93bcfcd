namespace Brimquaver.Heroes;

/// <summary>Something that the hero can cast: the attack, the air jump or an ability. It holds charges, which recharge one at a time.</summary>
public sealed partial class Spell
{
    /// <summary>The role of a spell.</summary>
    public enum SpellType
    {
        ATTACK = 0,
        JUMP = 1,
        ABILITY = 2,
    }

    /// <summary>A cooldown this close to zero counts as over, to absorb floating-point error.</summary>
    const float _kTolerance = 0.001f;

    public int charges = 1;

    /// <summary>Multiplier of the recharge speed.</summary>
    public readonly FloatComp cdMult = new(1f);

    /// <param name="magicPath">The magic to spawn, or empty for none.</param>
    public Spell(SpellType type, Hero owner, float cooldown, string magicPath = "")
    {
        Type = type;
        Owner = owner;
        Cooldown = cooldown;
        MagicPath = magicPath;
    }

    public Spell(LibAbility.Data ability, Hero owner)
        : this(SpellType.ABILITY, owner, ability.GetCooldown(owner.AttackInfo), ability.GetMagicPath(owner.AttackInfo))
    {
        this.ability = ability;
        charges = ability.AMeta.charges;
    }

    public SpellType Type { get; }

    public Hero Owner { get; }

    public LibAbility.Data? ability { get; }

    public string MagicPath { get; set; }

    /// <summary>Seconds to recharge one charge.</summary>
    public float Cooldown { get; set; }

    /// <summary>Seconds until all charges are back.</summary>
    public float CooldownLeft { get; private set; }

    /// <summary>Seconds until the next charge is back.</summary>
    public float ChargeCooldownLeft => CooldownLeft % Cooldown;

    /// <summary>True for the hero's attack, whether automatic or an extra shot.</summary>
    public bool IsAttack => Type == SpellType.ATTACK || ability?.type == LibAbility.Type.EXTRA_SHOT;

    /// <summary>Returns true if no charge is left.</summary>
    public bool HasCD() => CooldownLeft >= Cooldown * (charges - 1) + _kTolerance;

    public int ChargesLeft() => charges - ((CooldownLeft - _kTolerance) / Cooldown).CeilToInt();

    public void Tick(float delta) => CooldownLeft = MathF.Max(CooldownLeft - cdMult.Value * delta, 0f);
}
