namespace Engine.Effects;

/// <summary>The surface that effects draw on: the game's batch, or the content builder's checker.</summary>
interface IEffectCanvas
{
    /// <summary>World units per pixel. Thinner bands are faded instead, to avoid aliasing.</summary>
    float PixelSize { get; }

    /// <summary>Draws a sprite in a unit square centered on the origin.</summary>
    /// <param name="picture">The index into <see cref="Effect.Pictures"/>.</param>
    void DrawPicture(int picture, in Matrix3x2 place, Color color);

    /// <summary>Draws the segment of a band between two cross sections. A null sprite gives a plain band.</summary>
    /// <param name="isSoft">True to fade a plain band from its center to its edges.</param>
    void DrawBand(int? picture, bool isSoft, in BandLine from, in BandLine to);
}

/// <summary>A cross section of a band.</summary>
/// <param name="Along">The texture coordinate along the band, from 0 to 1.</param>
readonly record struct BandLine(Vector2 Left, Vector2 Right, float Along, Color Color)
{
    public static BandLine Between(in BandLine from, in BandLine to, float share)
    {
        return new BandLine(
            Vector2.Lerp(from.Left, to.Left, share),
            Vector2.Lerp(from.Right, to.Right, share),
            float.Lerp(from.Along, to.Along, share),
            Color.Mix(from.Color, to.Color, share));
    }

    /// <summary>Returns a copy with an offset subtracted from <see cref="Along"/>.</summary>
    public BandLine Back(float beginning)
    {
        return this with { Along = Along - beginning };
    }

    /// <summary>Returns the part between two fractions of the width, measured from right to left.</summary>
    public BandLine Narrowed(float from, float to)
    {
        return this with { Right = Vector2.Lerp(Right, Left, from), Left = Vector2.Lerp(Right, Left, to) };
    }
}
