namespace Bench;

/// <summary>Stretches of play that several measurements share. All begin and end in the menu.</summary>
static class Tour
{
    /// <summary>Lets the bot play the last chapter, which has the most worlds and guardians.</summary>
    public static void PlayChapter(HeadlessGame game)
    {
        const int Chapter = 5;
        const int HeroLevel = 20;
        LibAdventure.I.completedNormalChapters.v = Chapter;
        CanvasMain.SelectedHero.SetTotalLevel(HeroLevel, stars: HeroLevel / LibToken.kLevelsPerStar);
        Adventure.I.SetChapterIndex(Chapter);
        if (!Adventure.I.TryBegin())
        {
            throw new InvalidOperationException("The adventure did not begin.");
        }
        MenuController.I!.LoadLevel(G.LevelContext.Type.ADVENTURE);
        game.WaitForScene(SceneSwitch.kSceneLevel);
        FightUntilMenu(game);
        if (LibAdventure.I.completedNormalChapters.v <= Chapter)
        {
            throw new InvalidOperationException("The bot lost, so the rest of the chapter was not measured.");
        }
    }

    public static void PlayHunts(HeadlessGame game)
    {
        foreach (LibHunting.Type type in new[] { LibHunting.Type.BOSS, LibHunting.Type.OBELISK })
        {
            game.StartHunt(type);
            game.PassHuntPages();
            FightUntilMenu(game);
        }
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

    /// <summary>Recording the texts would allocate more than the game does, and cause collections that no player sees.</summary>
    static void FightUntilMenu(HeadlessGame game)
    {
        new FightingBot(game) { IsLucky = true, RecordsTexts = false }.PlayUntil(() => game.SceneName == SceneSwitch.kSceneMenu, seconds: 3 * 3600);
        game.Play(2);
    }
}
