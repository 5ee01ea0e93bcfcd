using static Brimquaver.Combat.VFXHitEffect.EffectColor;

namespace Brimquaver.Heroes;

/// <summary>A fire that sticks to an enemy and damages it four times.</summary>
public sealed class MagicPhoenixBurn : Magic
{
    const int _kTicks = 4;
    const float _kPeriod = 0.5f;
    const float _kLength = 3f;

    /// <summary>Seconds from the fire's end until the magic sleeps. Pending ticks still hit a target that was only briefly invulnerable.</summary>
    const float _kAfterglow = 3f;

    /// <summary>Maximum offset of the fire from the enemy's center.</summary>
    const float _kSpread = 0.76f;
    const float _kHitSpread = 0.3f;

    static readonly IReadOnlyList<MagicPoolTier> _kReusability = [new(0, 10f), new(10, 2f)];

    EffectRenderer _prefIdle = null!;
    EffectRenderer _prefExplosion = null!;

    Unit? _targetUnit;
    Vector2 _offset;
    bool _isDying;
    int _ticksLeft;
    Action? _burn;

    public override IReadOnlyList<MagicPoolTier> Reusability => _kReusability;

    public void SetUnit(Unit unit)
    {
        _targetUnit = unit;
        _offset = URandom.InCircle(_kSpread);
        Transform.LocalScale = new Vector2(unit is NPC npc ? npc.EffectsScale : 1f);
    }

    /// <summary>Starts the fire. The damage passed in is the total of all ticks.</summary>
    protected override void OnExecute(ExecuteParams? executeParams)
    {
        base.OnExecute(executeParams);
        _isDying = false;
        _prefIdle.Play();
        _ticksLeft = _kTicks;
        for (int i = 1; i <= _kTicks; i++)
        {
            Delay(_kPeriod * i, _burn ??= Burn);
        }
        Delay(_kLength, Hybernate);
    }

    protected override void PlaySFX() => SFX.PlayAt("burn", Transform.Position);

    protected override void OnFrame()
    {
        if (!_targetUnit.Exists() || !_targetUnit.IsAlive || !_targetUnit.CanDamage())
        {
            Hybernate();
        }
        if (_targetUnit.Exists())
        {
            Transform.Position = _targetUnit.Transform.Position + _offset;
        }
    }

    void Burn()
    {
        bool isLast = --_ticksLeft == 0;
        bool isHit = _targetUnit.Exists()
            && DealDmg(_targetUnit, _targetUnit.Center().InCircle(_kHitSpread), _targetUnit.Center(), _dmg / _kTicks, ORANGE);
        if (isHit && !_isDying)
        {
            SFX.PlayAt("burn", Transform.Position);
            _prefExplosion.Play();
        }
        if (!isHit || isLast)
        {
            _prefIdle.Stop();
        }
    }

    void Hybernate()
    {
        if (!_isDying.Block(true))
        {
            _prefIdle.Stop();
            Delay(_kAfterglow, () =>
            {
                _targetUnit = null;
                Sleep();
            });
        }
    }

    [Template(AddressLib.Level.Hero.magicPhoenixBurn)]
    static void BuildDefault(GameObject root) => Build(root, look: "");

    [Template(AddressLib.Level.Hero.magicPhoenixBurn + "_FROZEN")]
    static void BuildFrozen(GameObject root) => Build(root, look: "_frozen");

    static void Build(GameObject root, string look)
    {
        MagicPhoenixBurn magic = root.Add<MagicPhoenixBurn>();
        magic.timeLayer = TimeX.TimeLayer.HERO;
        magic._prefIdle = root.AddEffect($"phoenix_burn{look}");
        magic._prefExplosion = root.AddEffect($"phoenix_burn_tick{look}");
    }
}
