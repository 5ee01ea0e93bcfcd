namespace Engine.Effects;

/// <summary>Computes how particles move after being emitted.</summary>
sealed class Flight(LayerReader text)
{
    readonly Amount _sway = text.Amount("sway", "0");
    readonly Amount _rise = text.Amount("rise", "0");
    readonly Amount _pull = text.Amount("pull", "0");
    readonly float _gravity = text.Number("gravity", 0f);
    readonly float _drag = text.Number("drag", 0f);

    /// <summary>Returns a particle's world position and velocity at an age in seconds.</summary>
    /// <param name="home">The transform from particle space to world space.</param>
    /// <param name="target">The world position that "pull" draws the particle to.</param>
    public (Vector2 Position, Vector2 Speed) Follow(in Particle particle, in Matrix3x2 home, float age, Vector2 target, float[] numbers)
    {
        float time = age / particle.Life;
        float slowed = _drag > 0f ? MathF.Exp(-_drag * age) : 1f;
        float way = _drag > 0f ? (1f - slowed) / _drag : age;
        Vector2 extra = new(_sway.At(time, particle.Share, numbers), _rise.At(time, particle.Share, numbers));
        Vector2 position = Vector2.Transform(particle.Start + particle.Speed * way + extra, home) + particle.Shift + particle.Drift * age;
        Vector2 speed = Vector2.TransformNormal(particle.Speed, home) * slowed + particle.Drift;
        if (_gravity != 0f)
        {
            float fall = _gravity * Layer.ScaleOf(home) * age;
            position.Y -= fall * age / 2f;
            speed.Y -= fall;
        }
        return (Vector2.Lerp(position, target, _pull.At(time, particle.Share, numbers)), speed);
    }
}
