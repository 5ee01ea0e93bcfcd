namespace Brimquaver.Framework.Tests;

/// <summary>Stand for the scenes that are built elsewhere: a controller and a cover.</summary>
static class TestScenes
{
    /// <summary>For a test that wants to see what becomes of a scene that can't be made.</summary>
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
