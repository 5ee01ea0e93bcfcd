namespace Brimquaver.Testing;

/// <summary>Chooses the soul or stunned enemy that a bot collects next, and gives up on those that it cannot reach.</summary>
sealed class PickupChooser
{
    /// <summary>Seconds of chasing without getting closer after which a pickup counts as unreachable.</summary>
    const double Patience = 5;

    /// <summary>Seconds after which an abandoned pickup gets another try. A level may not end before a stunned enemy is finished.</summary>
    const double RetryDelay = 30;

    /// <summary>Pickups this close to an unreachable one are abandoned with it.</summary>
    const float ClusterRadius = 3f;

    readonly List<(Vector2 Position, double Until)> _abandoned = [];

    double _time;
    Vector2 _target;
    float _closestDistance;
    double _stalledTime;

    public void Advance(double seconds)
    {
        _time += seconds;
        _abandoned.RemoveAll(spot => spot.Until < _time);
    }

    public bool IsReachable(Vector2 pickup) => !_abandoned.Exists(spot => Vector2.Distance(spot.Position, pickup) < ClusterRadius);

    /// <summary>Records that the hero has spent some seconds on the way to a pickup.</summary>
    public void Chase(Vector2 pickup, Vector2 hero, double seconds)
    {
        float distance = Vector2.Distance(pickup, hero);
        if (Vector2.Distance(pickup, _target) > ClusterRadius || distance < _closestDistance - 0.5f)
        {
            (_target, _closestDistance, _stalledTime) = (pickup, distance, 0);
        }
        _stalledTime += seconds;
        if (_stalledTime > Patience)
        {
            _abandoned.Add((pickup, _time + RetryDelay));
            _stalledTime = 0;
        }
    }
}
