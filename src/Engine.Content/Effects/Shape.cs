namespace Engine.Effects;

/// <summary>The sprites that a layer draws: one or more frames (cells), each with one or more tones from outermost to innermost.</summary>
/// <param name="First">The index of its first sprite in the effect. The tones of a frame are consecutive.</param>
/// <param name="IsLight">True for the soft round glow, whose size is a radius.</param>
readonly record struct Shape(int First, int Cells, int Tones, bool IsLight = false)
{
    /// <summary>The width in world units at size 1.</summary>
    public float Unit => IsLight ? 2f : 1f;

    public int PictureOf(int cell, int tone)
    {
        return First + cell * Tones + tone;
    }
}
