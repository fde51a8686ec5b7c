using System.Numerics;
using SkiaSharp;

namespace Tarnwick.Engine;

/// <summary>
/// What the player sees: the world through its camera, and the canvases above it; those of an order below 0 lie behind it.
/// It is drawn only when something has changed.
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

    /// <summary>The width and height in units that a window of this shape has at least. All canvases and cameras share it.</summary>
    public Vector2 Least => new(1080, IsWide ? 1560 : 1920);

    /// <summary>The part that no notch or rounded corner hides, in pixels.</summary>
    public Rect SafeArea { get; private set; } = new(0, 0, 1080, 2400);

    public Colour Backdrop { get; set { field = value; changed = true; } } = Colour.Of(0x14172B);

    /// <summary>The window got another shape, or another part of it is safe.</summary>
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
            foreach (var sprite in process.Scenes.Gather(sprites).OrderBy(static s => (s.Layer, s.Order, -s.WorldPosition.Y))) sprite.Paint(painter);
            target.Restore();
        }
        foreach (var canvas in order[false]) canvas.Show(painter);
        changed |= painter.Unsettled;
    }

    /// <summary>The canvases from the lowest to the highest.</summary>
    public IEnumerable<Canvas> Canvases() => process.Scenes.Gather(canvases).OrderBy(static c => c.Order);

    /// <summary>The screen as it looks now, for tests and for pictures that players share.</summary>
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
