/*
 * Lets a bot play the first chapter on a headless game and checks what outlives a quit. Both tests
 * start a new game on a MemoryFiles, dispose it and resume another game on the same files, which
 * carry the progress from launch to launch. One test restarts after every level until the run
 * succeeds. The other wins a level, runs out of time twice in the next and checks the souls that
 * remain.
 */
namespace Brimquaver.Modes.Tests;

/// <summary>The first chapter, played by keyboard from the first launch to the end of the run.</summary>
public class NewPlayerPlaythroughTests
{
    /// <summary>
    /// Base file names in the order of play. They are compared as one string, so a level that is
    /// skipped, repeated or out of order fails the test.
    /// </summary>
    const string ExpectedLevels = "brw_survival brw_boss brw_survival brw_boss as_survival as_boss as_survival as_boss edge_boss";

    static string Scene => GameLoop.Current.Scenes.Current.Name;

    static bool IsBetweenLevels => CanvasPortalTransition.I?.GetCanvas().Enabled == true;

    /// <summary>Quits the game after every level. Each launch must resume at the next level with the squad unchanged.</summary>
    [Fact]
    public void TheChapterCanBeCompletedWithARestartAfterEveryLevel()
    {
        MemoryFiles files = new();
        using (HeadlessGame game = new(files: files, isNew: true))
        {
            // The bot stops as soon as the adventure has begun, so the first launch in the loop
            // below must already open a level and not the menu.
            CreateBot(game).PlayUntil(static () => G.levelContext.type == G.LevelContext.Type.ADVENTURE, seconds: 240);
        }
        List<string> levels = [];
        string? savedSquad = null;
        for (bool isOver = false; !isOver;)
        {
            using HeadlessGame game = HeadlessGame.Resume(files);
            Assert.Equal(SceneSwitch.kSceneLevel, Scene);
            // On the first pass savedSquad is null and the text is compared with itself, so this
            // check begins to count at the second level.
            Assert.Equal(savedSquad ?? DescribeSquad(), DescribeSquad());
            levels.Add(G.levelMeta!.baseFileName);
            FightingBot bot = CreateBot(game);
            bot.PlayUntil(static () => IsBetweenLevels, seconds: 600);
            savedSquad = DescribeSquad();
            // After the last level the bot has to play on to the menu, because the launch after
            // the loop must start there with no active run.
            isOver = Adventure.I.IsSuccess();
            if (isOver)
            {
                bot.PlayUntil(static () => Scene == SceneSwitch.kSceneMenu, seconds: 60);
            }
        }
        Assert.Equal(ExpectedLevels, string.Join(' ', levels));

        using HeadlessGame later = HeadlessGame.Resume(files);
        Assert.Equal((SceneSwitch.kSceneMenu, 1, false), (Scene, LibAdventure.I.completedNormalChapters.v, Adventure.I.IsActive()));
        Assert.InRange(LibCurrency.I.Souls, 3000, 20000);
    }

    /// <summary>
    /// The player wins one level and runs out of time in the next. The second hero is free, the third is unaffordable, and the run
    /// ends.
    /// </summary>
    [Fact]
    public void LosingARunKeepsTheEarnedSouls()
    {
        MemoryFiles files = new();
        int earned;
        using (HeadlessGame game = new(files: files, isNew: true))
        {
            FightingBot bot = CreateBot(game);
            bot.PlayUntil(static () => G.levelMeta?.baseFileName == "brw_boss", seconds: 600);
            bot.PlayUntil(static () => LevelController.I?.timerInfo?.isRunning == true, seconds: 60);
            // Read before the time runs out. The first level is won and the second is not, so
            // exactly this sum must reach the player's currency.
            earned = Adventure.I.Souls;
            RunOutOfTime();
            Assert.True(game.WaitUntil(() => game.Texts.Contains(G.lang.tryDifferentHunter), seconds: 20), string.Join(" | ", game.Texts));

            // The second timeout needs a new hero to kill, so the bot first plays until one is in
            // the level.
            bot.PlayUntil(static () => LevelController.I!.hero != null, seconds: 10);
            Assert.Equal(Assert.Single(LevelSquad.I.extraHeroesUsed), LevelSquad.I.heroData.id);
            RunOutOfTime();
            Assert.True(game.WaitUntil(() => game.Texts.Contains(G.lang.youLost), seconds: 20), string.Join(" | ", game.Texts));
            game.PassPortal();
            Assert.Equal((SceneSwitch.kSceneMenu, earned), (Scene, LibCurrency.I.Souls));
        }

        using HeadlessGame later = HeadlessGame.Resume(files);
        Assert.Equal((SceneSwitch.kSceneMenu, 0, earned), (Scene, LibAdventure.I.completedNormalChapters.v, LibCurrency.I.Souls));
    }

    static FightingBot CreateBot(HeadlessGame game) => new(game) { IsLucky = true };

    /// <summary>Sets the timer so far past zero that its next pulse kills through any armor.</summary>
    static void RunOutOfTime() => LevelController.I!.timerInfo = new LevelController.TimerInfo { isRunning = true, pulsedCount = 200 };

    /// <summary>
    /// Joins the values that must survive a restart, so one comparison covers them and a failure
    /// shows both states. The restart test does not notice a change in a value that is left out
    /// here.
    /// </summary>
    static string DescribeSquad()
    {
        LevelSquad squad = LevelSquad.I;
        string abilities = string.Join(' ', squad.abilities.Select(static ability => ability.type));
        return $"level {squad.hunterLevel}, {squad.hunterExperience} and {squad.hunterEpicExp} epic, {abilities}, health {squad.heroData.GetScaledMaxHp()}, "
            + $"{Adventure.I.Souls} souls, {Adventure.I.GetTotalDefeatedBosses()} leaders, {Adventure.I.TimePerPortal} s";
    }
}
