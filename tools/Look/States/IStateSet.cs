namespace Look;

/// <summary>A named state of the game that can be drawn.</summary>
/// <param name="Open">Brings the freshly booted game into the state. It may play frames and click.</param>
/// <param name="Moment">Seconds to play afterwards, unless the command line says otherwise.</param>
sealed record LookState(string Name, Action<HeadlessGame> Open, float Moment = 1f)
{
    /// <summary>A state whose action fills a new, empty scene.</summary>
    public static LookState InNewScene(string name, Action build, float moment = 1f)
    {
        return new LookState(name, game => game.Host.Loop.Scenes.Change(name, build), moment);
    }

    /// <summary>A state of the menu scene.</summary>
    /// <param name="prepare">Sets up the player's progress before the scene is built.</param>
    /// <param name="show">Runs once the loading screen has opened. It may play frames and click.</param>
    public static LookState InMenu(string name, Action? prepare, Action<HeadlessGame>? show, float moment = 1.5f)
    {
        return new LookState(name, Open, moment);

        void Open(HeadlessGame game)
        {
            game.WaitForBoot();
            prepare?.Invoke();
            SceneSwitch.LoadScene(SceneSwitch.kSceneMenu);
            game.Play(1.5);
            show?.Invoke(game);
        }
    }
}

/// <summary>A group of states. <see cref="Catalog"/> finds every implementation by reflection.</summary>
interface IStateSet
{
    IEnumerable<LookState> States { get; }
}
