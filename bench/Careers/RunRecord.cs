namespace Bench;

/// <summary>A chapter in one mode.</summary>
/// <param name="Index">Counted from 0.</param>
readonly record struct Chapter(Adventure.ModeType Mode, int Index)
{
    /// <summary>All chapters in the order in which a career plays them.</summary>
    public static readonly Chapter[] All =
    [
        .. new[] { Adventure.ModeType.NORMAL, Adventure.ModeType.HARD }
            .SelectMany(static mode => Adventure.kCycleInfos.Select((_, index) => new Chapter(mode, index))),
    ];

    public override string ToString() => $"{Mode} {Index + 1}";
}

enum RunOutcome
{
    Won,
    Killed,
    OutOfTime,

    /// <summary>The bot made no progress and gave up.</summary>
    Stalled,
}

/// <summary>One adventure.</summary>
/// <param name="Level">The level in which it ended, with the number of bosses defeated in that world.</param>
/// <param name="Hours">The time played when it ended, with menus and hunts.</param>
sealed record RunRecord(Chapter Chapter, RunOutcome Outcome, string Level, int HeroLevel, double Hours)
{
    public bool IsWon => Outcome == RunOutcome.Won;

    public override string ToString() => FormattableString.Invariant($"{Hours,5:0.00} h  {Chapter,-8}  level {HeroLevel,2}  {Outcome} in {Level}");
}
