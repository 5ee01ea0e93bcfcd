using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Graphics;

/// <summary>Makes pictures half as wide and high.</summary>
static class Halving
{
    /// <summary>
    /// Each pixel becomes the average of four. A last odd row or column is left out. Fast from its first call on, since all of the
    /// game's start waits for it.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static byte[] Halve(ReadOnlySpan<byte> pixels, int width, int height)
    {
        byte[] halved = new byte[width / 2 * (height / 2) * 4];
        ReadOnlySpan<uint> from = MemoryMarshal.Cast<byte, uint>(pixels);
        Span<uint> to = MemoryMarshal.Cast<byte, uint>(halved.AsSpan());
        for (int y = 0; y < height / 2; y++)
        {
            ReadOnlySpan<uint> upper = from.Slice(y * 2 * width, width);
            ReadOnlySpan<uint> lower = from.Slice((y * 2 + 1) * width, width);
            Span<uint> row = to.Slice(y * (width / 2), width / 2);
            for (int x = 0; x < row.Length; x++)
            {
                // Rounded up once and down once, so that nothing gets darker on the whole.
                uint left = RoundUp(upper[x * 2], lower[x * 2]);
                uint right = RoundUp(upper[x * 2 + 1], lower[x * 2 + 1]);
                row[x] = RoundDown(left, right);
            }
        }
        return halved;
    }

    /// <summary>The average of all four bytes at once.</summary>
    static uint RoundDown(uint one, uint other)
    {
        return (one & other) + ((one ^ other) >> 1 & 0x7f7f7f7f);
    }

    static uint RoundUp(uint one, uint other)
    {
        return (one | other) - ((one ^ other) >> 1 & 0x7f7f7f7f);
    }
}
