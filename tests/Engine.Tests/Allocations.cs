namespace Engine.Tests;

/// <summary>Measures managed allocations on the current thread.</summary>
static class Allocations
{
    const int MostRounds = 50;

    /// <summary>
    /// Returns the fewest bytes allocated in any of several runs. Allocating code allocates every time, whereas the runtime only
    /// occasionally adds its own, for example after trimming its array pools.
    /// </summary>
    public static long LeastOf(Action round)
    {
        long least = long.MaxValue;
        for (int i = 0; i < MostRounds && least > 0; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            round();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
