using System.Runtime.InteropServices;

namespace Engine.Assets;

/// <summary>The conspicuous checkerboard that replaces a missing or damaged sprite.</summary>
static class Placeholder
{
    const int CellSize = 16;

    static readonly Color _light = Color.Parse("#ffc95c");
    static readonly Color _dark = Color.Parse("#53201c");

    /// <summary>Fills RGBA pixels with the checkerboard.</summary>
    public static void Paint(Span<byte> pixels, int width)
    {
        Span<uint> colors = MemoryMarshal.Cast<byte, uint>(pixels);
        for (int i = 0; i < colors.Length; i++)
        {
            (int y, int x) = Math.DivRem(i, width);
            colors[i] = ((x / CellSize + y / CellSize) % 2 == 0 ? _light : _dark).Packed;
        }
    }
}
