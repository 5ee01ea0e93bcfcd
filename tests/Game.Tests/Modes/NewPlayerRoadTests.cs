namespace Brimquaver.Modes.Tests;

/// <summary>The first chapter, fought with the keys alone, from the first start to the end of the run.</summary>
public class NewPlayerRoadTests
{
    const string Road = "brw_survival brw_boss brw_survival brw_boss as_survival as_boss as_survival as_boss edge_boss";

    static string Scene => GameLoop.Current.Scenes.Current.Name;

    static bool IsBetweenLevels => CanvasPortalTransition.I?.GetCanvas().Enabled == true;

    /// <summary>He closes the game behind every portal, and each start brings him to the next level with all that he had.</summary>
    [Fact]
    public void TheEdgeIsReachedWithARestartBehindEveryPortal()
    {
        MemoryFiles files = new();
        using (HeadlessGame play = new(files: files, isNew: true))
        {
            Join(play).PlayUntil(static () => G.levelContext.type == G.LevelContext.Type.ADVENTURE, seconds: 240);
        }
        List<string> levels = [];
        string? party = null;
        for (bool isOver = false; !isOver;)
        {
            using HeadlessGame play = HeadlessGame.Resume(files);
            Assert.Equal(SceneSwitch.kSceneLevel, Scene);
            Assert.Equal(party ?? DescribeParty(), DescribeParty());
            levels.Add(G.levelMeta!.baseFileName);
            FightingBot bot = Join(play);
            bot.PlayUntil(static () => IsBetweenLevels, seconds: 600);
            party = DescribeParty();
            isOver = Adventure.I.IsSuccess();
            if (isOver)
            {
                bot.PlayUntil(static () => Scene == SceneSwitch.kSceneMenu, seconds: 60);
            }
        }
        Assert.Equal(Road, string.Join(' ', levels));

        using HeadlessGame later = HeadlessGame.Resume(files);
        Assert.Equal((SceneSwitch.kSceneMenu, 1, false), (Scene, LibAdventure.I.completedNormalChapters.v, Adventure.I.IsActive()));
        Assert.InRange(LibCurrency.I.Souls, 3000, 20000);
    }

    /// <summary>He wins one level, and in the next his time runs out. Another hunter comes for nothing, the third is too dear, and the run is over.</summary>
    [Fact]
    public void WhoeverLosesKeepsWhatHeHasWon()
    {
        MemoryFiles files = new();
        int earned;
        using (HeadlessGame play = new(files: files, isNew: true))
        {
            FightingBot bot = Join(play);
            bot.PlayUntil(static () => G.levelMeta?.baseFileName == "brw_boss", seconds: 600);
            bot.PlayUntil(static () => LevelController.I?.timerInfo?.isRunning == true, seconds: 60);
            earned = Adventure.I.Souls;
            RunOutOfTime();
            Assert.True(play.WaitUntil(() => play.Texts.Contains(G.lang.tryDifferentHunter), seconds: 20), string.Join(" | ", play.Texts));

            bot.PlayUntil(static () => LevelController.I!.hero != null, seconds: 10);
            Assert.Equal(Assert.Single(LevelSquad.I.extraHeroesUsed), LevelSquad.I.heroData.id);
            RunOutOfTime();
            Assert.True(play.WaitUntil(() => play.Texts.Contains(G.lang.youLost), seconds: 20), string.Join(" | ", play.Texts));
            play.PassPortal();
            Assert.Equal((SceneSwitch.kSceneMenu, earned), (Scene, LibCurrency.I.Souls));
        }

        using HeadlessGame later = HeadlessGame.Resume(files);
        Assert.Equal((SceneSwitch.kSceneMenu, 0, earned), (Scene, LibAdventure.I.completedNormalChapters.v, LibCurrency.I.Souls));
    }

    static FightingBot Join(HeadlessGame play) => new(play) { IsLucky = true };

    /// <summary>Long ago: by now one strike is more than any armor takes.</summary>
    static void RunOutOfTime() => LevelController.I!.timerInfo = new LevelController.TimerInfo { isRunning = true, pulsedCount = 200 };

    static string DescribeParty()
    {
        LevelSquad squad = LevelSquad.I;
        string abilities = string.Join(' ', squad.abilities.Select(static ability => ability.type));
        return $"level {squad.hunterLevel}, {squad.hunterExperience} and {squad.hunterEpicExp} epic, {abilities}, health {squad.heroData.GetScaledMaxHp()}, "
            + $"{Adventure.I.Souls} souls, {Adventure.I.GetTotalDefeatedBosses()} leaders, {Adventure.I.TimePerPortal} s";
    }
}
