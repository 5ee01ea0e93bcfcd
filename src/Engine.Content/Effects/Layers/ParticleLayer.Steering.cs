namespace Engine.Effects;

// Steering of live particles. Unlike the rest of an effect, it depends on the frame rate.
sealed partial class ParticleLayer
{
    /// <param name="seconds">The length of the next step; above 0.</param>
    public void Attract(in Attraction attraction, float seconds)
    {
        int count = attraction.MaxParticles < 0 ? _count : Math.Min(attraction.MaxParticles, _count);
        for (int i = 0; i < count; i++)
        {
            if (Time - _particles[i].Born > attraction.Delay)
            {
                Attract(ref _particles[i], attraction, seconds);
            }
        }
    }

    void Attract(ref Particle particle, in Attraction attraction, float seconds)
    {
        float age = Time - particle.Born;
        float strength = Math.Clamp(attraction.Easing(MathF.Min((age - attraction.Delay) / (particle.Life - attraction.Delay), 1f)), 0f, 1f);
        (Vector2 position, Vector2 speed) = FlightOf(particle);
        Vector2 way = attraction.Target - position;
        float left = particle.Life - age;
        float neededSpeed = way.Length() / MathF.Max(left, seconds);
        if (neededSpeed < attraction.MinSpeed)
        {
            left *= neededSpeed / attraction.MinSpeed;
            particle.Born = Time - (particle.Life - left);
        }
        Redirect(ref particle, position, Vector2.Lerp(speed, way / MathF.Max(left, seconds), strength));
    }

    /// <summary>Makes a particle fly on from a world position with a new velocity.</summary>
    void Redirect(ref Particle particle, Vector2 position, Vector2 speed)
    {
        (Vector2 oldPosition, Vector2 oldSpeed) = FlightOf(particle);
        particle.Drift += speed - oldSpeed;
        particle.Shift += position - oldPosition - (speed - oldSpeed) * (Time - particle.Born);
    }

    (Vector2 Position, Vector2 Speed) FlightOf(in Particle particle)
    {
        return _flight.Follow(particle, HomeOf(particle), Time - particle.Born, Owner.Target, Owner.Numbers);
    }
}
