namespace Brimquaver.Editor;

/// <summary>The surface behind the editor's panels. Dragging it pans the view, the wheel zooms, and clicks are reported.</summary>
public sealed class MapMakerNavigator : Component, IDragTarget, IWheelTarget
{
    /// <summary>The snapping grid's cell size in world units.</summary>
    const float _kDragCellSize = 0.5f;

    /// <summary>A press that moves this many pixels is no longer a click.</summary>
    const float _kClickTolerance = 5f;

    /// <summary>The view moves this many times as far as the pointer.</summary>
    const float _kPanFactor = 2f;

    /// <summary>Raised when a press starts to move. The listener returns true to take the drag; otherwise it pans the view.</summary>
    public Func<Pointer, bool>? delOnDragStarted;

    /// <summary>Raised with the screen position of a click.</summary>
    public Action<Vector2>? delOnScreenPosClicked;

    Vector2 _lastTouchPos;
    bool _hasMoved;
    bool _isPanning;

    static LevelMakerCamera Camera => LevelMakerCamera.I!;

    /// <summary>Returns the size of the grid that an object snaps to. Null gives the standard grid.</summary>
    public static float GetCellSize(LevelObject? obj) => _kDragCellSize * (obj?.GetMMDragingCellSizeMult() ?? 1f);

    public static Vector2 GetCellIndex(Vector2 position, LevelObject? obj) => Vector2.Round(position / GetCellSize(obj), MidpointRounding.ToNegativeInfinity);

    public static Vector2 GetCellCenter(Vector2 position, LevelObject? obj) => (GetCellIndex(position, obj) + new Vector2(0.5f)) * GetCellSize(obj);

    public void OnDragBegin(Pointer pointer)
    {
        _lastTouchPos = pointer.Position;
        _hasMoved = _isPanning = false;
    }

    public void OnDrag(Pointer pointer)
    {
        if (!_hasMoved && Vector2.Distance(pointer.Position, pointer.PressPosition) >= _kClickTolerance)
        {
            _hasMoved = true;
            _isPanning = delOnDragStarted?.Invoke(pointer) != true;
        }
        if (_isPanning)
        {
            Camera.Pan(_kPanFactor * (Camera.ToWorld(_lastTouchPos) - Camera.ToWorld(pointer.Position)));
            _lastTouchPos = pointer.Position;
        }
    }

    public void OnDragEnd(Pointer pointer)
    {
        OnDrag(pointer);
        if (!_hasMoved)
        {
            delOnScreenPosClicked?.Invoke(pointer.Position);
        }
    }

    public void OnWheel(Vector2 notches)
    {
        // The mouse counts from the top of the window, the interface from the bottom.
        Vector2 mouse = GameHost.I.Controls.Mouse.Position;
        Camera.ZoomAt(mouse with { Y = UserInterface.Current.ScreenSize.Y - mouse.Y }, -notches.Y);
    }
}
