using System.Runtime.InteropServices;

namespace Engine.Assets;

/// <summary>What is seen where a picture is missing or damaged: checks that nobody overlooks.</summary>
static class Placeholder
{
    const int Check = 16;

    static readonly Color _light = Color.Parse("#ffc95c");
    static readonly Color _dark = Color.Parse("#53201c");

    /// <summary>Covers rows of pixels, four bytes each.</summary>
    public static void Paint(Span<byte> pixels, int width)
    {
        Span<uint> colors = MemoryMarshal.Cast<byte, uint>(pixels);
        for (int i = 0; i < colors.Length; i++)
        {
            (int y, int x) = Math.DivRem(i, width);
            colors[i] = ((x / Check + y / Check) % 2 == 0 ? _light : _dark).Packed;
        }
    }
}
