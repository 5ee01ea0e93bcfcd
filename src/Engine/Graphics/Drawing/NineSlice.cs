/*
 * Cuts a picture into a three-by-three grid and sends each field that has an area to the batch as
 * a separate part. The cuts are computed twice, as positions in the box and as texture
 * coordinates, and the shared row and column indices pair them up.
 */
namespace Engine.Graphics;

/// <summary>Draws nine-slice sprites: the corners keep their size while the edges and the center stretch.</summary>
public static class NineSlice
{
    public static void DrawNineSlice(this Batch batch, Picture picture, Box box, in Matrix3x2 place, in Tint tint)
    {
        Border border = picture.Border;
        float unit = picture.PixelsPerUnit;

        // If the box is smaller than the borders, scale them down uniformly.
        float fit = MathF.Min(1f, MathF.Min(box.Width * unit / (border.Left + border.Right), box.Height * unit / (border.Bottom + border.Top)));
        // With 100 pixels per unit, a box 0.2 wide spans 20 pixels. Left and right borders of 20
        // each give a fit of 0.5, so each is drawn 0.1 wide and the center column vanishes.
        float size = fit / unit;
        ReadOnlySpan<float> x = [box.Left, box.Left + border.Left * size, box.Right - border.Right * size, box.Right];
        // Runs from top to bottom, so y falls while v rises.
        ReadOnlySpan<float> y = [box.Top, box.Top - border.Top * size, box.Bottom + border.Bottom * size, box.Bottom];

        Vector4 frame = picture.Frame;
        Vector2 pixel = new(frame.Z / picture.PixelWidth, frame.W / picture.PixelHeight);
        ReadOnlySpan<float> u = [frame.X, frame.X + border.Left * pixel.X, frame.X + frame.Z - border.Right * pixel.X, frame.X + frame.Z];
        ReadOnlySpan<float> v = [frame.Y, frame.Y + border.Top * pixel.Y, frame.Y + frame.W - border.Bottom * pixel.Y, frame.Y + frame.W];

        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < 3; column++)
            {
                Box field = new(x[column], y[row + 1], x[column + 1], y[row]);
                if (field.Width > 0f && field.Height > 0f)
                {
                    Vector4 part = new(u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]);
                    batch.DrawPart(picture, field, part, place, tint);
                }
            }
        }
    }
}
