namespace Engine.Effects;

/// <summary>An effect with its sprites loaded, which draws it into a batch and pools its running instances.</summary>
/// <param name="pictures">One sprite, one unit wide, for each of the effect's sprite names; null for an empty one.</param>
sealed class EffectArt(Effect effect, Picture?[] pictures) : IEffectCanvas
{
    public static readonly EffectArt Nothing = new(Effect.Nothing, []);

    readonly Stack<RunningEffect> _idle = [];
    Batch _batch = null!;

    public Effect Effect => effect;

    public Picture? PictureAt(int index) => pictures[index];

    /// <summary>Returns an instance with the default parameters.</summary>
    public RunningEffect Rent() => _idle.TryPop(out RunningEffect? running) ? running : new RunningEffect(effect);

    /// <summary>Makes sure that the pool holds that many instances.</summary>
    public void Reserve(int count)
    {
        for (int i = _idle.Count; i < count; i++)
        {
            Return(new RunningEffect(effect));
        }
    }

    public void Return(RunningEffect running)
    {
        // The empty effect is shared by all threads.
        if (this != Nothing)
        {
            running.Reset();
            _idle.Push(running);
        }
    }

    public void Draw(Batch batch, RunningEffect running, bool behind)
    {
        _batch = batch;
        running.Draw(this, behind);
    }

    float IEffectCanvas.PixelSize => _batch.PixelSize;

    void IEffectCanvas.DrawPicture(int picture, in Matrix3x2 place, Color color)
    {
        if (pictures[picture] is { } shown && color != Color.Clear)
        {
            _batch.Draw(shown, place, color);
        }
    }

    void IEffectCanvas.DrawBand(int? picture, bool isSoft, in BandLine from, in BandLine to)
    {
        if (picture is not { } index)
        {
            // Untextured shapes use coordinates from -1 to 1 across their width.
            DrawQuad(null, new Vector4(0f, -1f, 0f, 1f), isSoft ? Vertex.Soft(1f) : 0u, from, to);
        }
        else if (pictures[index] is { } texture)
        {
            DrawTexture(texture, from, to);
        }
    }

    /// <summary>Draws a textured band segment, clipped to the sprite's trimmed area.</summary>
    void DrawTexture(Picture texture, BandLine from, BandLine to)
    {
        Vector2 lower = (texture.Box.Min - texture.Drawing.Min) / texture.Drawing.Size;
        Vector2 upper = (texture.Box.Max - texture.Drawing.Min) / texture.Drawing.Size;
        float begin = MathF.Max(from.Along, lower.X);
        float end = MathF.Min(to.Along, upper.X);
        if (begin >= end)
        {
            return;
        }
        BandLine first = BandLine.Between(from, to, (begin - from.Along) / (to.Along - from.Along)).Narrowed(lower.Y, upper.Y);
        BandLine last = BandLine.Between(from, to, (end - from.Along) / (to.Along - from.Along)).Narrowed(lower.Y, upper.Y);
        Vector4 frame = texture.Frame;
        float left = frame.X + frame.Z * (begin - lower.X) / (upper.X - lower.X);
        float right = frame.X + frame.Z * (end - lower.X) / (upper.X - lower.X);
        DrawQuad(texture, new Vector4(left, frame.Y, right, frame.Y + frame.W), 0u, first, last);
    }

    /// <param name="texels">Texture coordinates: left, top, right, bottom.</param>
    void DrawQuad(Picture? texture, Vector4 texels, uint soft, in BandLine from, in BandLine to)
    {
        Span<Vertex> corners = _batch.Take(texture, 1, out uint source);
        Batch.Write(ref corners[0], from.Left, new Vector2(texels.X, texels.Y), from.Color.Packed, soft, source);
        Batch.Write(ref corners[1], to.Left, new Vector2(texels.Z, texels.Y), to.Color.Packed, soft, source);
        Batch.Write(ref corners[2], to.Right, new Vector2(texels.Z, texels.W), to.Color.Packed, soft, source);
        Batch.Write(ref corners[3], from.Right, new Vector2(texels.X, texels.W), from.Color.Packed, soft, source);
    }
}
