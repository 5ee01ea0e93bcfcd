namespace Brimquaver.Core.Tests;

/// <summary>A game of the test's own, which decides what time it is and what is drawn.</summary>
sealed class TestLoop : IDisposable
{
    readonly GameLoop _loop;
    readonly Draws _draws;

    public TestLoop(params double[] draws)
    {
        _draws = new Draws(draws);
        _loop = new GameLoop(Clock, _draws, (source, exception) => Log.Add($"{source}: {exception.GetType().Name}"));
    }

    public ManualClock Clock { get; } = new();

    public List<string> Log { get; } = [];

    public int DrawsLeft => _draws.Left;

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

    sealed class Draws(double[] draws) : Random
    {
        readonly Queue<double> _draws = new(draws);

        public int Left => _draws.Count;

        public override double NextDouble()
        {
            return _draws.Dequeue();
        }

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
