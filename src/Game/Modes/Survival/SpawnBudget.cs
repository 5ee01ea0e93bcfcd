namespace Brimquaver.Modes;

/// <summary>
/// How many enemies a survival level sends, in points: each kind costs as much as it is complex. The budget grows toward a goal that
/// every defeat raises, and that sinks while enemies stay alive. So whoever fights well gets more of them.
/// </summary>
public sealed class SpawnBudget
{
    /// <summary>What a defeat adds to the goal, as a share of the enemy's points.</summary>
    const float _kGoalPerDefeat = 0.9f;

    /// <summary>What each point of a living enemy takes from the goal in a second.</summary>
    const float _kGoalLoss = 0.15f;

    /// <summary>The goal is never further from the budget.</summary>
    const float _kGoalLead = 1.5f;

    /// <summary>At a high tempo the budget grows so much slower.</summary>
    const float _kFatigue = 0.75f;
    const float _kPointsPerTempo = 6f;

    float _goal;
    int _present;
    int _queued;

    /// <summary>The budget doesn't fall below it.</summary>
    public int Minimum { get; set; }

    public float Points { get; private set; }

    /// <summary>What the player is told: 1, and one more for every six points above the minimum.</summary>
    public int Tempo => ((Points - Minimum) / _kPointsPerTempo).Round() + 1;

    /// <summary>Somebody may come.</summary>
    public bool HasRoom => !Points.IsNear(0f) && Points >= _present + _queued;

    public void Advance(float seconds, bool isAnybodyAlive)
    {
        Points = MathF.Max(Points, Minimum);
        bool isGrowing = _goal > Points && isAnybodyAlive;
        if (isGrowing)
        {
            Points += seconds;
        }
        float effort = MathF.Pow(MathF.Min(Tempo / 6f, 1f), 2f);
        if (isGrowing)
        {
            Points -= _kFatigue * effort * seconds;
        }
        _goal = MathF.Min(MathF.Max(_goal - _kGoalLoss * (1f + effort) * _present * seconds, 0f), _kGoalLead * Points);
    }

    /// <summary>An enemy is on its way.</summary>
    public void Queue(int points) => _queued += points;

    /// <summary>It has come, or will never come.</summary>
    public void Unqueue(int points) => _queued -= points;

    /// <summary>An enemy lives.</summary>
    public void Add(int points) => _present += points;

    /// <summary>It is defeated.</summary>
    public void Clear(int points)
    {
        _present -= points;
        _goal += _kGoalPerDefeat * points;
    }

    /// <summary>Deals the points of a kind out to those who have come for them. The first gets the rest.</summary>
    public static IEnumerable<int> Share(int points, int count)
    {
        return Enumerable.Range(0, count).Select(index => points / count + (index == 0 ? points % count : 0));
    }
}
