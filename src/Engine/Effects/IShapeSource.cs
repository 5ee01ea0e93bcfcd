namespace Engine.Effects;

/// <summary>Knows the drawings that effects are made of.</summary>
interface IShapeSource
{
    /// <summary>
    /// How many tones a shape has, such as "effects/shapes.svg#star". Each has a picture of its own, called "…#star/0". A painted
    /// shape is one picture in its own colours.
    /// </summary>
    int CountTones(string shape, bool isPainted);
}
