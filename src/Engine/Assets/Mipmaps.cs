using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Assets;

/// <summary>
/// Makes pictures half as wide and high. Graphics cards could do it too, but some drivers take longer over it than over all the rest
/// of the start.
/// </summary>
static class Mipmaps
{
    /// <summary>How often pages are halved: enough for figures at a quarter of their size, and neighbours on a page stay apart.</summary>
    public const int Times = 2;

    /// <summary>
    /// Each pixel becomes the average of four. A last odd row or column is left out. Fast from its first call on, since all of the
    /// game's start waits for it.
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
                // Rounded up once and down once, so that nothing gets darker on the whole.
                uint left = RoundUp(upper[x * 2], lower[x * 2]);
                uint right = RoundUp(upper[x * 2 + 1], lower[x * 2 + 1]);
                row[x] = RoundDown(left, right);
            }
        }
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
