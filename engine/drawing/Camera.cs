using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>
/// Looks straight at the world. What it shows is at least <see cref="View"/> wide and high; a window of another shape sees more. If nothing
/// else is said, a hundred units of a canvas are one of the world.
/// </summary>
public sealed class Camera(string name = "Camera") : SceneObject(name)
{
    public Vector2 View { get => field == default ? Screen.Least / 100 : field; set { field = value; Changed(); } }

    /// <summary>The camera that sees the scene now; a process without a screen or a scene without one has none.</summary>
    public static Camera? Main => GameProcess.Current.Scenes.Find<Camera>();

    /// <summary>Pixels for one unit of the world.</summary>
    public float PixelsAUnit => Math.Min(Screen.Size.X / View.X, Screen.Size.Y / View.Y);

    public Vector2 ToScreen(Vector3 world)
    {
        var from = world - WorldPosition;
        return Screen.Size / 2 + new Vector2(from.X, -from.Y) * PixelsAUnit;
    }

    public Vector3 FromScreen(Vector2 screen)
    {
        var from = (screen - Screen.Size / 2) / PixelsAUnit;
        return WorldPosition + new Vector3(from.X, -from.Y, 0);
    }

    /// <summary>The place in the window as fractions: 0, 0 at the lower left.</summary>
    public Vector2 ToViewport(Vector3 world)
    {
        var at = ToScreen(world) / Screen.Size;
        return new(at.X, 1 - at.Y);
    }

    static Screen Screen => GameProcess.Current.The<Screen>();
}

/// <summary>A picture that stands in the world.</summary>
public class Sprite(string name = "") : SceneObject(name)
{
    /// <summary>Its name under content/pictures; none shows nothing.</summary>
    public string? Picture { get; set { field = value; Changed(); } }

    /// <summary>May change from frame to frame.</summary>
    public Colour Tint { get; set { field = value; Changed(); } } = Colour.White;

    /// <summary>Its height in units of the world; the width follows the picture.</summary>
    public float Height { get; set { field = value; Changed(); } } = 1;

    /// <summary>Higher layers, and within one layer higher orders, are drawn later; among equals, who stands lower stands nearer.</summary>
    public int Layer { get; set { field = value; Changed(); } }
    public int Order { get; set { field = value; Changed(); } }

    /// <summary>The tint of the last frame.</summary>
    Colour lastTint;

    /// <summary>What is drawn, asked for only then.</summary>
    protected virtual Picture? Shown => Picture is null ? null : GameProcess.Current.The<Pictures>().Get(Picture);

    internal void Paint(Painter painter)
    {
        if (Shown is not { } picture) return;
        var size = new Vector2(Height * picture.Width / picture.Height, Height);
        var world = ToWorld;
        painter.Canvas.Save();
        // The world's y points up, the picture's down.
        painter.Canvas.Concat(new SkiaSharp.SKMatrix(world.M11, -world.M21, world.M41, -world.M12, world.M22, -world.M42, 0, 0, 1));
        // Once the tint rests it is kept with the pixels, which is drawn faster.
        var rests = Tint == lastTint;
        lastTint = Tint;
        painter.Picture(picture, new Rect(-size / 2, size), tint: rests ? Tint : null, light: rests ? null : Tint);
        painter.Canvas.Restore();
    }
}
