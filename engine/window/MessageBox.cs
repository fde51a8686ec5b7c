using static SDL.SDL3;

namespace Tarnwick.Engine;

/// <summary>The system's own window for a message, for when the game has none.</summary>
public static unsafe class MessageBox
{
    /// <summary>Waits until the player has closed it. Does nothing where there is no screen, or where the window library can't be loaded.</summary>
    public static void Show(string text)
    {
        // The system takes each line for one from left to right, and would put its full stop on the wrong side.
        const char fromRightToLeft = '\u202b';
        try
        {
            SDL_ShowSimpleMessageBox(
                SDL.SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION, "Tarnwick", fromRightToLeft + text.ReplaceLineEndings($"\n{fromRightToLeft}"), null);
        }
        catch (DllNotFoundException) { }
    }
}
