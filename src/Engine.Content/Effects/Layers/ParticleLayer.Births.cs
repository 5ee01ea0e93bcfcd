/*
 * Decides when particles are born and removes them when their life ends. Simulate first frees
 * expired slots, then catches up on bursts and continuous emission until the current time. Each
 * birth uses its own due time and the layer's transform at that time, so a long frame spreads
 * births as short ones would. Counters that OnStarted resets supply the seeds: odd numbers for
 * bursts, even ones for single births.
 */
namespace Engine.Effects;

// Emission and expiry of particles, independent of the frame rate.
sealed partial class ParticleLayer
{
    /// <summary>The longest time in seconds before the emission rate, which may change, is sampled again.</summary>
    const float LongestWait = 0.05f;

    readonly float _every;
    /// <summary>
    /// If set, Simulate emits nothing by itself and particles come only through BurstAt.
    /// </summary>
    readonly bool _waits;
    int _bursts;
    int _births;
    /// <summary>
    /// The layer time up to which continuous emission is settled; _owed holds the fraction of the
    /// next particle built up by then.
    /// </summary>
    float _clock;
    float _owed;

    /// <summary>Emits one burst where a particle of another layer expired.</summary>
    /// <param name="late">Seconds since that particle expired.</param>
    public void BurstAt(Vector2 position, float late, uint seed)
    {
        float scale = ScaleOf(Place);
        Burst(seed, Time - late, new Matrix3x2(scale, 0f, 0f, scale, position.X, position.Y));
    }

    public override void Simulate()
    {
        // This runs even after a stop, so that live particles still expire and trigger their
        // sub-emitter.
        RemoveExpired();
        if (_waits || IsStopped)
        {
            return;
        }
        float until = IsLooping ? Time : MathF.Min(Time, Length);
        if (BurstCount != null)
        {
            EmitBursts(until);
        }
        if (Rate != null)
        {
            EmitContinuously(Rate, until);
        }
    }

    protected override void OnStarted()
    {
        _count = 0;
        _bursts = 0;
        _births = 0;
        _clock = 0f;
        _owed = 0f;
    }

    float CountMost(float[] numbers)
    {
        // Two cycles of 20 plus 10 per second living 0.5 seconds give 40 + 5 + 2 = 47 slots.
        float atOnce = (BurstCount?.Highest(numbers) ?? 0f) * BurstCycles;
        float steadily = (Rate?.Highest(numbers) ?? 0f) * Emission.LongestLife(numbers);
        return MathF.Ceiling(atOnce + steadily) + 2f;
    }

    void RemoveExpired()
    {
        int alive = 0;
        for (int i = 0; i < _count; i++)
        {
            if (Time - _particles[i].Born < _particles[i].Life)
            {
                _particles[alive++] = _particles[i];
            }
            else
            {
                TriggerSubEmitter(_particles[i]);
            }
        }
        _count = alive;
    }

    /// <summary>Emits the bursts that are due. A looping layer repeats them in every cycle.</summary>
    void EmitBursts(float until)
    {
        while (IsLooping || _bursts < BurstCycles)
        {
            // The first division is a whole number, the cycle. With 3 bursts per cycle, a length
            // of 2 and 0.1 between bursts, burst 4 is due at 1 * 2 + 1 * 0.1 = 2.1.
            float due = _bursts / BurstCycles * Length + _bursts % BurstCycles * _every;
            if (due > until)
            {
                return;
            }
            Burst(Rng.Seed(Seed, 2 * _bursts + 1), due, PlaceAt(due));
            _bursts++;
        }
    }

    void EmitContinuously(Amount rate, float until)
    {
        while (true)
        {
            float now = rate.At(PartAt(_clock), 0f, Owner.Numbers);
            // Waits until the next particle is whole, but at most 0.05 seconds. At 10 per second,
            // two steps each add 0.5. A step that would pass the limit changes nothing and is
            // retried next frame.
            float wait = now > 0f ? MathF.Min((1f - _owed) / now, LongestWait) : LongestWait;
            if (_clock + wait > until)
            {
                return;
            }
            _clock += wait;
            _owed += now * wait;
            // The margin below 1 absorbs rounding errors in the sum.
            if (_owed > 0.999f)
            {
                _owed = 0f;
                Emit(Rng.Seed(Seed, 2 * _births), _clock, PlaceAt(_clock), 0, 1);
                _births++;
            }
        }
    }

    void Burst(uint seed, float born, in Matrix3x2 home)
    {
        int count = (int)(BurstCount!.At(0f, new Rng(seed).Next(), Owner.Numbers) + 0.5f);
        for (int i = 0; i < count; i++)
        {
            Emit(Rng.Seed(seed, i), born, home, i, count);
        }
    }

    void Emit(uint seed, float born, in Matrix3x2 home, int index, int count)
    {
        // When the buffer is full the particle is dropped, but the callers' counters still
        // advance, so later seeds stay the same.
        if (_count == _particles.Length || !IsSwitchedOn)
        {
            return;
        }
        Particle particle = Emission.Make(seed, PartAt(born), index, count, Owner.Numbers);
        particle.Born = born;
        particle.Home = _space == Space.Slide && Matrix3x2.Invert(Owner.Slide, out Matrix3x2 back) ? home * back : home;
        // After a long frame a particle may already have outlived its life; it skips the buffer
        // but still triggers the sub-emitter.
        if (Time - born < particle.Life)
        {
            _particles[_count++] = particle;
        }
        else
        {
            TriggerSubEmitter(particle);
        }
    }

    /// <summary>Triggers the sub-emitter, if any, where a particle expired.</summary>
    void TriggerSubEmitter(in Particle particle)
    {
        if (SubEmitter != null)
        {
            // The new burst is placed and timed at the moment of expiry, not at the current frame.
            float end = particle.Born + particle.Life;
            Matrix3x2 home = _space == Space.Effect ? PlaceAt(end) : HomeOf(particle);
            Vector2 position = _flight.Follow(particle, home, particle.Life, Owner.Target, Owner.Numbers).Position;
            Owner.Burst(SubEmitter, position, Time - end, particle.Seed);
        }
    }
}
