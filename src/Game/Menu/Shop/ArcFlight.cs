namespace Brimquaver.Menu;

/// <summary>Moves its object along a curve, for the throws and jumps of a skin preview. Deactivation puts it back to the start.</summary>
public sealed class ArcFlight : Component
{
    Arc _arc;
    float _time = float.PositiveInfinity;

    /// <summary>True to point along the curve, as a bird does.</summary>
    public bool IsTurning { get; set; }

    public void Play(Arc arc)
    {
        _arc = arc;
        _time = 0f;
        Place(0f);
    }

    protected override void OnFrame()
    {
        if (_time < _arc.Seconds)
        {
            _time += Time.Delta;
            Place(MathF.Min(_time / _arc.Seconds, 1f));
        }
    }

    protected override void OnDisabled() => Stop();

    /// <summary>Ends a running flight at its start.</summary>
    public void Stop()
    {
        if (_time < _arc.Seconds)
        {
            _time = float.PositiveInfinity;
            Place(0f);
        }
    }

    void Place(float progress)
    {
        Vector2 first = Vector2.Lerp(_arc.From, _arc.Control, progress);
        Vector2 second = Vector2.Lerp(_arc.Control, _arc.To, progress);
        Transform.LocalPosition = Vector2.Lerp(first, second, progress);
        if (IsTurning)
        {
            Transform.LocalRotation = first.AngleTo(second);
        }
    }

    /// <summary>A quadratic Bezier curve in the parent's units.</summary>
    public readonly record struct Arc(Vector2 From, Vector2 Control, Vector2 To, float Seconds);
}
