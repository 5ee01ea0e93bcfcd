/*
 * Forwards desktop requests to SDL or to the given window, and keeps no state of its own except
 * the system cursors that ShowCursor creates on demand.
 */
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Platform;

/// <summary>The system's clipboard, cursor, browser, full screen, task bar and notifications, through SDL.</summary>
sealed unsafe partial class SdlPlatformServices(SdlWindow window) : IPlatformServices
{
    /// <summary>
    /// Maps a shape to its SDL_Cursor pointer, held as nint because C# does not allow pointer types
    /// as type arguments. Entries stay for reuse, so a shape's cursor is created once.
    /// </summary>
    readonly Dictionary<CursorShape, nint> _cursors = [];

    public string Clipboard
    {
        // A null from SDL becomes an empty string, so callers need no null check.
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public bool IsFullScreen
    {
        get => window.IsFullScreen;
        set => window.IsFullScreen = value;
    }

    public void ShowCursor(CursorShape shape)
    {
        if (shape == CursorShape.Hidden)
        {
            SDL_HideCursor();
            return;
        }
        // Undoes an earlier Hidden, since SDL_SetCursor alone does not make a hidden cursor
        // visible.
        SDL_ShowCursor();
        if (!_cursors.TryGetValue(shape, out nint cursor))
        {
            // Shapes without a case here, such as Arrow, get the system's default cursor.
            cursor = (nint)SDL_CreateSystemCursor(shape switch
            {
                CursorShape.Hand => SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER,
                CursorShape.Text => SDL_SystemCursor.SDL_SYSTEM_CURSOR_TEXT,
                _ => SDL_SystemCursor.SDL_SYSTEM_CURSOR_DEFAULT,
            });
            _cursors.Add(shape, cursor);
        }
        SDL_SetCursor((SDL_Cursor*)cursor);
    }

    public bool TryOpenPage(string address)
    {
        return SDL_OpenURL(address);
    }

    public void RequestAttention()
    {
        window.Flash();
    }

    public bool TryShowNotification(string title, string text)
    {
        // Only success is reported; the notification's id is dropped, so callers cannot refer to
        // it later.
        return ShowNotification(title, text, image: null, actions: null, actionCount: 0) != 0;
    }

    /// <summary>Returns the notification's id, or 0 on failure. The C# binding of SDL does not declare this function yet.</summary>
    [LibraryImport("SDL3", EntryPoint = "SDL_ShowNotification", StringMarshalling = StringMarshalling.Utf8)]
    private static partial uint ShowNotification(string title, string message, SDL_Surface* image, void* actions, int actionCount);
}
