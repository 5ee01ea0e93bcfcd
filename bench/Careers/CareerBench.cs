namespace Bench;

/// <summary>Plays careers and hero trials on several threads, and prints them against the goals of the game's pace.</summary>
static class CareerBench
{
    const int RunsPerDay = 4;

    /// <summary>A career that takes this long has missed every goal, and is stopped.</summary>
    const double MaxHours = 20;

    const int TrialHeroLevel = 30;
    const int TrialRuns = 6;
    const int DefaultCareers = 3;

    static readonly Chapter _trialChapter = new(Adventure.ModeType.NORMAL, 3);
    static readonly DateTimeOffset _firstDay = new(2027, 1, 1, 9, 0, 0, TimeSpan.Zero);
    static readonly string[] _heroes = ["daded", "ash", "draxie", "lexie", "garlic", "phoenix"];

    /// <param name="parts">"pace" or "heroes" to measure only that. Empty for both. A number after "pace" sets how many careers are played.</param>
    public static void Run(string[] parts)
    {
        int careers = DefaultCareers;
        bool hasCount = parts is ["pace", string count] && int.TryParse(count, out careers) && careers > 0;
        if (!hasCount && parts is not ([] or ["pace"] or ["heroes"]))
        {
            Console.Error.WriteLine("Usage: bench/career [pace [CAREERS] | heroes]");
            Environment.ExitCode = 2;
            return;
        }
        if (parts is not ["heroes"])
        {
            CareerReport.PrintPace(PlayAll([.. Enumerable.Range(1, careers)], PlayCareer));
        }
        if (parts is not ["pace", ..])
        {
            CareerReport.PrintHeroes(_heroes.Zip(PlayAll(_heroes, PlayTrial)));
        }
    }

    static List<RunRecord>[] PlayAll<T>(T[] jobs, Func<T, List<RunRecord>> play)
    {
        List<RunRecord>[] results = new List<RunRecord>[jobs.Length];
        Parallel.For(0, jobs.Length, new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, index => results[index] = play(jobs[index]));
        return results;
    }

    /// <summary>Plays from the tutorial to the last hard chapter, always in the first chapter that is not won yet.</summary>
    static List<RunRecord> PlayCareer(int seed)
    {
        using HeadlessGame game = Start(new HeadlessOptions { Seed = seed, IsNewPlayer = true, OpensDailyGift = true });
        CareerPlayer player = new(game);
        player.PlayTutorial();
        List<RunRecord> runs = [];
        for (int won = 0; won < Chapter.All.Length && player.PlayedHours < MaxHours; won += runs[^1].IsWon ? 1 : 0)
        {
            runs.Add(runs.Count == 0 ? player.FinishRun() : player.PlayRun(Chapter.All[won]));
            Console.Error.WriteLine($"seed {seed}  {runs[^1]}  ({DescribeWealth()})");
            player.Menu.ClaimAndSpend();
            player.PlayHunt();
            if (runs.Count % RunsPerDay == 0)
            {
                player.Sleep();
            }
            player.Menu.ClaimAndSpend();
        }
        return runs;
    }

    /// <summary>Plays one chapter with a hero of a fixed level, each time as a new player without boosts or ability levels.</summary>
    static List<RunRecord> PlayTrial(string hero)
    {
        List<RunRecord> runs = [];
        for (int seed = 1; seed <= TrialRuns; seed++)
        {
            using HeadlessGame game = Start(new HeadlessOptions { Seed = seed });
            LibAdventure.I.completedNormalChapters.v = _trialChapter.Index;
            LibHero.I.GetData(hero)!.SetTotalLevel(TrialHeroLevel, stars: TrialHeroLevel / LibToken.kLevelsPerStar);
            LibGeneral.I.SetSelectedHero(hero);
            LibGeneral.I.SetMenuHeroTutorialCompleted();
            MenuController.I!.ShowPage(CanvasMain.I!);
            game.Play(1);
            runs.Add(new CareerPlayer(game).PlayRun(_trialChapter));
            Console.Error.WriteLine($"{hero,-7} {runs[^1]}");
        }
        return runs;
    }

    static HeadlessGame Start(HeadlessOptions options)
    {
        HeadlessGame game = new(options with { Date = _firstDay, Log = static (source, failure) => Console.Error.WriteLine($"Error in {source}: {failure}") });
        game.WaitForBoot();
        return game;
    }

    static string DescribeWealth()
    {
        return $"{CanvasMain.SelectedHero.stars} stars, {LibCurrency.I.Souls} souls, {LibCurrency.I.SoulCoins} coins, {LibCurrency.I.DiamondShards} shards, "
            + $"{LibCurrency.I.Diamonds} diamonds, {LibHunting.I.CompletedParts} hunts won";
    }
}
