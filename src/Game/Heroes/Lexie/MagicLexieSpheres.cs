namespace Brimquaver.Heroes;

/// <summary>
/// The spheres that orbit Lexie in rings and damage what they touch. The more there are, the faster they orbit and the sooner they
/// expire.
/// </summary>
public sealed partial class MagicLexieSpheres : Magic
{
    /// <summary>Seconds between two spheres expiring, while there are fewer than five.</summary>
    const float _kSphereLifetime = 1.7f;

    const int _kSpheresPerRing = 10;
    const int _kLastRing = 4;
    const float _kFirstRadius = 3.5f;
    const float _kRingDistance = 0.75f;

    /// <summary>Seconds from the last sphere's end until the magic sleeps.</summary>
    const float _kSleepDelay = 1f;

    static readonly IReadOnlyList<MagicPoolTier> _kReusability = [new(0, 5f)];

    HeroLexie.SkinType _prefSkin;

    readonly Stack<SphereInfo> _spheres = [];
    readonly List<SFXPlayer> _sfxLoops = [];
    GameController.DelayedTask? _sleepTask;
    float _angle;
    float _sphereLifeLeft;

    public override IReadOnlyList<MagicPoolTier> Reusability => _kReusability;

    public void CreateSpheres(int count, int dmg)
    {
        _dmg = dmg;
        _sleepTask?.Cancel();
        _sleepTask = null;
        if (_spheres.Count == 0)
        {
            _sphereLifeLeft = _kSphereLifetime;
        }
        for (int i = 0; i < count; i++)
        {
            _spheres.Push(MakeSphere(ownerUnit!.Center()));
        }
        OnCountChanged();
    }

    /// <summary>Removes spheres, newest first.</summary>
    public void DestroySpheres(int count)
    {
        if (_spheres.Count == 0)
        {
            return;
        }
        for (int i = Math.Min(count, _spheres.Count); i > 0; i--)
        {
            EndSphere(_spheres.Pop());
        }
        OnCountChanged();
        if (_spheres.Count == 0)
        {
            _sleepTask ??= Delay(_kSleepDelay, Hybernate);
        }
    }

    protected override void OnFixedStep()
    {
        if (!ownerUnit.Exists())
        {
            DestroySpheres(_spheres.Count);
            return;
        }
        float delta = TimeX.fdtHero;
        _angle = (_angle + delta * (10f * _spheres.Count + 225f)) % 360f;
        MoveSpheres(ownerUnit.Center(), delta);
        _sphereLifeLeft -= (_spheres.Count / 5 + 1) * delta;
        if (_sphereLifeLeft < 0f)
        {
            _sphereLifeLeft = _kSphereLifetime;
            DestroySpheres(1);
        }
    }

    void MoveSpheres(Vector2 center, float delta)
    {
        int order = _spheres.Count;
        foreach (SphereInfo sphere in _spheres)
        {
            order--;
            int ring = Math.Min(order / _kSpheresPerRing, _kLastRing);
            sphere.distance = Utils.lerp(sphere.distance, _kFirstRadius + _kRingDistance * ring, (4f * delta).Clamp01());
            sphere.angle = Utils.lerp(sphere.angle, sphere.targetAngle, (3f * delta).Clamp01());
            sphere.rb.MoveTo(center + sphere.distance.HVector().Rotate(sphere.angle + _angle));
        }
    }

    void OnCountChanged()
    {
        SpreadSpheres();
        UpdateHum();
    }

    /// <summary>Assigns each sphere its angle. The first ring is always spaced evenly, and each further ring is offset by half a gap.</summary>
    void SpreadSpheres()
    {
        int order = _spheres.Count;
        foreach (SphereInfo sphere in _spheres)
        {
            order--;
            int ring = order / _kSpheresPerRing;
            int inRing = ring == 0 ? Math.Min(_spheres.Count, _kSpheresPerRing) : _kSpheresPerRing;
            sphere.targetAngle = 18f * ring + 360f / inRing * (inRing - order % _kSpheresPerRing);
        }
    }

    /// <summary>Plays one hum loop per four spheres, up to three.</summary>
    void UpdateHum()
    {
        int wanted = Math.Min((_spheres.Count + 3) / 4, 3);
        while (_sfxLoops.Count < wanted && SFX.PlayLoop("sphere_hum") is { } loop)
        {
            _sfxLoops.Add(loop);
        }
        while (_sfxLoops.Count > wanted)
        {
            _sfxLoops.PopLast().Stop();
        }
    }

    void Hybernate()
    {
        _sleepTask = null;
        if (OwnerHero is HeroLexie lexie)
        {
            lexie.magicSpheres = null;
        }
        Sleep();
    }
}
