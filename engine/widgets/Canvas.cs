using System.Numerics;
using SkiaSharp;

namespace Tarnwick.Engine;

/// <summary>The root of widgets. It has 1080 by 2400 units on an upright phone, and more in one direction if the window has another shape.</summary>
public sealed class Canvas(string name = "Canvas") : Widget(name)
{
    public static readonly Vector2 Phone = new(1080, 2400);

    /// <summary>Canvases with a higher order are above the others; among equals, the one that was raised last.</summary>
    public int Order { get; init; }

    internal int Raised { get; private set; }

    /// <summary>Whether the widgets stay within the safe area.</summary>
    public bool KeepSafe { get; init; }

    /// <summary>Called when Escape is pressed and no view takes it.</summary>
    public Action? Escaped { get; set; }

    /// <summary>Minimum width and height; by default those for the window's shape.</summary>
    public Vector2 Least { get => field == default ? Screen.Least : field; set { field = value; Relayout(); } }

    static Screen Screen => GameProcess.Current.The<Screen>();

    Rect Area => KeepSafe ? Screen.SafeArea : new(Vector2.Zero, Screen.Size);

    /// <summary>Pixels in one unit.</summary>
    public float Pixels => Math.Min(Screen.Size.X / Least.X, Screen.Size.Y / Least.Y);

    /// <summary>The available width and height in units.</summary>
    public Vector2 Room => Area.Size / Pixels;

    /// <summary>Brings the canvas above all others of the same order.</summary>
    public void Raise()
    {
        Raised = Screen.Canvases().Max(static canvas => canvas.Raised) + 1;
        Changed();
    }

    public Vector2 FromScreen(Vector2 pixels) => (pixels - Area.At) / Pixels;

    public Vector2 ToScreen(Vector2 units) => units * Pixels + Area.At;

    internal void Layout() => Place(new(Vector2.Zero, Room));

    internal new void Show(Painter painter)
    {
        Layout();
        painter.Push(Area.At, scale: new(Pixels));
        base.Show(painter);
        painter.Pop();
    }

    /// <summary>Draws a widget invisibly, to save time when it is first shown.</summary>
    public void Prepare(Widget widget)
    {
        var (at, size) = (widget.Rect.At * Pixels, widget.Rect.Size * Pixels);
        using var surface = SKSurface.Create(new SKImageInfo((int)size.X + 1, (int)size.Y + 1));
        using var painter = new Painter(surface.Canvas, GameProcess.Current.The<Pictures>());
        painter.Push(-at, scale: new(Pixels));
        widget.Show(painter);
        painter.Pop();
    }

    internal Widget? Touched(Vector2 pixels)
    {
        Layout();
        return At(FromScreen(pixels));
    }
}
