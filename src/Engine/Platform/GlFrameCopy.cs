/*
 * Copies the framebuffer into a texture that stays bound to its own unit for shaders to sample.
 * The constructor creates the texture without storage, and Keep allocates that when the size
 * changes, then copies the pixels. Both switch the active unit and must end with Unbind, or later
 * texture calls would hit this unit.
 */
using Silk.NET.OpenGL;

namespace Engine.Platform;

/// <summary>A copy of the current framebuffer, for materials that distort the background.</summary>
sealed unsafe class GlFrameCopy : IDisposable
{
    readonly GL _gl;
    readonly uint _texture;
    int _width;
    int _height;

    public GlFrameCopy(GL gl)
    {
        _gl = gl;
        _texture = gl.GenTexture();
        Bind();
        // The default minifying filter needs mipmaps, which this texture lacks, so it would be
        // incomplete without this.
        SetParameter(TextureParameterName.TextureMinFilter, GLEnum.Linear);
        SetParameter(TextureParameterName.TextureMagFilter, GLEnum.Linear);
        // Lookups shifted past the border repeat the edge pixels instead of wrapping around.
        SetParameter(TextureParameterName.TextureWrapS, GLEnum.ClampToEdge);
        SetParameter(TextureParameterName.TextureWrapT, GLEnum.ClampToEdge);
        Unbind();
    }

    public void Keep(int width, int height)
    {
        Bind();
        if (width != _width || height != _height)
        {
            _gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)width, (uint)height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
            _width = width;
            _height = height;
        }
        _gl.CopyTexSubImage2D(TextureTarget.Texture2D, 0, 0, 0, 0, 0, (uint)width, (uint)height);
        Unbind();
    }

    public void Dispose()
    {
        _gl.DeleteTexture(_texture);
    }

    void Bind()
    {
        _gl.ActiveTexture(TextureUnit.Texture0 + GlProgram.BehindUnit);
        _gl.BindTexture(TextureTarget.Texture2D, _texture);
    }

    /// <summary>Reactivates the atlas texture unit. The copy stays bound to its own unit.</summary>
    void Unbind()
    {
        _gl.ActiveTexture(TextureUnit.Texture0 + GlProgram.PagesUnit);
    }

    void SetParameter(TextureParameterName name, GLEnum value)
    {
        _gl.TexParameter(TextureTarget.Texture2D, name, (int)value);
    }
}
