/*
 * Keeps a circular region centered on the owner and burns the enemies in it every quarter of a
 * second. OnExecute shares one dictionary between the region and _inside, and each fixed step
 * moves the body, then walks a copy of that dictionary to burn, explode or drop each enemy.
 * _timeSpendInSphere keeps time per collider, so enemies are burned on their own schedules. The
 * magic sleeps once its owner hero no longer exists.
 */
using static Brimquaver.Combat.VFXHitEffect.EffectColor;

namespace Brimquaver.Heroes;

/// <summary>The radiance boost: a sphere of light around the hero that damages the enemies inside it over time.</summary>
public sealed class MagicBoostRadiance : Magic, IExplosiveMagic
{
    const float _kDmgPeriod = 0.25f;
    const float _kRadius = 2.6f;

    /// <summary>Random offset of the hit effect from the enemy's center.</summary>
    const float _kSpread = 0.25f;

    static readonly IReadOnlyList<MagicPoolTier> _kReusability = [new(0, 5f)];

    readonly ContactTimer _timeSpendInSphere = new(_kDmgPeriod);

    /// <summary>A per-step copy of the enemies inside, because hits may remove them.</summary>
    readonly List<KeyValuePair<Collider, NPC>> _enemiesInFrame = [];

    EffectRenderer _prefVisuals = null!;

    Body _rb = null!;
    Dictionary<Collider, NPC> _inside = [];

    public override IReadOnlyList<MagicPoolTier> Reusability => _kReusability;

    /// <param name="value">Damage per second.</param>
    public void SetDmg(int value) => _dmg = (_kDmgPeriod * value).Round();

    public bool ContainsNPC(NPC npc) => npc.Physics is { } physics && _inside.ContainsKey(physics.Collider);

    protected override void OnCreated() => _rb = Get<Body>()!;

    protected override void OnExecute(ExecuteParams? executeParams)
    {
        base.OnExecute(executeParams);
        // The damage arrives here per second and leaves per period: 40 becomes 0.25 * 40 = 10.
        // Converting an already converted value would shrink it again, so SetDmg must be given a
        // per-second value.
        SetDmg(_dmg);
        _timeSpendInSphere.Clear();
        RegionNotifier region = Get<RegionNotifier>()!;
        region.Clear();
        // The region and this field hold the same dictionary, so removing an entry in OnFixedStep
        // also removes it for the region. A new one per execution leaves no enemies over from the
        // last use.
        _inside = region.Add<NPC>().objectsInRegion = [];
        OpenRegion(Get<Collider>()!);
        _prefVisuals.Get<TransformMagnet>()!.prefTarget = ownerGo?.Transform;
        _prefVisuals.Play();
    }

    protected override void PlaySFX() => SFX.PlayAt("boost_radiance", Transform.Position);

    protected override void OnFixedStep()
    {
        if (OwnerHero is not { } hero || !hero.Exists())
        {
            Sleep();
            return;
        }
        _rb.MoveTo(hero.Center());
        _enemiesInFrame.Clear();
        _enemiesInFrame.AddRange(_inside);
        foreach ((Collider collider, NPC npc) in _enemiesInFrame)
        {
            if (!npc.Exists())
            {
                _inside.Remove(collider);
            }
            else if (npc.CanDamage())
            {
                // The timer advances only while the enemy can be damaged. Its result is the number
                // of hits due in this step, which Burn merges into one.
                Burn(npc, _timeSpendInSphere.Count(collider, TimeX.fdtHero));
            }
            else if (npc.IsDizzy)
            {
                // Reached only by an enemy that exists but can't be damaged, such as a dizzy one
                // that may be ready to explode.
                npc.TryExplode(this);
            }
        }
    }

    void Burn(NPC npc, int times)
    {
        // Skips steps in which no hit is due, and damage so low that it rounds to zero: 1 per
        // second gives 0.25 per period, thus 0.
        if (_dmg * times > 0)
        {
            Vector2 place = ToHitPos(_rb.Position, npc.Center().InCircle(_kSpread));
            DealDmg(npc, _rb.Position, place, _dmg * times, ORANGE);
        }
    }

    [Template(AddressLib.Level.Hero.magicBoostRadiance)]
    static void Build(GameObject root)
    {
        root.AddFreeBody();
        root.AddRegion(Shape.Circle(_kRadius));
        MagicBoostRadiance magic = root.Add<MagicBoostRadiance>();
        magic.timeLayer = TimeX.TimeLayer.HERO;
        magic._prefVisuals = root.AddEffect("radiance");
        magic._prefVisuals.GameObject.Add<TransformMagnet>();
    }
}
