namespace Engine.Effects;

/// <summary>What a layer draws: one picture or several, each in a cell, and each in one or more tones from outside to inside.</summary>
/// <param name="First">Its first picture among those of the effect. The tones of a cell follow each other.</param>
/// <param name="IsLight">A soft round light, which is measured by its radius.</param>
readonly record struct Shape(int First, int Cells, int Tones, bool IsLight = false)
{
    /// <summary>Units of the world for a cell of size 1.</summary>
    public float Unit => IsLight ? 2f : 1f;

    public int PictureOf(int cell, int tone)
    {
        return First + cell * Tones + tone;
    }
}
