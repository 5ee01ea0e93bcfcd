namespace Engine.Effects;

/// <summary>
/// Changes the particle layers of one player's effect from code, where a parameter in the effect's file is not enough.
/// The argument "layer" is the "name" of a layer; null means every particle layer. Changes apply to particles born afterwards.
/// </summary>
public static class UParticles
{
    /// <summary>Sets the effect's length from its next start on. Layers with a length of their own keep it.</summary>
    public static void SetDuration(this EffectPlayer effect, float duration) => effect.Customize().Duration = duration;

    /// <summary>Sets whether the effect loops, from its next start on.</summary>
    public static void SetLoop(this EffectPlayer effect, bool isLoop) => effect.Customize().IsLooping = isLoop;

    public static void SetStartLifeTime(this EffectPlayer effect, float time, string? layer = null) =>
        Change(effect, layer, particles => particles.Emission.Life = new Amount(time));

    public static void SetStartSpeed(this EffectPlayer effect, float value, string? layer = null) =>
        Change(effect, layer, particles => particles.Emission.Speed = new Amount(value));

    public static void SetStartRotation(this EffectPlayer effect, float degrees, string? layer = null) =>
        Change(effect, layer, particles => particles.Emission.Angle = new Amount(degrees));

    /// <summary>Sets the width and the height.</summary>
    public static void SetStart3DSize(this EffectPlayer effect, Vector2 size, string? layer = null) =>
        Change(effect, layer, particles => (particles.Emission.Size, particles.Aspect) = (new Amount(size.X), size.X == 0f ? 1f : size.Y / size.X));

    public static void SetEmissionCount(this EffectPlayer effect, float countPerSecond, string? layer = null) =>
        Change(effect, layer, particles => particles.Rate = new Amount(countPerSecond));

    /// <summary>Sets how often the burst of a layer is emitted; at least once.</summary>
    public static void SetEmissionCycles(this EffectPlayer effect, int count, string? layer = null) =>
        Change(effect, layer, particles => particles.BurstCycles = Math.Max(count, 1));

    public static void SetEmissionBurstCount(this EffectPlayer effect, int count, string? layer = null) =>
        Change(effect, layer, particles => particles.BurstCount = new Amount(count));

    /// <summary>Sets a velocity that is added to that of every particle.</summary>
    public static void SetVelocityLinearSpeedMultiplier(this EffectPlayer effect, Vector2 velocity, string? layer = null) =>
        Change(effect, layer, particles => particles.Emission.Velocity = velocity);

    public static void SetVelocityLinearSpeedX(this EffectPlayer effect, float value, string? layer = null) =>
        Change(effect, layer, particles => particles.Emission.Velocity = particles.Emission.Velocity with { X = value });

    /// <summary>Scales the area in which particles are born, not the particles.</summary>
    public static void SetShapeScale(this EffectPlayer effect, Vector2 scale, string? layer = null) =>
        Change(effect, layer, particles => particles.Emission.ShapeScale = scale);

    public static void SetShapeScaleX(this EffectPlayer effect, float value, string? layer = null) =>
        Change(effect, layer, particles => particles.Emission.ShapeScale = particles.Emission.ShapeScale with { X = value });

    public static void SetShapePosition(this EffectPlayer effect, Vector2 position, string? layer = null) =>
        Change(effect, layer, particles => particles.Emission.ShapePosition = position);

    public static void SetShapePositionX(this EffectPlayer effect, float value, string? layer = null) =>
        Change(effect, layer, particles => particles.Emission.ShapePosition = particles.Emission.ShapePosition with { X = value });

    public static void SetShapeRotation(this EffectPlayer effect, float degrees, string? layer = null) =>
        Change(effect, layer, particles => particles.Emission.ShapeRotation = degrees);

    /// <summary>Sets the emitting part of the radius: 0 is the rim only, 1 the whole disc.</summary>
    public static void SetShapeRadiusThikness(this EffectPlayer effect, float value, string? layer = null) =>
        Change(effect, layer, particles => particles.Emission.Thickness = Math.Clamp(value, 0f, 1f));

    public static (float Min, float Max) GetDelay(this EffectPlayer effect, string? layer = null) =>
        Read(effect, layer, static particles => particles.Delay);

    public static (float Min, float Max) GetLifetime(this EffectPlayer effect, string? layer = null) =>
        Read(effect, layer, static particles => particles.Emission.Life);

    public static (float Min, float Max) GetEmissionRate(this EffectPlayer effect, string? layer = null) =>
        Read(effect, layer, static particles => particles.Rate);

    /// <summary>Returns the emission rate like <see cref="GetEmissionRate"/>. Despite its name, it changes nothing.</summary>
    public static (float Min, float Max) SetCurveMultiplier(this EffectPlayer effect, string? layer = null) => effect.GetEmissionRate(layer);

    /// <summary>Describes a particle of the first matching layer, or returns null if there is none.</summary>
    public static ParticleSample? SampleParticle(this EffectPlayer effect, string? layer = null) => Find(effect, layer).FirstOrDefault()?.Sample();

    static IEnumerable<ParticleLayer> Find(EffectPlayer effect, string? layer)
    {
        return effect.Customize().Layers.OfType<ParticleLayer>().Where(particles => layer == null || particles.Name == layer);
    }

    static void Change(EffectPlayer effect, string? layer, Action<ParticleLayer> change)
    {
        foreach (ParticleLayer particles in Find(effect, layer))
        {
            change(particles);
            particles.Reserve();
        }
    }

    /// <summary>Reads from the first matching layer. A missing layer or setting gives (0, 0).</summary>
    static (float Min, float Max) Read(EffectPlayer effect, string? layer, Func<ParticleLayer, Amount?> setting)
    {
        return Find(effect, layer).Select(setting).FirstOrDefault()?.GetCurveMinMax(effect.Customize().Numbers) ?? default;
    }
}
