namespace Brimquaver.Heroes;

/// <summary>The hero's auto-attack. It tracks the targets in range, aims at the nearest and casts a spell whenever a charge is ready.</summary>
public sealed class AutoSpellRadar : Component
{
    /// <summary>The shape of a radar's range.</summary>
    public enum RadarType
    {
        CIRCLE = 0,
        MELEE = 1,
        INFINITY = 2,
        SEMI_MELEE_CIRCLES = 3,
    }

    /// <summary>Address of the circular radar's template.</summary>
    public const string kCircle = "Assets/Prefabs/Level/Hero/AutoSpellRadarCircle";

    /// <summary>Radius of the circle at scale 1.</summary>
    const float _kCircleRange = 3.3f;

    /// <summary>Maximum squared distance to a target.</summary>
    const float _kMaxSqrDistance = 1000f;

    /// <summary>
    /// How much closer, in squared distance, another target must be to win. <see cref="_kAimedMargin"/> applies when the hero already
    /// has a target.
    /// </summary>
    const float _kMargin = 0.1f;
    const float _kAimedMargin = 1f;

    /// <summary>Rotation of the outline, in degrees per second.</summary>
    const float _kTurnSpeed = 12f;

    /// <summary>The targets in range, keyed by the radar's collider and theirs. The order of entry breaks ties.</summary>
    readonly OrderedDictionary<(Collider Own, Collider Inside), IDamageable> _enemies = [];
    /// <summary>Describes the shape of the template. The radar itself only uses its colliders.</summary>
    public RadarType prefRadarType;

    Spell? _spell;

    public bool HasTargetInZone { get; private set; }

    public void Init(Spell spell)
    {
        _spell = spell;
        Get<RegionNotifier>()!.Add<IDamageable>(OnNPCEntered, ignoreObject: spell.Owner, exit: OnNPCLeft, callLimit: -1);
    }

    public void SetRange(float range) => Transform.LocalScale = new Vector2(range / _kCircleRange);

    /// <summary>Hides or shows the radar's sprites. A hidden radar keeps scanning.</summary>
    public void SetHidden(bool value)
    {
        foreach (SpriteRenderer renderer in GameObject.GetAllBelow<SpriteRenderer>())
        {
            renderer.Enabled = !value;
        }
    }

    public void Scan()
    {
        if (_spell == null || !_spell.Owner.Exists())
        {
            return;
        }
        Hero.Aim? aim = _spell.Owner.attackAim;
        Hero.Aim? found = FindTarget(_spell.Owner.Transform.Position, aim);
        HasTargetInZone = found != null;
        Transform.Children[0].GameObject.SetActive(aim == null && found == null);
        if (found is not { } target)
        {
            return;
        }
        if (aim?.Target != target.Target)
        {
            _spell.Owner.SetAttackTarget(target.Target, target.Damageable);
        }
        if (!_spell.HasCD())
        {
            _spell.Activate(target.GetPoint(_spell.Owner.Transform.Position.Y));
        }
    }

    protected override void OnFrame() => Transform.Children[0].LocalRotation -= _kTurnSpeed * TimeX.dtHero;

    protected override void OnFixedStep() => Scan();

    Hero.Aim? FindTarget(Vector2 from, Hero.Aim? aim)
    {
        float margin = aim == null ? _kMargin : _kAimedMargin;
        float best = aim is { } aimed ? from.SqrDistTo(aimed.Target.Position) + margin + 1f : _kMaxSqrDistance;
        Hero.Aim? target = null;
        foreach (((_, Collider inside), IDamageable enemy) in _enemies)
        {
            // A destroyed collider's exit is only reported after this step.
            if (!inside.Exists())
            {
                continue;
            }
            float distance = from.SqrDistTo(inside.Transform.Position);
            if (distance < best - margin && enemy.CanDamage())
            {
                best = distance;
                target = new Hero.Aim(inside.Transform, enemy);
            }
        }
        return target;
    }

    void OnNPCEntered(RegionNotifier.NotificationParams<IDamageable> info)
    {
        if (info.collider != null)
        {
            _enemies[(info.curCollider, info.collider)] = info.obj;
        }
    }

    void OnNPCLeft(RegionNotifier.NotificationParams<IDamageable> info)
    {
        if (info.collider != null)
        {
            _enemies.Remove((info.curCollider, info.collider));
        }
    }

    [Template(kCircle)]
    static void Build(GameObject radar)
    {
        Collider circle = radar.Add<Collider>();
        circle.Shape = Shape.Circle(_kCircleRange);
        circle.IsTrigger = true;
        radar.Add<RegionNotifier>();
        radar.Add<AutoSpellRadar>();
        AddPicture(radar, "circle");
        AddPicture(radar.AddChild("Outline"), "outline");
    }

    static void AddPicture(GameObject place, string part)
    {
        SpriteRenderer picture = place.Add<SpriteRenderer>();
        picture.Sprite = $"objects/strike-circle.svg#{part}";
        GValues.sLayerSpellsBg.AssignTo(picture, 0);
    }
}
