namespace Engine.Effects;

/// <summary>Provides information about the shapes that effects are drawn with.</summary>
interface IShapeSource
{
    /// <summary>
    /// Returns the number of tones of a shape such as "effects/shapes.svg#star". Each tone is a separate sprite ("…#star/0"). A painted
    /// shape is a single sprite in its own colors.
    /// </summary>
    int CountTones(string shape, bool isPainted);
}
