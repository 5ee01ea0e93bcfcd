namespace Engine.Graphics;

/// <summary>How a texture stores its pixels.</summary>
public enum TextureFormat
{
    /// <summary>Premultiplied RGBA.</summary>
    Rgba,

    /// <summary>Premultiplied RGBA with mipmaps, which keep sprites from shimmering at half size or less.</summary>
    RgbaWithMipmaps,

    /// <summary>One byte per pixel, drawn as white of that opacity.</summary>
    Alpha,
}
