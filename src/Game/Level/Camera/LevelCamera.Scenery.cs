namespace Brimquaver.Level;

// Visuals attached to the camera: the world background and full-screen overlays.
public partial class LevelCamera
{
    /// <summary>Sets up a world's background and zoom. Call before creating level objects, because it sets <see cref="worldFloor"/>.</summary>
    public void SetVisual(World.Type worldType)
    {
        WorldBackground background = WorldBackground.Add(GameObject, worldType);
        // Seeded from the clock, because scenery must not consume the gameplay's random numbers.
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

    /// <summary>Adds a full-screen overlay. The caller must remove it.</summary>
    public ScreenOverlay AddOverlay(string name)
    {
        return GameObject.AddChild(name).Add<ScreenOverlay>(static overlay => GValues.sLayerForeground.AssignTo(overlay, 1));
    }
}
