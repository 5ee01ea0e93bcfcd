using SDL;
using static SDL.SDL3;

namespace Engine.Platform;

/// <summary>The system's clipboard, cursor, browser and task bar, through SDL.</summary>
sealed unsafe class SdlPlatformServices(SdlWindow window) : IPlatformServices
{
    readonly Dictionary<CursorShape, nint> _cursors = [];

    public string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public void ShowCursor(CursorShape shape)
    {
        if (shape == CursorShape.Hidden)
        {
            SDL_HideCursor();
            return;
        }
        SDL_ShowCursor();
        if (!_cursors.TryGetValue(shape, out nint cursor))
        {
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
}
