namespace Engine.Effects;

// The settings that code may change on one player's copy of the layer.
sealed partial class ParticleLayer
{
    public ParticleEmission Emission { get; private set; }

    /// <summary>Particles per second; null for none.</summary>
    public Amount? Rate { get; set; }

    /// <summary>Particles per burst; null for no bursts.</summary>
    public Amount? BurstCount { get; set; }

    public int BurstCycles { get; set; }

    /// <summary>A particle's height divided by its width.</summary>
    public float Aspect { get; set; } = 1f;

    /// <summary>Enlarges the buffer after a change that lets more particles live at once.</summary>
    public void Reserve()
    {
        int needed = (int)CountMost(Owner.Numbers);
        if (needed > _particles.Length)
        {
            Array.Resize(ref _particles, needed);
        }
    }

    /// <summary>Describes one typical particle of the layer.</summary>
    public ParticleSample Sample()
    {
        float[] numbers = Owner.Numbers;
        Particle particle = Emission.Make(seed: 1, part: 0f, index: 0, count: 1, numbers);
        return new ParticleSample(
            _shape.First,
            new Vector2(1f, Aspect) * particle.Size * _shape.Unit,
            particle.Angle,
            particle.Spin,
            particle.Life,
            Delay.GetCurveMinMax(numbers).Min,
            [.. _grow.KeyTimes.Select(time => (time, _grow.At(time, particle.Share, numbers)))],
            ColorAt(0, 0f, 1f),
            ColorAt(0, 1f, 1f),
            (AlphaAt(0f), AlphaAt(1f)),
            IsAdded);
    }
}
