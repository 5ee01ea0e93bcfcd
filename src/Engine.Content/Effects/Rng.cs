namespace Engine.Effects;

/// <summary>A small deterministic xorshift random number generator.</summary>
struct Rng(uint seed)
{
    uint _state = seed | 1;

    /// <summary>Returns a number from 0 (inclusive) to 1 (exclusive).</summary>
    public float Next()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        _state ^= _state << 5;
        return (_state >> 8) / 16777216f;
    }

    /// <summary>Derives an independent seed from a base seed and an index.</summary>
    public static uint Seed(uint seed, int number)
    {
        uint mixed = (seed + (uint)number * 2654435761) ^ 0x9e3779b9;
        mixed = (mixed ^ mixed >> 16) * 0x85ebca6b;
        mixed = (mixed ^ mixed >> 13) * 0xc2b2ae35;
        return mixed ^ mixed >> 16;
    }
}
