namespace Brimquaver.Framework.Tests;

/// <summary>Stub menu and level scenes that contain only a controller and a loading screen.</summary>
static class TestScenes
{
    /// <summary>Called while the menu is built, so that a test can make the scene throw.</summary>
    [field: ThreadStatic]
    public static Action? Fault { get; set; }

    const string Prefix = "Test/";

    public static Template? Find(string scene) => Template.Find(Prefix + scene) ?? Template.Find(scene);

    [Template(Prefix + SceneSwitch.kSceneMenu)]
    static void BuildMenu(GameObject menu)
    {
        Fault?.Invoke();
        menu.Add<GameController>();
        Template.Find(LoadingScreen.kTemplate)!.Make();
    }

    [Template(Prefix + SceneSwitch.kSceneLevel)]
    static void BuildLevel(GameObject level)
    {
        level.Add<GameController>();
        Template.Find(LoadingScreen.kTemplate)!.Make();
    }
}
