namespace Brimquaver.Testing;

// Opening and operating the level editor.
public partial class HeadlessGame
{
    /// <summary>Opens the editor on a new level and waits until the loading screen has opened.</summary>
    public void OpenEditor(World.Type world = World.Type.BROKEN_WORLD) => OpenEditor(new LevelMeta { Visual = world, isTemp = true });

    public void OpenEditor(LevelMeta level)
    {
        G.levelMeta = level;
        SceneSwitch.LoadLevelMaker();
        Play(1.5);
    }

    /// <summary>Returns the window pixel at which a world point is seen.</summary>
    public Vector2 PixelOf(Vector2 worldPoint)
    {
        Vector2 pixel = Host.View.MainCamera.ToScreen(worldPoint);
        return pixel with { Y = Host.Interface.ScreenSize.Y - pixel.Y };
    }

    /// <summary>Drags an entry of the palette to a world point, and returns the object, which is then selected.</summary>
    /// <param name="index">Chooses among entries with the same name; for an enemy it is the armor level.</param>
    public LevelObject Place(string tab, string entry, Vector2 worldPoint, int index = 0)
    {
        Click(tab);
        Drag(Locate(entry, index), PixelOf(worldPoint), 0.05);
        return CanvasMapMaker.I!.Selected!;
    }
}
