using System.Buffers;
using SkiaSharp;

namespace Engine.Text;

/// <summary>The Skia objects with which one thread rasterizes glyphs. They are reused, because zooming texts need many glyphs.</summary>
sealed class GlyphBrush
{
    SKBitmap? _bitmap;
    SKCanvas? _canvas;

    public SKFont Font { get; } = new() { Hinting = SKFontHinting.None, Subpixel = true };

    public SKPaint Paint { get; } = new() { Color = SKColors.White, IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };

    /// <summary>Returns an empty, untransformed canvas that is clipped to a size.</summary>
    public SKCanvas ClearCanvas(int width, int height)
    {
        if (_canvas == null || _bitmap!.Width < width || _bitmap.Height < height)
        {
            int side = (int)BitOperations.RoundUpToPowerOf2((uint)Math.Max(width, height));
            _canvas?.Dispose();
            _bitmap?.Dispose();
            _bitmap = new SKBitmap(side, side, SKColorType.Alpha8, SKAlphaType.Premul);
            _canvas = new SKCanvas(_bitmap);
        }
        _canvas.RestoreToCount(1);
        _canvas.Save();
        _canvas.ClipRect(new SKRect(0f, 0f, width, height));
        _canvas.Clear(SKColors.Transparent);
        return _canvas;
    }

    /// <summary>Returns the canvas's pixels in an array from the shared pool.</summary>
    public byte[] CopyRows(int width, int height)
    {
        byte[] rows = ArrayPool<byte>.Shared.Rent(width * height);
        ReadOnlySpan<byte> pixels = _bitmap!.GetPixelSpan();
        for (int y = 0; y < height; y++)
        {
            pixels.Slice(y * _bitmap.RowBytes, width).CopyTo(rows.AsSpan(y * width));
        }
        return rows;
    }
}
