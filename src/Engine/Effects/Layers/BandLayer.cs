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

    /// <summary>What all tones have in common at a knot.</summary>
    /// <param name="Side">From the middle to the left edge of a band that is two units wide.</param>
    /// <param name="Along">Where the picture of the band is.</param>
    readonly record struct Edge(Vector2 Side, float Width, float Strength, float Along);

    /// <summary>It has the same width from one end to the other.</summary>
    protected bool IsEven => _width.IsFixed;

    /// <summary>Colours run along the band, not over its life.</summary>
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
            Vector2 side = Bend.Side(before, after);

            // Between a band that keeps its width in a sharp turn and one that vanishes there: lightning is a little thinner.
            side /= MathF.Sqrt(side.Length());
            float along = _tile > 0f ? way / (_tile * scale) - _scroll * Time : part;
            edges[i] = new Edge(side, _width.At(part, 0f, Owner.Numbers), _fade.At(part, 0f, Owner.Numbers), along);
            way += i + 1 < knots.Length ? Vector2.Distance(position, knots[i + 1].Position) : 0f;
            before = after;
        }
    }

    /// <summary>What is thinner than a pixel is drawn a pixel wide, and paler.</summary>
    static BandLine LineAt(Vector2 position, in Edge edge, float half, Color color, float pixel)
    {
        float least = pixel * 0.6f;
        float width = half * edge.Width;
        float cover = width < least ? width / least : 1f;
        Vector2 side = edge.Side * MathF.Max(width, least);
        return new BandLine(position + side, position - side, edge.Along, color.Faded(edge.Strength * cover));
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
