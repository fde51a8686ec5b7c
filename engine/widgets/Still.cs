using SkiaSharp;

namespace Tarnwick.Engine;

/// <summary>
/// Keeps the picture of its children while they don't change, because large ones above each other take long to draw. Only its parent should fade: whatever
/// changes in here is drawn anew.
/// </summary>
public sealed class Still : Panel
{
    (SKImage Image, SKPointI At)? kept;

    /// <summary>Where the children were last drawn; null after a change.</summary>
    (SKMatrix Matrix, SKRectI Seen)? last;

    protected override void Changed()
    {
        Forget();
        base.Changed();
    }

    void Forget()
    {
        kept?.Image.Dispose();
        (kept, last) = (null, null);
    }

    internal override void ShowChildren(Painter painter)
    {
        var place = (painter.Canvas.TotalMatrix, painter.Canvas.DeviceClipBounds);
        if (last != place)
        {
            // While something moves, each picture would be needed only once.
            Forget();
            base.ShowChildren(painter);
            if (!painter.NeedsRedraw) last = place;
            return;
        }
        kept ??= (Draw(place.TotalMatrix, place.DeviceClipBounds), place.DeviceClipBounds.Location);
        painter.Pixels(kept.Value.Image, kept.Value.At);
    }

    SKImage Draw(SKMatrix matrix, SKRectI seen)
    {
        using var surface = SKSurface.Create(new SKImageInfo(seen.Width, seen.Height, SKColorType.Bgra8888, SKAlphaType.Premul));
        surface.Canvas.Translate(-seen.Left, -seen.Top);
        surface.Canvas.Concat(matrix);
        using var painter = new Painter(surface.Canvas, GameProcess.Current.The<Pictures>());
        base.ShowChildren(painter);
        return Picture.TakeSnapshot(surface);
    }
}
