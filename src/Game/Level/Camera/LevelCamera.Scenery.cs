namespace Brimquaver.Level;

// Visuals attached to the camera: the world background and full-screen overlays.
public partial class LevelCamera
{
    /// <summary>Sets up a world's background and zoom. Call before creating level objects, because it sets <see cref="worldFloor"/>.</summary>
    public void SetVisual(World.Type worldType)
    {
        WorldBackground background = WorldBackground.Add(GameObject, worldType);
        // Unlike string.GetHashCode, this is the same in every run.
        background.Vary((G.levelMeta?.baseFileName ?? "").Aggregate(0, static (hash, letter) => hash * 17 + letter) & int.MaxValue);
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
