namespace Engine.Tests;

/// <summary>Counts the bytes that code leaves to the garbage collector.</summary>
static class Garbage
{
    const int MostRounds = 50;

    /// <summary>
    /// The least of several rounds. Code that makes garbage makes it in each of them; in a single one .NET may add some of its own,
    /// as when memory is short and it empties the pools that texts are put together in.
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
