namespace Brimquaver.Modes;

/// <summary>The souls that bring out the leaders of a world. Each leader takes a hundred more than the one before.</summary>
/// <param name="claimed">So many were defeated before the level began. The meter goes on where they left it.</param>
/// <param name="most">So many can be unlocked in the world.</param>
public sealed class BossMeter(int claimed, int most)
{
    const int _kSoulsPerBossBase = 150;
    const int _kSoulsPerBossAdd = 100;

    /// <summary>Of the whole world.</summary>
    public int Souls { get; private set; } = GetRequired(claimed - 1);

    /// <summary>In this level.</summary>
    public int Unlocked { get; private set; }

    /// <summary>Of the whole world.</summary>
    public int Total => claimed + Unlocked;

    public bool IsFull => Total >= most;

    /// <summary>The first half of them are leaders, and the others champions.</summary>
    public int Leaders => most / 2;

    /// <summary>On the way to the next one, from 0 to 1.</summary>
    public float Progress
    {
        get
        {
            int last = GetRequired(Total - 1);
            return ((float)(Souls - last) / (GetRequired(Total) - last)).Clamp01();
        }
    }

    /// <summary>What a boss takes together with all before him, counted from 0.</summary>
    public static int GetRequired(int bossIndex)
    {
        return (bossIndex + 1) * (_kSoulsPerBossAdd * bossIndex + 2 * _kSoulsPerBossBase) / 2;
    }

    public void Add(int souls) => Souls = Math.Min(Souls + souls, GetRequired(most - 1));

    public bool TryUnlock()
    {
        if (IsFull || Souls < GetRequired(Total))
        {
            return false;
        }
        Unlocked++;
        return true;
    }
}
