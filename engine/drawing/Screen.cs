using System.Numerics;
using SkiaSharp;

namespace Tarnwick.Engine;

/// <summary>
/// Draws the world as its camera sees it, and the canvases: above the world, or behind it with an order below 0. Draws only when something has changed.
/// </summary>
public sealed class Screen
{
    readonly GameProcess process = GameProcess.Current;
    readonly List<Camera> cameras = [];
    readonly List<Sprite> sprites = [];
    readonly List<Canvas> canvases = [];
    bool changed = true;

    public Screen() => process.Scenes.Touched.Add(() => changed = true);

    public Vector2 Size { get; private set; } = new(1080, 2400);

    public bool IsWide => Frame.IsWide(Size);

    /// <summary>Minimum width and height in units for a window of this shape. Shared by all canvases and cameras.</summary>
    public Vector2 Least => new(1080, IsWide ? 1560 : 1920);

    /// <summary>The part of the window in pixels that isn't hidden by notches or round corners.</summary>
    public Rect SafeArea { get; private set; } = new(0, 0, 1080, 2400);

    public Colour Backdrop { get; set { field = value; changed = true; } } = Colour.Of(0x14172B);

    /// <summary>The window's shape or safe area has changed.</summary>
    public Signal Resized { get; } = new();

    public bool NeedsDrawing => changed;

    public void Resize(Vector2 size, Rect? safe = null)
    {
        Size = size;
        SafeArea = safe ?? new Rect(Vector2.Zero, size);
        changed = true;
        foreach (var canvas in process.Scenes.All<Canvas>()) canvas.Relayout();
        Resized.Raise();
    }

    public void Draw(SKCanvas target)
    {
        changed = false;
        using var painter = new Painter(target, process.The<Pictures>());
        target.Clear(Backdrop.ToSk());
        var order = Canvases().ToLookup(static canvas => canvas.Order < 0);
        foreach (var canvas in order[true]) canvas.Show(painter);
        if (process.Scenes.Gather(cameras) is [var camera, ..])
        {
            target.Save();
            target.Translate(Size.X / 2, Size.Y / 2);
            target.Scale(camera.PixelsAUnit);
            target.Translate(-camera.WorldPosition.X, camera.WorldPosition.Y);
            foreach (var (sprite, place) in process.Scenes.Gather(sprites).Select(sprite => (Sprite: sprite, Place: camera.PlaceOf(sprite)))
                .OrderBy(static s => (s.Sprite.Layer, s.Sprite.Order, -s.Place.M42))) sprite.Paint(painter, place);
            target.Restore();
        }
        foreach (var canvas in order[false]) canvas.Show(painter);
        changed |= painter.NeedsRedraw;
    }

    /// <summary>Canvases from the lowest to the highest.</summary>
    public IEnumerable<Canvas> Canvases() => process.Scenes.Gather(canvases).OrderBy(static c => c.Order).ThenBy(static c => c.Raised);

    /// <summary>The present picture, for tests and for sharing.</summary>
    public byte[] ToPng()
    {
        using var surface = SKSurface.Create(new SKImageInfo((int)Size.X, (int)Size.Y, SKColorType.Bgra8888, SKAlphaType.Premul));
        do Draw(surface.Canvas);
        while (NeedsDrawing);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
