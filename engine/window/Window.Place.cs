using SDL;
using static SDL.SDL3;

namespace Tarnwick.Engine;

// Where the window opens, and how it is kept for the next time.
public sealed unsafe partial class Window
{
    const string PlaceKey = "Window";
    const int Anywhere = (int)SDL_WINDOWPOS_UNDEFINED;

    /// <summary>The last place of the window when it was neither maximised nor in full screen.</summary>
    WindowPlace place;

    WindowPlace? LastPlace()
    {
        using var displays = SDL_GetDisplays();
        if (displays is null || WindowPlace.Read(process.The<Preferences>().Get(PlaceKey)) is not { } last) return null;
        var screens = new List<Rect>();
        for (var i = 0; i < displays.Count; i++)
            if (RoomOf(displays[i]) is { } room) screens.Add(room);
        if (!last.IsOn(screens)) return null;
        // A second window that opens before this one is closed must not cover it. After a crash, the place is that of the next one.
        process.Run(() => process.The<Preferences>().Set(PlaceKey, last.Beside(screens).Write()));
        return last;
    }

    static WindowPlace FirstPlace()
    {
        var display = SDL_GetPrimaryDisplay();
        // Elsewhere the system itself enlarges windows.
        var scale = OperatingSystem.IsWindows() ? SDL_GetDisplayContentScale(display) : 1;
        var (width, height) = WindowPlace.OpeningSize(RoomOf(display)?.Size ?? new(float.PositiveInfinity), scale);
        return new(Anywhere, Anywhere, width, height);
    }

    static Rect? RoomOf(SDL_DisplayID display)
    {
        SDL_Rect room;
        return SDL_GetDisplayUsableBounds(display, &room) ? new Rect(room.x, room.y, room.w, room.h) : null;
    }

    static SDL_Window* Open(string title, WindowPlace place)
    {
        var properties = SDL_CreateProperties();
        SDL_SetStringProperty(properties, SDL_PROP_WINDOW_CREATE_TITLE_STRING, title);
        SDL_SetNumberProperty(properties, SDL_PROP_WINDOW_CREATE_X_NUMBER, place.X);
        SDL_SetNumberProperty(properties, SDL_PROP_WINDOW_CREATE_Y_NUMBER, place.Y);
        SDL_SetNumberProperty(properties, SDL_PROP_WINDOW_CREATE_WIDTH_NUMBER, place.Width);
        SDL_SetNumberProperty(properties, SDL_PROP_WINDOW_CREATE_HEIGHT_NUMBER, place.Height);
        SDL_SetBooleanProperty(properties, SDL_PROP_WINDOW_CREATE_RESIZABLE_BOOLEAN, true);
        SDL_SetBooleanProperty(properties, SDL_PROP_WINDOW_CREATE_HIGH_PIXEL_DENSITY_BOOLEAN, true);
        SDL_SetBooleanProperty(properties, SDL_PROP_WINDOW_CREATE_MAXIMIZED_BOOLEAN, place.IsMaximised);
        var window = SDL_CreateWindowWithProperties(properties);
        SDL_DestroyProperties(properties);
        return window;
    }

    /// <summary>KDE puts the frame where the window itself should be. At each start, the window would open lower by the height of its title bar.</summary>
    void StayInPlace()
    {
        if (!OperatingSystem.IsLinux() || place.X == Anywhere || place.IsMaximised) return;
        // Before this, the frame isn't known yet.
        SDL_SyncWindow(window);
        int x, y;
        SDL_GetWindowPosition(window, &x, &y);
        if ((x, y) != (place.X, place.Y)) SDL_SetWindowPosition(window, place.X, place.Y);
    }

    /// <summary>Notes where the window is now.</summary>
    void FollowPlace()
    {
        if (Has(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED | SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MINIMIZED)) return;
        int x, y, width, height;
        SDL_GetWindowPosition(window, &x, &y);
        SDL_GetWindowSize(window, &width, &height);
        place = new(x, y, width, height);
    }

    void KeepPlace()
    {
        var preferences = process.The<Preferences>();
        preferences.Set(PlaceKey, (place with { IsMaximised = Has(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) }).Write());
        preferences.Save();
    }

    bool Has(SDL_WindowFlags state) => (SDL_GetWindowFlags(window) & state) != 0;
}
