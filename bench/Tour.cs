namespace Bench;

/// <summary>Stretches of play that several measurements share. All begin and end in the menu.</summary>
static class Tour
{
    /// <summary>Lets the bot play the last chapter, which has the most worlds and guardians.</summary>
    public static void PlayChapter(HeadlessGame game)
    {
        const int Chapter = 5;
        LibAdventure.I.completedNormalChapters.v = Chapter;
        Adventure.I.SetChapterIndex(Chapter);
        if (!Adventure.I.TryBegin())
        {
            throw new InvalidOperationException("The adventure did not begin.");
        }
        MenuController.I!.LoadLevel(G.LevelContext.Type.ADVENTURE);
        game.WaitForScene(SceneSwitch.kSceneLevel);
        new FightingBot(game) { IsLucky = true }.PlayUntil(() => game.SceneName == SceneSwitch.kSceneMenu, seconds: 3 * 3600);
        game.Play(2);
    }

    public static void VisitPages(HeadlessGame game)
    {
        foreach (string page in MenuPageCatalog.Names)
        {
            MenuPageCatalog.Open(page);
            game.Play(1);
        }
    }

    public static void VisitEditor(HeadlessGame game)
    {
        foreach (World.Type world in G.levels.Keys.ToList())
        {
            game.OpenEditor(world);
        }
        SceneSwitch.LoadMenu();
        game.Play(2);
    }
}
