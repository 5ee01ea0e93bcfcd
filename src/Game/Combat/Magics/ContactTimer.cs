namespace Brimquaver.Combat;

/// <summary>How long each collider has been inside a region that hurts again and again. Who leaves and comes back goes on from there.</summary>
sealed class ContactTimer(float period)
{
    readonly Dictionary<Collider, float> _times = [];

    /// <summary>Answers how many periods have come to an end.</summary>
    public int Count(Collider inside, float delta)
    {
        float time = _times.GetValueOrDefault(inside) + delta;
        _times[inside] = time % period;
        return (int)(time / period);
    }

    public void Clear() => _times.Clear();
}
