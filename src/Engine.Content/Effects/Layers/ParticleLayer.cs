/*
 * Reads a particle emitter's settings from the effect's text and draws its particles. Draw derives
 * each picture, transform and color from a particle's age, so a frame does not depend on the one
 * before it. PlaceOf takes the particle's space from HomeOf, gets position and speed from the
 * flight, and then builds the sprite's axes. The first _count entries of _particles are the ones
 * drawn, and OnCopied gives each copy of the layer its own array.
 */
using System.Globalization;

namespace Engine.Effects;

/// <summary>A particle emitter. A particle's random values depend on its index, not on the frame in which it was emitted.</summary>
sealed partial class ParticleLayer : Layer
{
    readonly Shape _shape;
    readonly Flight _flight;
    readonly Space _space;
    readonly Amount _grow;
    readonly Amount _wide;
    readonly Amount _tall;
    readonly float _stretch;
    readonly bool _isFacing;
    readonly Sequence _sequence;
    readonly float _rateOfCells;
    Particle[] _particles;
    int _count;

    public ParticleLayer(LayerReader text, Shape shape) : base(text, text.Paints(shape.Tones))
    {
        _shape = shape;
        IsAdded |= shape.IsLight;
        Emission = new ParticleEmission(text, shape.Cells);
        _flight = new Flight(text);
        _space = Enum.Parse<Space>(text.Find("space") ?? "effect", ignoreCase: true);
        _grow = text.Amount("grow", "1");
        _wide = text.Amount("wide", "1");
        _tall = text.Amount("tall", "1");
        _stretch = text.Number("stretch", 0f);
        // Stretching lengthens the sprite along its velocity, so a positive stretch turns facing
        // on even without "face".
        _isFacing = text.IsSet("face") || _stretch > 0f;
        (_sequence, _rateOfCells) = text.Find("frames") switch
        {
            null or "random" => (Sequence.None, 0f),
            "life" => (Sequence.Life, 0f),
            string rate => (Sequence.Rate, float.Parse(rate, CultureInfo.InvariantCulture)),
        };
        BurstCount = text.MaybeAmount("burst");
        BurstCycles = (int)text.Number("times", 1f);
        _every = text.Number("every", 0.1f);
        Rate = text.MaybeAmount("rate");
        _waits = text.IsSet("waits");
        SubEmitter = text.Find("ends");
        // The capacity is fixed here. Without "most" it is estimated from the default parameter
        // values, so numbers set later on a running effect do not enlarge it.
        _particles = new Particle[(int)text.Number("most", CountMost([.. text.Parameters.Numbers]))];
    }

    /// <summary>The space in which particles are simulated.</summary>
    enum Space
    {
        Effect,

        /// <summary>Particles stay where they were emitted.</summary>
        World,

        /// <summary>Particles follow <see cref="RunningEffect.Slide"/>.</summary>
        Slide,
    }

    /// <summary>How a particle cycles through the frames of its shape.</summary>
    enum Sequence
    {
        /// <summary>It keeps one random frame.</summary>
        None,

        /// <summary>It plays all frames once over its lifetime.</summary>
        Life,

        /// <summary>It loops at a fixed frame rate.</summary>
        Rate,
    }

    /// <summary>The name of the layer that bursts where this layer's particles expire, or null.</summary>
    public string? SubEmitter { get; }

    /// <summary>True if the layer has a burst, which a sub-emitter needs.</summary>
    public bool CanBeSubEmitter => BurstCount != null;

    /// <summary>
    /// In effect space a layer that is gone ends at once, even with particles left. In the other
    /// spaces the remaining particles must expire first.
    /// </summary>
    public override bool IsOver => _count == 0 && (IsStopped || !IsLooping && Time >= Length) || IsGone && _space == Space.Effect;

