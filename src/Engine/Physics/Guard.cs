namespace Engine.Physics;

/// <summary>Rejects NaN and infinite arguments, which would corrupt every comparison in the world.</summary>
static class Guard
{
    public static float Finite(float value)
    {
        return float.IsFinite(value) ? value : throw new ArgumentException($"The number is not finite: {value}.");
    }

    public static Vector2 Finite(Vector2 value)
    {
        return float.IsFinite(value.X) && float.IsFinite(value.Y) ? value : throw new ArgumentException($"The vector is not finite: {value}.");
    }
}
