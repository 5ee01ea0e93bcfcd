namespace Brimquaver.Heroes;

/// <summary>Looks for targets around the hero, aims at the nearest, and casts a spell at it whenever there is a charge.</summary>
public sealed class AutoSpellRadar : Component
{
    public enum RadarType
    {
        CIRCLE = 0,
        MELEE = 1,
        INFINITY = 2,
        SEMI_MELEE_CIRCLES = 3,
    }

    /// <summary>The template.</summary>
    public const string kCircle = "Assets/Prefabs/Level/Hero/AutoSpellRadarCircle";

    /// <summary>The radius of the circle at its own size.</summary>
    const float _kCircleRange = 3.3f;

    /// <summary>Squared, like all distances here. Nobody is aimed at from farther away.</summary>
    const float _kFarthest = 1000f;

    /// <summary>So much nearer another target must be to be taken instead: more if the hero aims already.</summary>
    const float _kMargin = 0.1f;
    const float _kAimedMargin = 1f;

    /// <summary>Of the outline, in degrees a second.</summary>
    const float _kTurnSpeed = 12f;

    /// <summary>By the radar's own collider and the one inside it. Of equally near ones the first to come is taken.</summary>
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

    /// <summary>Only to the eye: it goes on searching.</summary>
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
            _spell.Activate(target.Target.Position);
        }
    }

    protected override void OnFrame() => Transform.Children[0].LocalRotation -= _kTurnSpeed * TimeX.dtHero;

    protected override void OnFixedStep() => Scan();

    Hero.Aim? FindTarget(Vector2 from, Hero.Aim? aim)
    {
        float margin = aim == null ? _kMargin : _kAimedMargin;
        float best = aim is { } aimed ? from.SqrDistTo(aimed.Target.Position) + margin + 1f : _kFarthest;
        Hero.Aim? target = null;
        foreach (((_, Collider inside), IDamageable enemy) in _enemies)
        {
            // Who has just gone is reported after this step.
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
