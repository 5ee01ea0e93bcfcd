namespace Engine.Effects;

/// <summary>Numbers that look random and follow from a seed alone.</summary>
struct Rng(uint seed)
{
    uint _state = seed | 1;

    /// <summary>From 0 to 1, without 1.</summary>
    public float Next()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        _state ^= _state << 5;
        return (_state >> 8) / 16777216f;
    }

    /// <summary>The seed of one of many things, so that each has dice of its own, whenever it comes.</summary>
    public static uint Seed(uint seed, int number)
    {
        uint mixed = (seed + (uint)number * 2654435761) ^ 0x9e3779b9;
        mixed = (mixed ^ mixed >> 16) * 0x85ebca6b;
        mixed = (mixed ^ mixed >> 13) * 0xc2b2ae35;
        return mixed ^ mixed >> 16;
    }
}
