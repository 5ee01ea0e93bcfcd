namespace Brimquaver.Modes;

/// <summary>Counts the souls that unlock a world's bosses. Each boss costs 100 souls more than the previous one.</summary>
/// <param name="claimed">Bosses defeated before this level. The meter continues from there.</param>
/// <param name="max">The maximum number of bosses that can be unlocked in the world.</param>
public sealed class BossMeter(int claimed, int max)
{
    const int _kSoulsPerBossBase = 150;
    const int _kSoulsPerBossAdd = 100;

    /// <summary>The souls counted for the whole world.</summary>
    public int Souls { get; private set; } = GetBossReqProgress(claimed - 1);

    /// <summary>Bosses unlocked in this level.</summary>
    public int Unlocked { get; private set; }

    /// <summary>Bosses unlocked in the whole world.</summary>
    public int Total => claimed + Unlocked;

    public bool IsFull => Total >= max;

    /// <summary>The number of regular bosses, which is half of the maximum. The rest are champions.</summary>
    public int Leaders => max / 2;

    /// <summary>Progress toward the next boss, from 0 to 1.</summary>
    public float Progress
    {
        get
        {
            int last = GetBossReqProgress(Total - 1);
            return ((float)(Souls - last) / (GetBossReqProgress(Total) - last)).Clamp01();
        }
    }

    /// <summary>Returns the cumulative souls required to unlock the boss with that zero-based index.</summary>
    public static int GetBossReqProgress(int bossIndex)
    {
        return (bossIndex + 1) * (_kSoulsPerBossAdd * bossIndex + 2 * _kSoulsPerBossBase) / 2;
    }

    public void Add(int souls) => Souls = Math.Min(Souls + souls, GetBossReqProgress(max - 1));

    public bool TryUnlock()
    {
        if (IsFull || Souls < GetBossReqProgress(Total))
        {
            return false;
        }
        Unlocked++;
        return true;
    }
}
