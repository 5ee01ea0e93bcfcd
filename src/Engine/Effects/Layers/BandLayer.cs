namespace Engine.Effects;

/// <summary>A band through points. Its tones are narrower bands, one over the other. Added light has soft edges.</summary>
abstract class BandLayer : Layer
{
    static readonly float[] _sharesOfTones = [1f, 0.62f, 0.3f, 0.16f];

    readonly Shape? _texture;
    readonly Amount _width;
    readonly Amount _thick;
    readonly Amount _fade;
    readonly float _tile;
    readonly float _scroll;

    /// <param name="texture">Runs along the band; without it the band is plain.</param>
    protected BandLayer(LayerText text, Shape? texture) : base(text, text.Paints(texture?.Tones))
    {
        _texture = texture;
        _width = text.Amount("width", "0:0 .5:1 1:0");
        _thick = text.Amount("thick", "0.2");
        _fade = text.Amount("fade", "1");
        _tile = text.Number("tile", 0f);
        _scroll = text.Number("scroll", 0f);
    }

    /// <summary>A point of the middle line.</summary>
    /// <param name="Part">Where it lies along the band, from 0 to 1.</param>
    protected readonly record struct Knot(Vector2 Position, float Part);

    /// <summary>Colours run along the band, not over its life.</summary>
    protected virtual bool IsColoredAlong => false;

    protected void DrawBand(IEffectCanvas canvas, ReadOnlySpan<Knot> knots, float scale)
    {
        if (knots.Length < 2)
        {
            return;
        }
        float thick = _thick.At(Part, 0f, Owner.Numbers) * scale;
        float strength = AlphaAt(Part) * Strength;
        for (int tone = 0; tone < Tones; tone++)
        {
            float half = thick * (_texture == null ? _sharesOfTones[tone] : 1f) / 2f;
            float way = 0f;
            BandLine last = default;
            for (int i = 0; i < knots.Length; i++)
            {
                way += i > 0 ? Vector2.Distance(knots[i - 1].Position, knots[i].Position) : 0f;
                float along = _tile > 0f ? way / (_tile * scale) - _scroll * Time : knots[i].Part;
                BandLine line = LineAt(knots, i, half, tone, strength, canvas.PixelSize) with { Along = along };
                if (i > 0)
                {
                    DrawPiece(canvas, tone, last, line);
                }
                if (i == 0 || i == knots.Length - 1)
                {
                    DrawEnd(canvas, line, i == 0 ? knots[0].Position - knots[1].Position : knots[i].Position - knots[i - 1].Position);
                }
                last = line;
            }
        }
    }

    BandLine LineAt(ReadOnlySpan<Knot> knots, int index, float half, int tone, float strength, float pixel)
    {
        (Vector2 position, float part) = knots[index];
        int from = Math.Max(index, 1) - 1;
        int to = Math.Min(index + 1, knots.Length - 1);
        Vector2 side = Bend.Side(Bend.Direction(knots[from].Position, knots[from + 1].Position), Bend.Direction(knots[to - 1].Position, knots[to].Position));

        // Between a band that keeps its width in a sharp turn and one that vanishes there: lightning is a little thinner.
        side /= MathF.Sqrt(side.Length());
        float width = half * _width.At(part, 0f, Owner.Numbers);
        float least = pixel * 0.6f;
        float cover = width < least ? width / least : 1f;
        side *= MathF.Max(width, least);
        Color color = ColorAt(tone, IsColoredAlong ? part : Part, strength * cover * _fade.At(part, 0f, Owner.Numbers));
        return new BandLine(position + side, position - side, 0f, color);
    }

    /// <summary>A plain band ends within a pixel, not in steps.</summary>
    void DrawEnd(IEffectCanvas canvas, in BandLine line, Vector2 ahead)
    {
        if (_texture == null && canvas.PixelSize > 0f)
        {
            Vector2 way = Bend.Direction(Vector2.Zero, ahead) * canvas.PixelSize;
            canvas.DrawBand(null, IsAdded, line, new BandLine(line.Left + way, line.Right + way, 0f, Color.Clear));
        }
    }

    /// <summary>Cuts a piece where its picture begins anew.</summary>
    void DrawPiece(IEffectCanvas canvas, int tone, BandLine from, in BandLine to)
    {
        if (_texture is not { } texture)
        {
            canvas.DrawBand(null, IsAdded, from, to);
            return;
        }
        int picture = texture.PictureOf(0, tone);
        float first = _tile > 0f ? MathF.Floor(from.Along) : 0f;
        while (_tile > 0f && to.Along > first + 1f)
        {
            BandLine cut = BandLine.Between(from, to, (first + 1f - from.Along) / (to.Along - from.Along));
            canvas.DrawBand(picture, isSoft: false, from.Back(first), cut.Back(first));
            from = cut;
            first++;
        }
        canvas.DrawBand(picture, isSoft: false, from.Back(first), to.Back(first));
    }
}
