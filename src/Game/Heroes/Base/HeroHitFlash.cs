namespace Brimquaver.Heroes;

/// <summary>Flashes the hero red and shakes the drawing after a hit. The body and the weapon stay in place.</summary>
sealed class HeroHitFlash : Component
{
    const float _kFlashTime = 0.28f;
    const float _kShakeTime = 0.15f;

    /// <summary>Maximum shake offset in world units.</summary>
    const float _kShakeWidth = 0.22f;

    /// <summary>The lost fraction of the full health that gives the strongest flash and shake.</summary>
    const float _kStrongestHit = 0.12f;

    static readonly FRange _kPower = new(0.35f, 1f);

    public SkeletonAnimation prefSpine = null!;

    float _power;

    /// <summary>Seconds since the last hit.</summary>
    float _age;

    protected override void OnCreated() => Get<Hero>()!.delOnDamageTaken += OnHit;

    protected override void OnFrame()
    {
        if (_power <= 0f)
        {
            return;
        }
        _age += TimeX.dtHero;
        float swing = MathF.Sin((_age / _kShakeTime).Clamp01() * 3f * MathF.PI);
        prefSpine.DrawOffset = (_power * _kShakeWidth * swing).HVector();
        float glow = _power * (1f - _age / _kFlashTime).Clamp01();
        prefSpine.Tint = new ColorF(1f, 1f - 0.5f * glow, 1f - 0.5f * glow);
        prefSpine.BlackTint = glow > 0f ? new ColorF(0.55f * glow, 0.05f * glow, 0.05f * glow) : null;
        if (glow <= 0f)
        {
            _power = 0f;
        }
    }

    void OnHit(DamageInfo info, int healthDmg, int shieldDmg)
    {
        if (healthDmg + shieldDmg > 0)
        {
            float share = (healthDmg + shieldDmg) / (_kStrongestHit * Get<Hero>()!.MaxHealth);
            _power = _kPower.Between(share.Clamp01());
            _age = 0f;
        }
    }
}
