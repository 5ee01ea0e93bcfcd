using SDL;
using static SDL.SDL3;

namespace Engine.Platform;

/// <summary>The system's message box, for errors that cannot be shown in the game's window.</summary>
public static unsafe class MessageBox
{
    /// <summary>Shows an error and waits for the player to close it. Returns at once where there is no screen.</summary>
    public static void ShowError(string title, string message)
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            return;
        }
        if (SDL_GetCurrentVideoDriver() is not ("offscreen" or "dummy"))
        {
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, message, null);
        }
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }
}
