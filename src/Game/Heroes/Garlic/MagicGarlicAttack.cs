namespace Brimquaver.Heroes;

/// <summary>Garlic's shot, which flies in an arc and bursts into a cloud of gas. The burst hits once, and the cloud deals damage over time.</summary>
public sealed partial class MagicGarlicAttack : Magic
{
    public const float kRange = 6.25f;

    /// <summary>Height of the arc, as a fraction of the shot's length.</summary>
    const float _kArcHeight = 0.3f;

    const float _kFlySpeed = 12f;

    /// <summary>Distance between the centers of an omega attack's clouds.</summary>
    const float _kRingRadius = 4.6875f;

    static readonly IReadOnlyList<MagicPoolTier> _kReusability = [new(0, 20f)];

    EffectRenderer _prefBullet = null!;
    EffectRenderer _prefMuzzleFlash = null!;

    LaunchData? _launchData;
    AnimXPosition _flight = null!;

    /// <summary>What follows the burst of the shot in flight.</summary>
    Action? _onExploded;

    public override IReadOnlyList<MagicPoolTier> Reusability => _kReusability;

    /// <param name="isOmegaBoom">True to surround the first cloud with six more.</param>
    public void SetLaunchData(Vector2 from, Vector2 to, bool isOmegaBoom)
    {
        _launchData = new LaunchData(from, to, IsBendUp: true, isOmegaBoom ? () => LaunchRing(to) : null);
    }

    protected override void OnCreated()
    {
        _region = Get<Collider>()!;
        _flight = new AnimXPosition(
            length: 1f, _prefBullet.Transform, Vector2.Zero, Vector2.Zero, UMath.Easing.LINEAR, MagicParts.MakeBow(Vector2.Zero), isFixedUpdate: false)
        {
            isWorldPos = true,
            onCompleted = Land,
        };
        SetUpCloud();
    }

    protected override void OnExecute(ExecuteParams? executeParams)
    {
        if (OwnerHero is not HeroGarlic garlic || _launchData is not { } launch)
        {
            Sleep();
            return;
        }
        _launchData = null;
        _garlic = garlic;
        base.OnExecute(executeParams);
        Launch(launch);
    }

    void Launch(LaunchData launch)
    {
        SFX.PlayAt("gas_shot", launch.From);
        Transform.Position = launch.To;
        Vector2 way = launch.To - launch.From;
        _prefMuzzleFlash.Transform.Position = _prefBullet.Transform.Position = launch.From;
        _prefMuzzleFlash.Transform.Rotation = way.Angle();
        _prefMuzzleFlash.Play();
        _prefBullet.Play();
        // Bend to the requested side, whether the shot goes left or right.
        Vector2 arc = _kArcHeight * way.Rotate(way.X < 0f == launch.IsBendUp ? -90f : 90f);
        _flight.steps[0].SetBow(launch.From, launch.To, arc);
        _flight.steps[0].length = (way.Length() / _kFlySpeed).Sqr().Max(0.01f);
        _flight.length = _flight.steps[0].startTime + _flight.steps[0].length;
        _onExploded = launch.OnExploded;
        Play(_flight);
    }

    void Land()
    {
        _prefBullet.Stop();
        Burst();
        _onExploded?.Invoke();
    }

    /// <summary>Fires three shots outward, each of which fires another along the ring.</summary>
    void LaunchRing(Vector2 center)
    {
        for (int i = 0; i < 3; i++)
        {
            float angle = 90f + 120f * i;
            Vector2 first = center + _kRingRadius.HVector().Rotate(angle);
            Vector2 second = center + _kRingRadius.HVector().Rotate(angle + 60f);
            bool isBendUp = i > 0;
            LaunchNext(center, new LaunchData(center, first, IsBendUp: true, () => LaunchNext(center, new LaunchData(first, second, isBendUp, null))));
        }
    }

    void LaunchNext(Vector2 center, LaunchData launch)
    {
        MagicGarlicAttack next = (MagicGarlicAttack)MagicControl.I!.Prepare(path, ownerGo, center, spell);
        next._launchData = launch;
        next.Execute(_dmg);
    }

    [Template(AddressLib.Level.Hero.magicGarlicAttack)]
    static void Build(GameObject root)
    {
        root.AddFreeBody();
        root.AddRegion(Shape.Circle(_kCloudRadius));
        MagicGarlicAttack magic = root.Add<MagicGarlicAttack>();
        magic.timeLayer = TimeX.TimeLayer.HERO;
        magic._prefCloud = root.AddEffect("garlic_cloud");

        // Behind enemies and platforms, which several clouds would hide.
        magic._prefCloud.SortingLayerBehind = (byte)GValues.sLayerBgInteract.layerOrder;
        magic._prefMuzzleFlash = root.AddEffect("garlic_muzzle");
        magic._prefBullet = root.AddEffect("garlic_shot");
    }

    /// <summary>A shot's path, and what follows its burst.</summary>
    /// <param name="IsBendUp">True if the shot arcs above the straight line, false if below.</param>
    readonly record struct LaunchData(Vector2 From, Vector2 To, bool IsBendUp, Action? OnExploded);
}
