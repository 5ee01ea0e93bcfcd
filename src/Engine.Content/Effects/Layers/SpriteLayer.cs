/*
 * Draws one picture per tone at the layer's place, deriving size, frame and color afresh from the
 * layer's time on each call.
 */
namespace Engine.Effects;

/// <summary>A single animated sprite or soft glow. A shape with several frames plays them in sequence.</summary>
sealed class SpriteLayer : Layer
{
    readonly Shape _shape;
    readonly Amount _size;
    readonly Amount _wide;
    readonly Amount _tall;
    readonly float _rate;

    public SpriteLayer(LayerReader text, Shape shape) : base(text, text.Paints(shape.Tones))
    {
        _shape = shape;
        _size = text.Amount(shape.IsLight ? "glow" : "size", "1");
        _wide = text.Amount("wide", "1");
        _tall = text.Amount("tall", "1");
        _rate = text.Number("frames", 0f);
        IsAdded |= shape.IsLight;
    }

    public override void Draw(IEffectCanvas canvas)
    {
        if (!IsShown)
        {
            return;
        }
        float part = Part;
        float[] numbers = Owner.Numbers;
        float size = _size.At(part, 0f, numbers) * _shape.Unit;
        // Scaling comes before Place, so width and height follow the layer's own axes when it is
        // rotated.
        Matrix3x2 place = Matrix3x2.CreateScale(size * _wide.At(part, 0f, numbers), size * _tall.At(part, 0f, numbers)) * Place;
        // A positive rate loops the frames by time. Otherwise they play once over the layer's
        // length; with 4 cells, part 1 would give 4 and is capped to 3.
        int cell = _rate > 0f ? (int)(Time * _rate) % _shape.Cells : Math.Min((int)(part * _shape.Cells), _shape.Cells - 1);
        float strength = AlphaAt(part) * Strength;
        for (int tone = 0; tone < Tones; tone++)
        {
            canvas.DrawPicture(_shape.PictureOf(cell, tone), place, ColorAt(tone, part, strength));
        }
    }
}
