namespace ContentBuilder.Drawings;

/// <summary>Antialiased dilation: grows a shape in all directions by stamping a disc on each border pixel.</summary>
static class Dilation
{
    /// <summary>Returns the dilated copy of an 8-bit coverage mask. The shape must not touch the edge of the mask.</summary>
    public static byte[] Grow(ReadOnlySpan<byte> cover, int width, float radius)
    {
        byte[] grown = cover.ToArray();
        int reach = (int)MathF.Ceiling(radius);
        float[] disc = MakeDisc(radius, reach);
        int height = cover.Length / width;
        for (int y = 1; y < height - 1; y++)
        {
            for (int x = 1; x < width - 1; x++)
            {
                int at = y * width + x;
                if (cover[at] > 0 && IsBorder(cover, at, width))
                {
                    Stamp(grown, width, height, x, y, disc, reach, cover[at] / 255f);
                }
            }
        }
        return grown;
    }

    static bool IsBorder(ReadOnlySpan<byte> cover, int at, int width)
    {
        return cover[at] < 255 || cover[at - 1] < 255 || cover[at + 1] < 255 || cover[at - width] < 255 || cover[at + width] < 255;
    }

    /// <summary>Returns each pixel's signed distance to the edge of a disc, positive inside.</summary>
    static float[] MakeDisc(float radius, int reach)
    {
        int size = 2 * reach + 1;
        float[] disc = new float[size * size];
        for (int i = 0; i < disc.Length; i++)
        {
            (int y, int x) = Math.DivRem(i, size);
            disc[i] = radius - MathF.Sqrt((x - reach) * (x - reach) + (y - reach) * (y - reach));
        }
        return disc;
    }

    /// <param name="share">The border pixel's coverage, 0 to 1. Half coverage reaches half a pixel less far.</param>
    static void Stamp(byte[] grown, int width, int height, int x, int y, float[] disc, int reach, float share)
    {
        int size = 2 * reach + 1;
        int top = Math.Max(y - reach, 0);
        int bottom = Math.Min(y + reach, height - 1);
        int left = Math.Max(x - reach, 0);
        int right = Math.Min(x + reach, width - 1);
        for (int row = top; row <= bottom; row++)
        {
            int inDisc = (row - y + reach) * size - x + reach;
            for (int column = left; column <= right; column++)
            {
                float covered = disc[inDisc + column] + share;
                ref byte pixel = ref grown[row * width + column];
                if (covered * 255f > pixel)
                {
                    pixel = (byte)(MathF.Min(covered, 1f) * 255f);
                }
            }
        }
    }
}
