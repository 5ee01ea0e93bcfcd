using System.Text;

namespace Brimquaver.Testing;

// Common starting points, and steps that many tests share.
public partial class HeadlessGame
{
    public Hero Hero => LevelController.I!.hero!;

    /// <summary>The height of the hero's feet.</summary>
    public float Feet => Hero.Transform.Position.Y - 1.05f;

    public static HeadlessGame InMenu(string language = "en")
    {
        HeadlessGame game = new(language);
        game.WaitForBoot();
        game.Require(game.SceneName == SceneSwitch.kSceneMenu, "The boot did not reach the menu.");
        return game;
    }

    /// <summary>Starts on the saves of an earlier game.</summary>
    public static HeadlessGame Resume(IFiles files)
    {
        HeadlessGame game = new(files: files);
        game.WaitForBoot();
        return game;
    }

    /// <summary>Starts an adventure and skips its intro. The hero has not entered yet.</summary>
    /// <param name="chapter">Counted from 0. All earlier chapters are marked as completed.</param>
    public static HeadlessGame InChapter(int chapter, string language = "en")
    {
        HeadlessGame game = InMenu(language);
        LibAdventure.I.completedNormalChapters.v = chapter;
        Adventure.I.SetChapterIndex(chapter);
        game.Require(Adventure.I.TryBegin(), "The adventure did not begin.");
        MenuController.I!.LoadLevel(G.LevelContext.Type.ADVENTURE);
        game.Play(2);
        game.ReadStory();
        return game;
    }

    /// <summary>Starts the first intro level and waits until the hero has landed.</summary>
    /// <param name="hero">The hero's name, or null for the default hero.</param>
    public static HeadlessGame InFirstLevel(string? hero = null, int skin = 0)
    {
        HeadlessGame game = InMenu();
        G.levelMeta = G.levels[World.Type.BROKEN_WORLD].intro[0];
        SceneSwitch.LoadTestLevel();
        if (hero != null)
        {
            LevelSquad.I.heroData = new LevelSquad.HeroData(LibHero.I.GetData(hero)!.HMeta) { skinIndex = skin };
        }
        game.Play(4);
        game.Require(game._errors.Count == 0, "The level did not start.");
        return game;
    }

    /// <summary>Starts a player-made level and waits long enough for the hero to land.</summary>
    /// <param name="json">The content of the level file.</param>
    public static HeadlessGame InLevel(string json, World.Type world = World.Type.BROKEN_WORLD, LevelMeta.ModeType mode = LevelMeta.ModeType.SURVIVAL)
    {
        HeadlessGame game = InMenu();
        PlayerState.Current.Folder.Write(Path.Join(K.tmpLevelsFolderName, "built.json"), Encoding.UTF8.GetBytes(json));
        G.levelMeta = new LevelMeta { baseFileName = "built", isTemp = true, Visual = world, Mode = mode };
        SceneSwitch.LoadTestLevel();
        game.Play(4);
        return game;
    }

    /// <summary>Clicks through the oracle's messages and the mania pages, if any are open.</summary>
    public void ReadStory()
    {
        MovePointer(Host.Interface.ScreenSize / 2f);
        while (IsOpen<OverlayStory>() || IsOpen<OverlayManiaTutorial>())
        {
            MovePointer(Host.Interface.ScreenSize / 2f);
            Hold(Key.MouseLeft, 0.1);
            Play(0.6);
        }
    }

    /// <summary>Presses Enter through the screens after a level until the next scene has started.</summary>
    public void PassPortal()
    {
        Scene level = Host.Loop.Scenes.Current;
        for (int click = 0; click < 20 && Host.Loop.Scenes.Current == level; click++)
        {
            Hold(Key.Enter, 0.1);
            Play(1);
        }
        Play(2);
    }

    /// <summary>Picks the middle upgrade if an offer is open.</summary>
    public bool TryPickUpgrade()
    {
        if (!IsOpen<OverlayHunterUpgrade>())
        {
            return false;
        }
        Play(0.5);
        OverlayHunterUpgrade.I!.GameObject.GetAllBelow<HunterUpgradePillar>()[1].Click();
        return true;
    }

    public static bool IsOpen<T>() where T : CanvasSingleton => MonoSingleton.GetInstance<T>()?.GetCanvas().Enabled == true;

    /// <summary>Ends the game when a scenario cannot start, because the caller never gets it to dispose.</summary>
    void Require(bool condition, string message)
    {
        if (!condition)
        {
            string details = $"{message} Scene: {SceneName}. Shown: {string.Join(" | ", Texts)}. {string.Join('\n', TakeErrors())}";
            Dispose();
            throw new InvalidOperationException(details);
        }
    }
}
