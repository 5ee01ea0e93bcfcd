namespace Brimquaver.Ui;

/// <summary>Rays that burst from a new star and widen until the screen turns white.</summary>
public sealed class StarExplosion : Visual
{
    const int _kRayPairs = 6;

    /// <summary>Seconds between two pairs of rays. Later pairs widen faster, so all would finish after one second.</summary>
    const float _kPairDelay = 0.1f;

    /// <summary>Half of a finished ray's angle, in degrees.</summary>
    const float _kRaySpread = 45f;

    /// <summary>The golden angle spreads the pairs evenly without a visible pattern.</summary>
    const float _kPairAngle = 137.5f;

    const float _kCoverTime = 0.6f;
    const float _kFadeDelay = 0.15f;
    const float _kFadeTime = 0.5f;

    Shade _prefMask = null!;
    Action? _onCovered;
    float _time = float.PositiveInfinity;

    public static StarExplosion Build(Rect page)
    {
        Rect center = page.Place(Spot.Middle(1f, 1f), "Explosion");
        Shade mask = page.Shade(Color.White, Color.White, Spot.Fill());
        mask.Enabled = false;
        return center.GameObject.Add<StarExplosion>(explosion => explosion._prefMask = mask);
    }

    /// <param name="onCovered">Called when the screen is white, before it fades back.</param>
    public void Play(Rect star, Action onCovered)
    {
        Rect center = Get<Rect>()!;
        center.AnchoredPosition = center.Canvas!.FromScreen(star.ScreenBox.Center);
        _onCovered = onCovered;
        _time = 0f;
    }

    public override void Draw(Batch batch)
    {
        if (_time >= _kCoverTime)
        {
            return;
        }
        float length = Get<Rect>()!.Canvas!.Rect.Size.Length();
        for (int pair = 0; pair < _kRayPairs; pair++)
        {
            float delay = _kPairDelay * pair;
            float spread = _kRaySpread * ((_time - delay) / (1f - delay)).Clamp01();
            DrawRay(batch, _kPairAngle * (pair + 1), spread, length);
            DrawRay(batch, _kPairAngle * (pair + 1) + 180f, spread, length);
        }
    }

    protected override void OnFrame()
    {
        _time += Time.Delta;
        float alpha = _time < _kCoverTime
            ? MathF.Pow(_time / _kCoverTime, 4f)
            : 1f - ((_time - _kCoverTime - _kFadeDelay) / _kFadeTime).Clamp01().OutQuad();
        _prefMask.Enabled = alpha > 0f;
        _prefMask.Tint = Color.White.Faded(alpha);
        if (_time >= _kCoverTime && _onCovered is { } onCovered)
        {
            _onCovered = null;
            onCovered();
        }
    }

    void DrawRay(Batch batch, float angle, float spread, float length)
    {
        MeshPoint center = new(Vector2.Zero, default, PageLight.kGolden.Added);
        MeshPoint tip = new(angle.ToVector() * length, default, PageLight.kGolden.Added);
        MeshPoint left = new((angle + spread).ToVector() * length, default, Color.Clear);
        MeshPoint right = new((angle - spread).ToVector() * length, default, Color.Clear);
        batch.DrawQuads(null, [center, tip, left, center, center, tip, right, center], Transform.ToWorldMatrix);
    }
}
