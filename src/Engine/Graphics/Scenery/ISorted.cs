namespace Engine.Graphics;

/// <summary>Something that lies in front of some things and behind others.</summary>
public interface ISorted
{
    /// <summary>0 lies behind all others.</summary>
    byte SortingLayer { get; set; }

    /// <summary>Within the layer; what has a higher number lies in front.</summary>
    int Order { get; set; }
}
