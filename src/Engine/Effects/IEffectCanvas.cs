namespace Engine.Effects;

/// <summary>What effects are drawn on: the picture of the game, or whatever a check wants to see.</summary>
interface IEffectCanvas
{
    /// <summary>Units of the world for each pixel: thinner things are drawn paler, for otherwise they would show in dots.</summary>
    float PixelSize { get; }

    /// <summary>Draws a picture into a cell of one unit around its middle.</summary>
    /// <param name="picture">Its place in <see cref="Effect.Pictures"/>.</param>
    void DrawPicture(int picture, in Matrix3x2 place, Color color);

    /// <summary>Draws a piece of a band between two lines across it. Without a picture it is plain.</summary>
    /// <param name="isSoft">A plain band fades from its middle to its edges.</param>
    void DrawBand(int? picture, bool isSoft, in BandLine from, in BandLine to);
}

/// <summary>A line across a band.</summary>
/// <param name="Along">From 0, where the picture of the band begins, to 1.</param>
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

    /// <summary>The same line, with its place along the band counted from another beginning.</summary>
    public BandLine Back(float beginning)
    {
        return this with { Along = Along - beginning };
    }

    /// <summary>The part of the line between two shares of it, from right to left.</summary>
    public BandLine Narrowed(float from, float to)
    {
        return this with { Right = Vector2.Lerp(Right, Left, from), Left = Vector2.Lerp(Right, Left, to) };
    }
}
