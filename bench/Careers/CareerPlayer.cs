namespace Bench;

/// <summary>Plays adventures and hunts with the fighting bot, from the main page and back to it.</summary>
sealed class CareerPlayer(HeadlessGame game)
{
    /// <summary>Seconds in one level after which the bot counts as stuck.</summary>
    const double LevelTimeout = 600;

    readonly FightingBot _bot = new(game) { RecordsTexts = false };
    readonly DateTimeOffset _start = game.Clock.GetUtcNow();

    double _skippedHours;

    public MenuPlayer Menu { get; } = new(game);

    public double PlayedHours => (game.Clock.GetUtcNow() - _start).TotalHours - _skippedHours;

    bool IsInMenu => game.SceneName == SceneSwitch.kSceneMenu;

    /// <summary>Plays the tutorial, which leads straight into the first adventure.</summary>
    public void PlayTutorial() => _bot.PlayUntil(static () => G.levelContext.type == G.LevelContext.Type.ADVENTURE, LevelTimeout);

    /// <summary>Quits, and starts the game again on the next day. The extra minutes keep it from starting just before the day changes.</summary>
    public void Sleep()
    {
        const double Hours = 24.1;
        game.SkipHours(Hours);
        _skippedHours += Hours;
        // With the same seed, every day would bring the same gift and the same chests.
        game.Seed = game.Host.Loop.Random.Next();
        game.Restart();
        Menu.ReturnToMainPage();
    }

    public RunRecord PlayRun(Chapter chapter)
    {
        Menu.StartRun(chapter);
        return FinishRun();
    }

    /// <summary>Plays the adventure that is under way.</summary>
    public RunRecord FinishRun()
    {
        Chapter chapter = new(Adventure.I.Mode, Adventure.I.CycleIndex);
        RunOutcome outcome = RunOutcome.Killed;
        string level = "";
        while (!IsInMenu)
        {
            level = $"{G.levelMeta!.baseFileName} {Adventure.I.GetDefeatedBosses()}";
            Scene scene = game.Host.Loop.Scenes.Current;
            if (!TryPlayUntil(() => game.Host.Loop.Scenes.Current != scene || Observe()))
            {
                GiveUp();
                outcome = RunOutcome.Stalled;
                _bot.PlayUntil(() => IsInMenu, seconds: 60);
            }
        }
        Menu.ReturnToMainPage();
        return new RunRecord(chapter, outcome, level, CanvasMain.SelectedHero.level, PlayedHours);

        bool Observe()
        {
            outcome = Adventure.I.IsSuccess() ? RunOutcome.Won
                : LevelController.I?.timerInfo?.pulsedCount > 0 ? RunOutcome.OutOfTime
                : RunOutcome.Killed;
            return false;
        }
    }

    /// <summary>Plays one part of the hunt that is less advanced. Does nothing if no hunt has both a life and enough cards.</summary>
    public void PlayHunt()
    {
        if (!Menu.TryStartHunt())
        {
            return;
        }
        game.Play(1.5);
        game.PassHuntPages();
        game.Play(1);
        if (!TryPlayUntil(() => IsInMenu || HeadlessGame.IsOpen<CanvasHuntingLevel>()))
        {
            GiveUp();
        }
        game.Play(2);
        if (HeadlessGame.IsOpen<CanvasHuntingLevel>())
        {
            game.Click(G.lang.quit);
        }
        game.WaitForScene(SceneSwitch.kSceneMenu);
        Menu.ReturnToMainPage();
    }

    bool TryPlayUntil(Func<bool> condition)
    {
        try
        {
            _bot.PlayUntil(condition, LevelTimeout);
            return true;
        }
        catch (TimeoutException stall)
        {
            Console.Error.WriteLine($"Stuck in {G.levelMeta?.baseFileName} at {LevelController.I?.HeroPosition}. {stall.Message}");
            return false;
        }
    }

    static void GiveUp() => LevelController.I!.OnGivenUp();
}
