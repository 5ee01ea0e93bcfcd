namespace Brimquaver.Modes;

/// <summary>
/// Limits a survival level's enemies with a budget of points, where each enemy costs its complexity. The budget grows toward a goal
/// that rises with each kill and falls while enemies stay alive, so a stronger player faces more enemies.
/// </summary>
public sealed class SpawnBudget
{
    /// <summary>How much a kill raises the goal, as a fraction of the enemy's points.</summary>
    const float _kGoalPerDefeat = 0.9f;

    /// <summary>How much the goal falls per second for each point of living enemies.</summary>
    const float _kGoalLoss = 0.15f;

    /// <summary>The goal's maximum, as a multiple of the budget.</summary>
    const float _kMaxGoalRatio = 1.5f;

    /// <summary>The fraction by which growth slows at a high tempo.</summary>
    const float _kFatigue = 0.75f;
    const float _kPointsPerTempo = 6f;

    float _goal;
    int _present;
    int _queued;

    /// <summary>The lower limit of the budget.</summary>
    public int Minimum { get; set; }

    public float Points { get; private set; }

    /// <summary>The value shown in the HUD: 1, plus 1 for every six points above the minimum.</summary>
    public int Tempo => ((Points - Minimum) / _kPointsPerTempo).Round() + 1;

    /// <summary>True if another enemy may spawn.</summary>
    public bool HasRoom => !Points.IsNear(0f) && Points >= _present + _queued;

    public void Advance(float seconds, bool hasLivingEnemies)
    {
        Points = MathF.Max(Points, Minimum);
        bool isGrowing = _goal > Points && hasLivingEnemies;
        if (isGrowing)
        {
            Points += seconds;
        }
        float effort = MathF.Pow(MathF.Min(Tempo / 6f, 1f), 2f);
        if (isGrowing)
        {
            Points -= _kFatigue * effort * seconds;
        }
        _goal = MathF.Min(MathF.Max(_goal - _kGoalLoss * (1f + effort) * _present * seconds, 0f), _kMaxGoalRatio * Points);
    }

    /// <summary>Reserves points for an enemy that is about to spawn.</summary>
    public void Queue(int points) => _queued += points;

    /// <summary>Releases a reservation, whether or not the enemy spawned.</summary>
    public void Unqueue(int points) => _queued -= points;

    /// <summary>Counts the points of a living enemy.</summary>
    public void Add(int points) => _present += points;

    /// <summary>Releases a defeated enemy's points and raises the goal.</summary>
    public void Clear(int points)
    {
        _present -= points;
        _goal += _kGoalPerDefeat * points;
    }

    /// <summary>Returns one enemy's even share of a spawn's points. The first gets the remainder.</summary>
    public static int Share(int points, int count, int index)
    {
        return points / count + (index == 0 ? points % count : 0);
    }
}
