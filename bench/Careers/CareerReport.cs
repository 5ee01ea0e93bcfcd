/*
 * Turns the runs of played careers into console tables and checks them against fixed goals. For
 * the pace, Measure reduces each career to one number per chapter, Median picks the middle career,
 * and Format turns both into text. A chapter that a career did not win becomes infinity, which
 * sorts last, fails the upper limits and is printed as a dash. The hero trials skip these steps
 * and only count wins.
 */
using System.Globalization;

namespace Bench;

/// <summary>Prints the tables of <see cref="CareerBench"/>, and holds the goals.</summary>
static class CareerReport
{
    const int MaxTries = 10;

    /// <summary>The played hours within which a chapter should be won.</summary>
    static readonly (Chapter Chapter, double Min, double Max)[] _hourGoals =
    [
        (new(Adventure.ModeType.NORMAL, 1), 0, 1.5),
        (new(Adventure.ModeType.NORMAL, 5), 3, 9),
        (new(Adventure.ModeType.HARD, 5), 7, 16),
    ];

    /// <summary>A chapter that was not won counts as infinitely many hours and tries.</summary>
    public static void PrintPace(List<RunRecord>[] careers)
    {
        Console.WriteLine($"{"chapter",-9} {"won after hours",-25} {"tries",-15} hero level   (median, and each seed)");
        foreach (Chapter chapter in Chapter.All)
        {
            double[] levels = Measure(careers, chapter, static runs => runs[^1].HeroLevel);
            Console.WriteLine($"{chapter,-9} {Format(Hours(careers, chapter), "0.0"),-25} {Format(Tries(careers, chapter), "0"),-15} {Format(levels, "0")}");
        }
        Console.WriteLine(DescribeOutcomes(careers.SelectMany(static runs => runs)));
        foreach ((Chapter chapter, double min, double max) in _hourGoals)
        {
            double hours = Median(Hours(careers, chapter));
            PrintGoal($"{chapter} is won after {min} to {max} hours", Format(hours, "0.0"), hours >= min && hours <= max);
        }
        // The chapter with the worst median decides. A single chapter that half of the careers or
        // more did not win makes this infinite, and the goal is then not met.
        double tries = Chapter.All.Max(chapter => Median(Tries(careers, chapter)));
        PrintGoal($"no chapter takes more than {MaxTries} tries", Format(tries, "0"), tries <= MaxTries);
    }

    public static void PrintHeroes(IEnumerable<(string Hero, List<RunRecord> Runs)> trials)
    {
        foreach ((string hero, List<RunRecord> runs) in trials)
        {
            int wins = runs.Count(static run => run.IsWon);
            // Both sides are whole numbers, so nothing is rounded: of six runs, three wins are
            // enough. The list must not be empty, because its first run names the chapter and
            // level.
            PrintGoal($"{hero} wins half of {runs[0].Chapter} at level {runs[0].HeroLevel}", $"{wins}/{runs.Count}", 2 * wins >= runs.Count);
        }
    }

    static void PrintGoal(string goal, string value, bool isMet) => Console.WriteLine($"{goal,-46} {value,5}  {(isMet ? "met" : "NOT MET")}");

    static string DescribeOutcomes(IEnumerable<RunRecord> runs)
    {
        return "runs: " + string.Join(", ", runs.CountBy(static run => run.Outcome).OrderBy(static count => count.Key).Select(static count => $"{count.Value} {count.Key}"));
    }

    static double[] Hours(List<RunRecord>[] careers, Chapter chapter) => Measure(careers, chapter, static runs => runs[^1].Hours);

    static double[] Tries(List<RunRecord>[] careers, Chapter chapter) => Measure(careers, chapter, static runs => runs.Count);

    /// <summary>
    /// Returns one value per career, in the order of the careers. A chapter that was never reached
    /// gives an empty list, which fails the pattern just as a lost last run does.
    /// </summary>
    static double[] Measure(List<RunRecord>[] careers, Chapter chapter, Func<List<RunRecord>, double> measure)
    {
        return [.. careers
            .Select(career => career.FindAll(run => run.Chapter == chapter))
            .Select(runs => runs is [.., { IsWon: true }] ? measure(runs) : double.PositiveInfinity)];
    }

    /// <summary>
    /// An even count gives the upper of the two middle values: index 1 of three values, index 2 of
    /// four. An empty array throws.
    /// </summary>
    static double Median(double[] values) => values.Order().ElementAt(values.Length / 2);

    static string Format(double[] values, string format) => $"{Format(Median(values), format),4} ({string.Join(' ', values.Select(value => Format(value, format)))})";

    static string Format(double value, string format) => double.IsFinite(value) ? value.ToString(format, CultureInfo.InvariantCulture) : "-";
}
