namespace Brimquaver.Heroes;

/// <summary>
/// A clove that flies in a bow and bursts into a cloud of gas. The burst hits once, and the cloud stings whoever stays. How the cloud
/// works stands in a file of its own.
/// </summary>
public sealed partial class MagicGarlicAttack : Magic
{
    public const float kRange = 6.25f;

    /// <summary>The bow of a shot, as a share of its way.</summary>
    const float _kBow = 0.3f;

    const float _kFlySpeed = 12f;

    /// <summary>Between the middles of the clouds of an omega attack.</summary>
    const float _kRingRadius = 4.6875f;

    static readonly IReadOnlyList<MagicPoolTier> _kReusability = [new(0, 20f)];

    EffectRenderer _prefBullet = null!;
    EffectRenderer _prefMuzzleFlash = null!;

    LaunchData? _launchData;

    public override IReadOnlyList<MagicPoolTier> Reusability => _kReusability;

    /// <param name="isOmegaBoom">Six more clouds will surround the first.</param>
    public void SetLaunchData(Vector2 from, Vector2 to, bool isOmegaBoom)
    {
        _launchData = new LaunchData(from, to, IsBendUp: true, isOmegaBoom ? () => LaunchRing(to) : null);
    }

    protected override void OnCreated() => _region = Get<Collider>()!;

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
        // Over the straight way, wherever it leads.
        Vector2 bow = _kBow * way.Rotate(way.X < 0f == launch.IsBendUp ? -90f : 90f);
        float length = (way.Length() / _kFlySpeed).Sqr().Max(0.01f);
        Play(new AnimXPosition(
            length, _prefBullet.Transform, launch.From, launch.To, UMath.Easing.LINEAR, MagicParts.MakeBow(bow), isFixedUpdate: false)
        {
            isWorldPos = true,
            onCompleted = () =>
            {
                _prefBullet.Stop();
                Burst();
                launch.OnExploded?.Invoke();
            },
        });
    }

    /// <summary>Three shots fly outward, and each sends one on along the ring.</summary>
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

    /// <param name="IsBendUp">On which side of the straight way the shot flies.</param>
    sealed record LaunchData(Vector2 From, Vector2 To, bool IsBendUp, Action? OnExploded);
}
