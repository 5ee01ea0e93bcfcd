/*
 * Runs a GameLoop whose time, random values and error reports are in the test's hands. Random
 * values come from a queue given to the constructor, and exceptions that the loop reports go to
 * Log as "source: type name", so a test can assert on them. Dispose it to end the inner loop.
 */
namespace Brimquaver.Core.Tests;

/// <summary>A game loop with a manual clock and a scripted sequence of random values.</summary>
sealed class TestLoop : IDisposable
{
    readonly GameLoop _loop;
    readonly ScriptedRandom _draws;

    public TestLoop(params double[] draws)
    {
        _draws = new ScriptedRandom(draws);
        // Property initializers run before the constructor body, so Clock and Log already exist
        // here.
        _loop = new GameLoop(Clock, _draws, (source, exception) => Log.Add($"{source}: {exception.GetType().Name}"));
    }

    public ManualClock Clock { get; } = new();

    public List<string> Log { get; } = [];

    public int DrawsLeft => _draws.Left;

    /// <summary>
    /// Reads a text without an offset as UTC and turns the clock by the difference from its present
    /// time.
    /// </summary>
    public void SetTime(string utc)
    {
        DateTimeOffset time = DateTimeOffset.Parse(utc, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal);
        Clock.Turn((time - Clock.GetUtcNow()).TotalSeconds);
    }

    public void RunFrame()
    {
        _loop.RunFrame();
    }

    public void Dispose()
    {
        _loop.Dispose();
    }

    /// <summary>Returns the given values in order, in place of random ones.</summary>
    sealed class ScriptedRandom(double[] draws) : Random
    {
        readonly Queue<double> _draws = new(draws);

        public int Left => _draws.Count;

        public override double NextDouble()
        {
            return _draws.Dequeue();
        }

        /// <summary>
        /// The scripted value is the result itself, not a fraction, and must lie in the requested
        /// range, maxValue excluded. Equal bounds leave only one result and use up no value.
        /// </summary>
        public override int Next(int minValue, int maxValue)
        {
            if (minValue == maxValue)
            {
                return minValue;
            }
            int draw = (int)_draws.Dequeue();
            Assert.InRange(draw, minValue, maxValue - 1);
            return draw;
        }
    }
}
