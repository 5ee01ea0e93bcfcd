namespace Brimquaver.Editor;

/// <summary>The camera of the level scene. In play it is a plain <see cref="LevelCamera"/>; in the editor the user moves it.</summary>
public sealed class LevelMakerCamera : LevelCamera
{
    /// <summary>Limits of half the view height, in world units.</summary>
    const float _kMinZoom = 3f;
    const float _kMaxZoom = 30f;

    /// <summary>Scroll speed in units per second, with the pointer at the very edge of the screen.</summary>
    const float _kEdgeScrollSpeed = 16f;

    /// <summary>True in the editor: the camera follows no target and ignores the level's bounds.</summary>
    public bool tempDisableParentUpdate;

    public static new LevelMakerCamera? I => GameCamera.I as LevelMakerCamera;

    /// <summary>The width and height of the zones that scroll the view during a drag, as fractions of the screen.</summary>
    public Vector2 EdgeMargins => Vector2.Clamp(0.12f * new Vector2(1f / aspectRatio, aspectRatio), new Vector2(0.12f), new Vector2(0.4f));

    static Vector2 ScreenSize => UserInterface.Current.ScreenSize;

    /// <summary>Converts a screen position to a world point, including moves made earlier in this frame.</summary>
    public Vector2 ToWorld(Vector2 pixel) => Transform.Position + (pixel / ScreenSize - new Vector2(0.5f)) * cameraSize;

    /// <summary>Moves the view, but not below the world's floor.</summary>
    public void Pan(Vector2 offset)
    {
        Vector2 position = Transform.Position + offset;
        if (worldFloor is { } floor)
        {
            // The palette hides the bottom of the view, so the limit applies to its upper edge.
            float hidden = cameraSize.Y * BottomPanel.kHeight * UserInterface.Current.Scale / ScreenSize.Y;
            position.Y = MathF.Max(position.Y, floor + cameraExtents.Y - hidden);
        }
        SetPos(position);
        box.SetPosition(position);
    }

    /// <summary>Zooms out by so many units (in, if negative) and keeps the world point at a screen position in place.</summary>
    public void ZoomAt(Vector2 pixel, float power)
    {
        Vector2 before = ToWorld(pixel);
        Zoom(Math.Clamp(cameraExtents.Y + power, _kMinZoom, _kMaxZoom) - cameraExtents.Y);
        Pan(before - ToWorld(pixel));
    }

    /// <summary>Scrolls for one frame if the position is within <see cref="EdgeMargins"/>, the faster the closer to the edge.</summary>
    public void ScrollAtEdges(Vector2 pixel)
    {
        Vector2 at = Vector2.Clamp(pixel / ScreenSize, Vector2.Zero, Vector2.One);
        Vector2 margins = EdgeMargins;
        Vector2 depth = Vector2.Max(at - (Vector2.One - margins), Vector2.Zero) - Vector2.Max(margins - at, Vector2.Zero);
        Pan(depth / margins * _kEdgeScrollSpeed * Time.Delta);
    }

    protected override void Step()
    {
        if (tempDisableParentUpdate)
        {
            Pan(Vector2.Zero);
        }
        else
        {
            base.Step();
        }
    }
}
