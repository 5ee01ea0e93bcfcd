/*
 * Drives a headless game with a seeded random player and stops at the first fault seen. One test
 * wanders through the menu pages, the other keeps starting adventures until enough seconds have
 * been fought. Both first set progress that depends on the seed, then act through Step, which lets
 * the bot act once and asks FindFault for a reported error, a stray page or a negative currency.
 * State is reached through static singletons, so the game has to boot before progress is set.
 */
namespace Brimquaver.Menu.Tests;

/// <summary>Lets a <see cref="MonkeyBot"/> roam the menu and the screens behind it. Set ROAM_SEEDS to try more seeds than CI does.</summary>
public sealed class RoamingTests
{
    const int _kRounds = 24;
    const int _kStepsPerRound = 30;
    const int _kFightSeconds = 150;

    /// <summary>
    /// Gives the seeds 1 to count, or 1 to 3 when the variable is missing or is not a number.
    /// </summary>
    public static TheoryData<int> Seeds => [.. Enumerable.Range(1, int.TryParse(Environment.GetEnvironmentVariable("ROAM_SEEDS"), out int count) ? count : 3)];

    /// <summary>Each round starts at the next control of the main page, so that every page is entered.</summary>
    [Theory]
    [MemberData(nameof(Seeds))]
    public void ARandomPlayerFindsNoDeadEndAndNoError(int seed)
    {
        using HeadlessGame game = new(new HeadlessOptions { Seed = seed, OpensDailyGift = true, Date = new DateTimeOffset(2026, 3, 20, 12, 0, 0, TimeSpan.Zero) });
        game.WaitForBoot();
        GiveProgress(seed);
        // The restart makes the menu start from the progress that GiveProgress has just saved.
        game.Restart();
        MonkeyBot bot = new(game, seed);
        for (int round = 0; round < _kRounds; round++)
        {
            bool useKeys = (round + seed) % 2 == 0;
            Assert.True(bot.TryGoHome(useKeys), $"Dead end for the {(useKeys ? "keys" : "mouse")}. {bot.Report}");
            Assert.True(CanvasCurrency.I.GetCanvas() is { Enabled: true, Order: < OverlayDialog.kOrder }, $"The currency bar was not restored. {bot.Report}");
            List<Control> entries = game.ClickableControls;
            // Counts from the end of the list: round 0 takes the last control, round 1 the one
            // before it. The remainder wraps, so the index stays inside any list that is not
            // empty.
            game.ClickAt(game.PixelOf(entries[^(1 + round % entries.Count)].Rect));
            for (int step = 0; step < _kStepsPerRound; step++)
            {
                Step(game, bot);
            }
        }
    }

    /// <summary>The seed picks the chapter and the hero. A new run starts whenever the bot has lost or left one.</summary>
    [Theory]
    [MemberData(nameof(Seeds))]
    public void ARandomPlayerFightsWithoutAnError(int seed)
    {
        using HeadlessGame game = new(new HeadlessOptions { Seed = seed });
        game.WaitForBoot();
        GiveProgress(seed);
        IReadOnlyList<string> heroes = LibCollection.I.GetSortedIds(LibToken.LibType.HERO);
        // The seed alone would move hero and chapter in step. The shift by seed / 6 gives seeds 1
        // and 7, which share chapter 1, the hero numbers 1 and 8 before wrapping.
        string hero = heroes[(seed + seed / 6) % heroes.Count];
        MonkeyBot bot = new(game, seed);
        // Seconds fought end the loop. The step limit only catches a bot that never gets into a
        // fight.
        for (int step = 0; bot.SecondsFought < _kFightSeconds; step++)
        {
            Assert.True(step < 5000, $"The bot found no fight. {bot.Report}");
            if (game.SceneName != SceneSwitch.kSceneLevel)
            {
                Assert.True(bot.TryGoHome(useKeys: false), $"Dead end. {bot.Report}");
                BeginRun(game, chapter: seed % 6, hero);
            }
            Step(game, bot);
        }
        Assert.True(bot.TryGoHome(useKeys: seed % 2 == 0), $"Dead end. {bot.Report}");
    }

    /// <summary>
    /// Needs the menu scene, as MenuController.I is used unchecked. The hero grows with the
    /// chapter: index 0 gives level 10 with 1 star, index 5 gives level 60 with 6 stars.
    /// </summary>
    static void BeginRun(HeadlessGame game, int chapter, string hero)
    {
        LibHero.I.GetData(hero)!.SetTotalLevel(level: 10 * chapter + 10, stars: chapter + 1);
        LibGeneral.I.squadSelection.hunterMain.v = hero;
        LibCurrency.I.SoulSeekers = 5;
        LibAdventure.I.completedNormalChapters.v = chapter;
        Adventure.I.SetMode(Adventure.ModeType.NORMAL);
        Adventure.I.SetChapterIndex(chapter);
        Assert.True(Adventure.I.TryBegin());
        MenuController.I!.LoadLevel(G.LevelContext.Type.ADVENTURE);
        game.Play(2);
    }

    static void Step(HeadlessGame game, MonkeyBot bot)
    {
        bot.Step();
        if (FindFault(game) is { } fault)
        {
            Assert.Fail($"{fault}\n{bot.Report}");
        }
    }

    static string? FindFault(HeadlessGame game)
    {
        if (game.TakeErrors() is [string error, ..])
        {
            return error;
        }
        // Without a menu controller the current page is null, so any open page then counts as
        // stray.
        if (HeadlessGame.FindAll<CanvasMenuPage>().Find(static page => page.IsOpen && page != MenuController.I?.CurrentPage) is { } stray)
        {
            return $"{stray.GetType().Name} is open but not current.";
        }
        // A type without data yields null, which is not below zero, and is passed over. Null as
        // the result means no fault.
        return Enum.GetValues<LibCurrency.Type>().Where(static type => LibCurrency.I.Get(type)?.Value < 0).Select(static type => $"{type} is negative.").FirstOrDefault();
    }

    /// <summary>Every third player is poor, so that refusals and offers are reached too.</summary>
    static void GiveProgress(int seed)
    {
        // Evaluates as 1 + (seed * 2) % 6, so the seeds 1, 2 and 3 give 3, 5 and 1 completed
        // chapters.
        LibAdventure.I.completedNormalChapters.v = 1 + seed * 2 % 6;
        LibAdventure.I.completedHardChapters.v = seed % 2;
        LibAdventure.I.SaveData();
        foreach (LibCurrency.Type type in Enum.GetValues<LibCurrency.Type>())
        {
            LibCurrency.I.Get(type)?.Value = seed % 3 == 0 ? 0 : type == LibCurrency.Type.SOULS ? 200_000 : 600;
        }
        LibCurrency.I.SaveData();
    }
}
