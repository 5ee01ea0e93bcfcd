namespace Brimquaver.Level;

/// <summary>The light of a world, and what lies behind and before its levels.</summary>
public static class WorldScenery
{
    public static void Add(GameObject scene, World.Type world)
    {
        WorldLook look = WorldLook.Load(GameHost.I.Content, $"{world}", $"{world}".ToLowerInvariant().Replace('_', '-'));
        WorldView.Current.Light = look.Light;
        AddBackdrop(scene, "Back", look.Back, GValues.sLayerBg);
        AddBackdrop(scene, "Front", look.Front, GValues.sLayerForeground);
    }

    static void AddBackdrop(GameObject scene, string name, BackdropItem[] items, SLayer layer)
    {
        scene.AddChild(name).Add<Backdrop>(backdrop =>
        {
            backdrop.Items = items;
            layer.AssignTo(backdrop, 1);
        });
    }
}
