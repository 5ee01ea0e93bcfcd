namespace ContentBuilder.Sounds;

/// <summary>A seeded xorshift generator, so that the same source always renders the same samples.</summary>
sealed class Rng(uint seed)
{
    uint _state = seed * 747796405u + 2891336453u | 1u;

    public uint Next()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        _state ^= _state << 5;
        return _state;
    }

    /// <summary>Returns a value from 0 to 1.</summary>
    public float Unit()
    {
        return (Next() >> 8) * (1f / 16777216f);
    }

    /// <summary>Returns a value from -1 to 1.</summary>
    public float Signed()
    {
        return Unit() * 2f - 1f;
    }

    public static uint SeedOf(string text, uint salt = 0)
    {
        uint hash = 2166136261u ^ salt * 16777619u;
        foreach (char letter in text)
        {
            hash = (hash ^ letter) * 16777619u;
        }
        return hash;
    }
}
