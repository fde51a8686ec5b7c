using System.Globalization;
using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>Where a window is on the screens, without its frame, and how large it is when it isn't maximised.</summary>
public readonly record struct WindowPlace(int X, int Y, int Width, int Height, bool IsMaximised = false)
{
    /// <summary>Room for the title bar and the borders.</summary>
    static readonly Vector2 frame = new(16, 70);

    /// <summary>On sharper screens, larger windows would take too long to draw.</summary>
    const float HighestScale = 1.5f;

    /// <summary>The size of a new window on a screen with this much room: landscape, or portrait on an upright screen, and smaller if it doesn't fit.</summary>
    /// <param name="scale">Pixels that the system has for each unit of length, where windows are measured in pixels.</param>
    public static (int Width, int Height) OpeningSize(Vector2 room, float scale = 1)
    {
        var preferred = (room.X >= room.Y ? new Vector2(1280, 800) : new(450, 1000)) * Math.Clamp(scale, 1, HighestScale);
        room -= frame * scale;
        var size = preferred * Math.Min(1, Math.Min(room.X / preferred.X, room.Y / preferred.Y));
        return ((int)size.X, (int)size.Y);
    }

    /// <summary>Whether the window fits on one of the screens, and its title bar can be grabbed there.</summary>
    public bool IsOn(IEnumerable<Rect> screens)
    {
        var (top, size) = (new Vector2(X + Width / 2f, Y), new Vector2(Width, Height));
        return Width > 0 && Height > 0 && screens.Any(screen => screen.Holds(top) && size.X <= screen.Width && size.Y <= screen.Height);
    }

    /// <summary>The place for a second window that doesn't cover this one; the same place if the second one wouldn't fit on its screen there.</summary>
    public WindowPlace Beside(IEnumerable<Rect> screens)
    {
        const int step = 40;
        var (at, size) = (new Vector2(X + step, Y + step), new Vector2(Width, Height));
        return screens.Any(screen => screen.Holds(at) && screen.Holds(at + size)) ? this with { X = X + step, Y = Y + step } : this;
    }

    public string Write() => string.Create(CultureInfo.InvariantCulture, $"{X} {Y} {Width} {Height} {(IsMaximised ? 1 : 0)}");

    /// <summary>Null for anything that isn't a written place.</summary>
    public static WindowPlace? Read(string text)
    {
        var numbers = text.Split(' ').Select(static part => int.TryParse(part, CultureInfo.InvariantCulture, out var number) ? number : (int?)null).ToArray();
        return numbers is [{ } x, { } y, { } width, { } height, { } maximised] ? new(x, y, width, height, maximised == 1) : null;
    }
}
