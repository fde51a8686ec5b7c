using static SDL.SDL3;

namespace Tarnwick.Engine;

/// <summary>The system's clipboard.</summary>
sealed class WindowClipboard : Clipboard
{
    public override string Text
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }
}
