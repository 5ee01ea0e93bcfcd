namespace Engine.Effects;

/// <summary>
/// Base class for layers that draw a strip through points. Each tone is a narrower strip on top of the last. Additive strips have soft
/// edges.
/// </summary>
abstract class BandLayer : Layer
{
    static readonly float[] _sharesOfTones = [1f, 0.62f, 0.3f, 0.16f];

    readonly Shape? _texture;
    readonly Amount _width;
    readonly Amount _thick;
    readonly Amount _fade;
    readonly float _tile;
    readonly float _scroll;

    /// <param name="texture">The texture along the band, or null for a plain band.</param>
    protected BandLayer(LayerReader text, Shape? texture) : base(text, text.Paints(texture?.Tones))
    {
        _texture = texture;
        _width = text.Amount("width", "0:0 .5:1 1:0");
        _thick = text.Amount("thick", "0.2");
        _fade = text.Amount("fade", "1");
        _tile = text.Number("tile", 0f);
        _scroll = text.Number("scroll", 0f);
    }

    /// <summary>A point on the center line.</summary>
    /// <param name="Part">The normalized position along the band.</param>
    protected readonly record struct Knot(Vector2 Position, float Part);

    /// <summary>The values at a knot that all tones share.</summary>
    /// <param name="Side">The offset from the center to the left edge, for a half width of 1.</param>
    /// <param name="Along">The texture coordinate along the band.</param>
    readonly record struct Edge(Vector2 Side, float Width, float Strength, float Along);

    /// <summary>True if the width is constant along the band.</summary>
    protected bool IsEven => _width.IsFixed;

    /// <summary>True if the color gradient runs along the band instead of over its lifetime.</summary>
    protected virtual bool IsColoredAlong => false;

    protected void DrawBand(IEffectCanvas canvas, ReadOnlySpan<Knot> knots, float scale)
    {
        if (knots.Length < 2)
        {
            return;
        }
        Span<Edge> edges = stackalloc Edge[knots.Length];
        MeasureEdges(knots, edges, scale);
        float thick = _thick.At(Part, 0f, Owner.Numbers) * scale;
        float strength = AlphaAt(Part) * Strength;
        for (int tone = 0; tone < Tones; tone++)
        {
            float half = thick * (_texture == null ? _sharesOfTones[tone] : 1f) / 2f;
            Color color = ColorAt(tone, Part, strength);
            BandLine last = default;
            for (int i = 0; i < knots.Length; i++)
            {
                Color own = IsColoredAlong ? ColorAt(tone, knots[i].Part, strength) : color;
                BandLine line = LineAt(knots[i].Position, edges[i], half, own, canvas.PixelSize);
                if (i > 0)
                {
                    DrawPiece(canvas, tone, last, line);
                }
                last = line;
                if (i == 0)
                {
                    DrawEnd(canvas, line, knots[0].Position - knots[1].Position);
                }
            }
            DrawEnd(canvas, last, knots[^1].Position - knots[^2].Position);
        }
    }

    void MeasureEdges(ReadOnlySpan<Knot> knots, Span<Edge> edges, float scale)
    {
        float way = 0f;
        Vector2 before = Bend.Direction(knots[0].Position, knots[1].Position);
        for (int i = 0; i < knots.Length; i++)
        {
            (Vector2 position, float part) = knots[i];
            Vector2 after = i + 1 < knots.Length ? Bend.Direction(position, knots[i + 1].Position) : before;
            Vector2 side = Bend.SoftSide(before, after);
            float along = _tile > 0f ? way / (_tile * scale) - _scroll * Time : part;
            edges[i] = new Edge(side, _width.At(part, 0f, Owner.Numbers), _fade.At(part, 0f, Owner.Numbers), along);
            way += _tile > 0f && i + 1 < knots.Length ? Vector2.Distance(position, knots[i + 1].Position) : 0f;
            before = after;
        }
    }

    /// <summary>Returns a cross section. A band thinner than a pixel is drawn a pixel wide and faded instead.</summary>
    static BandLine LineAt(Vector2 position, in Edge edge, float half, Color color, float pixel)
    {
        float least = pixel * 0.6f;
        float width = half * edge.Width;
        float cover = width < least ? width / least : 1f;
        Vector2 side = edge.Side * MathF.Max(width, least);
        return new BandLine(position + side, position - side, edge.Along, color.Faded(edge.Strength * cover));
    }

    /// <summary>Antialiases the end of a plain band by fading it over one pixel.</summary>
    void DrawEnd(IEffectCanvas canvas, in BandLine line, Vector2 ahead)
    {
        if (_texture == null && canvas.PixelSize > 0f)
        {
            Vector2 way = Bend.Direction(Vector2.Zero, ahead) * canvas.PixelSize;
            canvas.DrawBand(null, IsAdded, line, new BandLine(line.Left + way, line.Right + way, 0f, Color.Clear));
        }
    }

    /// <summary>Draws a segment, splitting it wherever a tiled texture repeats.</summary>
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
