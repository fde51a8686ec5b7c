using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>
/// Looks straight at the world. It shows at least the size of <see cref="View"/>, and more if the window has another shape. By default, a hundred units of a
/// canvas are one unit of the world.
/// </summary>
public sealed class Camera(string name = "Camera") : SceneObject(name)
{
    public Vector2 View { get => field == default ? Screen.Least / 100 : field; set { field = value; Changed(); } }

    /// <summary>
    /// Moves objects in the picture, but not in the world: returns where an object appears that is at a position. Null if all appear where they are.
    /// </summary>
    public Func<Vector3, Vector3>? Arrangement { get; set { field = value; Changed(); } }

    /// <summary>The scene's present camera; null without a screen or a camera.</summary>
    public static Camera? Main => GameProcess.Current.Scenes.Find<Camera>();

    /// <summary>Pixels in one unit of the world.</summary>
    public float PixelsAUnit => Math.Min(Screen.Size.X / View.X, Screen.Size.Y / View.Y);

    /// <summary>Where an object appears that is at this position of the world.</summary>
    public Vector3 Arranged(Vector3 world) => Arrangement?.Invoke(world) ?? world;

    public Vector2 ToScreen(Vector3 world)
    {
        var from = Arranged(world) - WorldPosition;
        return Screen.Size / 2 + new Vector2(from.X, -from.Y) * PixelsAUnit;
    }

    public Vector3 FromScreen(Vector2 screen)
    {
        var from = (screen - Screen.Size / 2) / PixelsAUnit;
        return WorldPosition + new Vector3(from.X, -from.Y, 0);
    }

    /// <summary>Where a part of an object appears. All parts are moved by the same distance, so that the object keeps its shape.</summary>
    internal Matrix4x4 PlaceOf(SceneObject part)
    {
        var whole = part;
        while (whole.Parent is { Parent: not null } parent) whole = parent;
        return part.ToWorld * Matrix4x4.CreateTranslation(Arranged(whole.Position) - whole.Position);
    }

    static Screen Screen => GameProcess.Current.The<Screen>();
}

/// <summary>A picture in the world.</summary>
public class Sprite(string name = "") : SceneObject(name)
{
    /// <summary>The lightest grey that can be seen. A fade's first frame has enough to do without its shadow.</summary>
    const byte FirstShadow = 250;

    /// <summary>The picture's name under content/pictures; null for none.</summary>
    public string? Picture { get; set { field = value; Changed(); } }

    /// <summary>May change from frame to frame.</summary>
    public Colour Tint { get; set { field = value; Changed(); } } = Colour.White;

    /// <summary>Height in units of the world. The width follows from the picture.</summary>
    public float Height { get; set { field = value; Changed(); } } = 1;

    /// <summary>Sprites with a higher layer are drawn later; within a layer those with a higher order, then those lower in the world.</summary>
    public int Layer { get; set { field = value; Changed(); } }
    public int Order { get; set { field = value; Changed(); } }

    /// <summary>The picture to draw. Read only when drawing.</summary>
    protected virtual Picture? Shown => Picture is null ? null : GameProcess.Current.The<Pictures>().Get(Picture);

    internal void Paint(Painter painter, Matrix4x4 place)
    {
        if (Shown is not { } picture) return;
        var size = new Vector2(Height * picture.Width / picture.Height, Height);
        painter.Canvas.Save();
        // In the world y points up, in pictures down.
        painter.Canvas.Concat(new SkiaSharp.SKMatrix(place.M11, -place.M21, place.M41, -place.M12, place.M22, -place.M42, 0, 0, 1));
        var area = new Rect(-size / 2, size);
        // A tint is stored with the picture's pixels, which takes too long in each frame. A shade of grey can change, so it is drawn as a shadow over them.
        var isGrey = Tint.Red == Tint.Green && Tint.Red == Tint.Blue;
        painter.Picture(picture, area, isGrey ? Colour.White with { Alpha = Tint.Alpha } : Tint);
        if (isGrey && Tint.Red < FirstShadow) painter.Picture(picture, area, new(0, 0, 0, (byte)((255 - Tint.Red) * Tint.Alpha / 255)));
        painter.Canvas.Restore();
    }
}
