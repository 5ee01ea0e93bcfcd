namespace Brimquaver.Combat;

/// <summary>Tracks how long each collider has been inside a damage-over-time region. The time is kept when a collider leaves and re-enters.</summary>
sealed class ContactTimer(float period)
{
    readonly Dictionary<Collider, float> _times = [];

    /// <summary>Adds time for a collider and returns how many periods it has completed.</summary>
    public int Count(Collider inside, float delta)
    {
        if (!_times.TryGetValue(inside, out float time))
        {
            RemoveDestroyed();
        }
        time += delta;
        _times[inside] = time % period;
        return (int)(time / period);
    }

    public void Clear() => _times.Clear();

    void RemoveDestroyed()
    {
        foreach ((Collider collider, _) in _times)
        {
            if (!collider.Exists())
            {
                _times.Remove(collider);
            }
        }
    }
}
