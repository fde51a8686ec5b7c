using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Tarnwick.Engine;

// The shape of the mouse pointer.
public sealed unsafe partial class Window
{
    Vector2? mouse;
    MouseShape shape;

    /// <summary>Called when the mouse or something below it has moved.</summary>
    void ShowMouse()
    {
        if (mouse is not { } at || input.ShapeAt(at) is var now && now == shape) return;
        shape = now;
        var before = SDL_GetCursor();
        var cursor = SDL_CreateSystemCursor(shape switch
        {
            MouseShape.Hand => SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER,
            MouseShape.Caret => SDL_SystemCursor.SDL_SYSTEM_CURSOR_TEXT,
            _ => SDL_SystemCursor.SDL_SYSTEM_CURSOR_DEFAULT,
        });
        // A system without this shape keeps the present one.
        if (cursor == null) return;
        SDL_SetCursor(cursor);
        if (before != SDL_GetDefaultCursor()) SDL_DestroyCursor(before);
    }
}
