namespace Brimquaver.Level;

// What hangs on the camera: the world behind the level, and what covers the whole view.
public partial class LevelCamera
{
    /// <summary>To be called before anything is placed in the level, since some worlds tell where their floor is.</summary>
    public void SetVisual(World.Type worldType)
    {
        WorldBackground background = WorldBackground.Add(GameObject, worldType);
        // Seeded by the clock: scenery must not draw from the random numbers of the rules.
        background.Vary(1 + (int)(Time.Now * 1000.0 % 1e9));
        if (World.GetLevelAssets(worldType) is { } assets)
        {
            SetBaseZoom(assets.cameraSize);
        }
        if (World.IsHorizInf(worldType))
        {
            worldFloor = background.GroundObjects(cameraExtents.Y);
            JumpTo(new Vector2(0f, worldFloor.Value + cameraExtents.Y));
        }
        background.SetVisible(worldType != World.Type.EDGE || LevelMakerController.I != null);
    }

    /// <summary>Covers the view until somebody takes it away again.</summary>
    public ScreenOverlay AddOverlay(string name)
    {
        return GameObject.AddChild(name).Add<ScreenOverlay>(static overlay => GValues.sLayerForeground.AssignTo(overlay, 1));
    }
}