    public override void Draw(IEffectCanvas canvas)
    {
        // Each transform is computed once and reused for every tone.
        Span<Matrix3x2> places = stackalloc Matrix3x2[_count];
        for (int i = 0; i < _count; i++)
        {
            places[i] = PlaceOf(_particles[i]);
        }
        // Tones are the outer loop, so the outer tones of all particles lie below every inner
        // tone. Swapping the loops would let one particle's rim cover its neighbor's core.
        for (int tone = 0; tone < Tones; tone++)
        {
            for (int i = 0; i < _count; i++)
            {
                ref readonly Particle particle = ref _particles[i];
                float time = (Time - particle.Born) / particle.Life;
                // Only particles in effect space fade with the layer; those in other spaces keep
                // their own alpha.
                float strength = AlphaAt(time, particle.Share) * (_space == Space.Effect ? Strength : 1f);
                canvas.DrawPicture(_shape.PictureOf(CellOf(particle), tone), places[i], ColorAt(tone, time, strength));
            }
        }
    }

    protected override void OnCopied()
    {
        _particles = new Particle[_particles.Length];
        Emission = Emission.Copy();
    }

    int CellOf(in Particle particle)
    {
        // With 4 cells, Life shows cell 2 at half the lifetime, and the cap keeps cell 3 at its
        // very end, where the product is 4. Rate starts from the particle's own cell: at 10 frames
        // per second, cell 3 and age 0.25 give 5.5, hence cell 1.
        float age = Time - particle.Born;
        return _sequence switch
        {
            Sequence.Life => Math.Min((int)(age / particle.Life * _shape.Cells), _shape.Cells - 1),
            Sequence.Rate => (int)(age * _rateOfCells + particle.Cell) % _shape.Cells,
            _ => particle.Cell,
        };
    }

    Matrix3x2 PlaceOf(in Particle particle)
    {
        float[] numbers = Owner.Numbers;
        float age = Time - particle.Born;
        float time = age / particle.Life;
        Matrix3x2 home = HomeOf(particle);
        (Vector2 position, Vector2 speed) = _flight.Follow(particle, home, age, Owner.Target, numbers);
        float size = particle.Size * _grow.At(time, particle.Share, numbers) * _shape.Unit;
        float wide = size * _wide.At(time, particle.Share, numbers);
        float tall = size * Aspect * _tall.At(time, particle.Share, numbers);
        Vector2 right;
        Vector2 up;
        if (_isFacing)
        {
            // Align the sprite with the velocity and stretch it with the speed.
            float scale = ScaleOf(home);
            float length = speed.Length();
            // A particle that hardly moves has no usable direction, so it points along the x axis
            // instead of dividing by nearly zero.
            right = length > 1e-4f ? speed / length * scale : new Vector2(scale, 0f);
            up = new Vector2(-right.Y, right.X);
            // Dividing by the scale keeps the stretch the same for an enlarged effect: stretch
            // 0.5, speed 4 and scale 2 double the width.
            wide *= 1f + _stretch * length / MathF.Max(scale, 1e-4f);
        }
        else
        {
            (float sine, float cosine) = MathF.SinCos(float.DegreesToRadians(particle.Angle + particle.Spin * age));
            // Rotates within the axes of home, so that its rotation, mirroring and uneven scale
            // carry over. At 90 degrees, right becomes home's second axis and up its negated
            // first.
            right = new Vector2(home.M11 * cosine + home.M21 * sine, home.M12 * cosine + home.M22 * sine);
            up = new Vector2(home.M21 * cosine - home.M11 * sine, home.M22 * cosine - home.M12 * sine);
        }
        return new Matrix3x2(right.X * wide, right.Y * wide, up.X * tall, up.Y * tall, position.X, position.Y);
    }

    /// <summary>
    /// Effect space uses the layer's present place, so its particles move along with it. The others
    /// start from the transform stored in the particle, and Slide is applied after it.
    /// </summary>
    Matrix3x2 HomeOf(in Particle particle)
    {
        return _space switch
        {
            Space.Effect => Place,
            Space.Slide => particle.Home * Owner.Slide,
            _ => particle.Home,
        };
    }
}
