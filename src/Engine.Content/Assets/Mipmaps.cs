using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Assets;

/// <summary>Generates mipmaps on the CPU, because some drivers take longer for it than all the rest of startup.</summary>
static class Mipmaps
{
    /// <summary>The number of mip levels below full size: enough for sprites at quarter size, without neighbors bleeding into each other.</summary>
    public const int Times = 2;

    /// <summary>
    /// Halves an image with a 2x2 box filter, dropping a last odd row or column. Skips tiered compilation because startup waits for it.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void Halve(ReadOnlySpan<byte> pixels, int width, Span<byte> halved)
    {
        ReadOnlySpan<uint> from = MemoryMarshal.Cast<byte, uint>(pixels);
        Span<uint> to = MemoryMarshal.Cast<byte, uint>(halved);
        for (int y = 0; y < from.Length / width / 2; y++)
        {
            ReadOnlySpan<uint> upper = from.Slice(y * 2 * width, width);
            ReadOnlySpan<uint> lower = from.Slice((y * 2 + 1) * width, width);
            Span<uint> row = to.Slice(y * (width / 2), width / 2);
            for (int x = 0; x < row.Length; x++)
            {
                // Round up once and down once so that the image does not darken.
                uint left = RoundUp(upper[x * 2], lower[x * 2]);
                uint right = RoundUp(upper[x * 2 + 1], lower[x * 2 + 1]);
                row[x] = RoundDown(left, right);
            }
        }
    }

    /// <summary>Averages all four channels at once, rounding down.</summary>
    static uint RoundDown(uint one, uint other)
    {
        return (one & other) + ((one ^ other) >> 1 & 0x7f7f7f7f);
    }

    static uint RoundUp(uint one, uint other)
    {
        return (one | other) - ((one ^ other) >> 1 & 0x7f7f7f7f);
    }
}
