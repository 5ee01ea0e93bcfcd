namespace Engine.Graphics;

/// <summary>Something with a position in the draw order.</summary>
public interface ISorted
{
    /// <summary>The sorting layer. Layer 0 is drawn first, at the back.</summary>
    byte SortingLayer { get; set; }

    /// <summary>The order within the layer. Higher values are drawn in front.</summary>
    int Order { get; set; }
}
