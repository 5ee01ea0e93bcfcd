namespace Brimquaver.Heroes;

/// <summary>
/// Something that the hero can cast: his attack, his jump or an ability. It stores charges, and each comes back after a cooldown, one
/// after the other.
/// </summary>
public sealed partial class Spell
{
    public enum SpellType
    {
        ATTACK = 0,
        JUMP = 1,
        ABILITY = 2,
    }

    /// <summary>So near to its end a cooldown is over. Many small steps don't add up exactly.</summary>
    const float _kTolerance = 0.001f;

    public int charges = 1;

    /// <summary>How fast charges come back.</summary>
    public readonly FloatComp cdMult = new(1f);

    /// <param name="magicPath">Left out for a spell without a magic.</param>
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

    /// <summary>Of one charge, in seconds.</summary>
    public float Cooldown { get; set; }

    /// <summary>Of all charges that are missing.</summary>
    public float CooldownLeft { get; private set; }

    /// <summary>Until the next charge is back.</summary>
    public float ChargeCooldownLeft => CooldownLeft % Cooldown;

    /// <summary>The hero's attack, whether he makes it by himself or as an extra shot.</summary>
    public bool IsAttack => Type == SpellType.ATTACK || ability?.type == LibAbility.Type.EXTRA_SHOT;

    /// <summary>No charge is left.</summary>
    public bool HasCD() => CooldownLeft >= Cooldown * (charges - 1) + _kTolerance;

    public int ChargesLeft() => charges - ((CooldownLeft - _kTolerance) / Cooldown).CeilToInt();

    public void Tick(float delta) => CooldownLeft = MathF.Max(CooldownLeft - cdMult.Value * delta, 0f);
}
