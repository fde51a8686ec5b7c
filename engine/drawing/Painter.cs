using System.Numerics;
using SkiaSharp;

namespace Tarnwick.Engine;

/// <summary>Draws one frame. Positions are in the caller's units; pictures are sharp at their size on the screen.</summary>
public sealed class Painter(SKCanvas canvas, Pictures pictures) : IDisposable
{
    readonly SKPaint fill = new() { IsAntialias = true };
    readonly SKPaint line = new() { IsAntialias = true, Style = SKPaintStyle.Stroke };
    readonly Stack<float> opacities = new();
    float opacity = 1;

    public SKCanvas Canvas => canvas;

    /// <summary>Whether a picture was drawn at a temporary size, so that the next frame should draw it again.</summary>
    public bool NeedsRedraw { get; private set; }

    public float Opacity => opacity;

    /// <summary>Starts a group with its own position, rotation, scale and opacity. End it with <see cref="Pop"/>.</summary>
    public void Push(Vector2 at, float own = 1, float turn = 0, Vector2? scale = null, Vector2 pivot = default)
    {
        canvas.Save();
        canvas.Translate(at.X, at.Y);
        if (turn != 0 || scale is not null)
        {
            canvas.Translate(pivot.X, pivot.Y);
            if (turn != 0) canvas.RotateRadians(turn);
            if (scale is { } size) canvas.Scale(size.X, size.Y);
            canvas.Translate(-pivot.X, -pivot.Y);
        }
        opacities.Push(opacity);
        opacity *= own;
    }

    /// <summary>
    /// Starts a group that fades as a whole, without overlapping parts showing through each other. The limits tell where it draws. End it with <see
    /// cref="Pop"/>.
    /// </summary>
    public void PushFaded(float own, Rect? limits = null)
    {
        opacities.Push(opacity);
        if (own >= 1)
        {
            canvas.Save();
            return;
        }
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)MathF.Round(255 * Math.Max(0, own))) };
        if (limits is { } rect) canvas.SaveLayer(rect.ToSk(), paint);
        else canvas.SaveLayer(paint);
    }

    /// <summary>
    /// Starts a group drawn as disabled: darker, with little colour. It stays opaque, because its text often says why. End it with <see cref="Pop"/>.
    /// </summary>
    public void PushDisabled(Rect limits)
    {
        // Mixes a quarter of each colour with three quarters of its brightness, and takes a tenth of both.
        const float own = .225f, red = .145f, green = .49f, blue = .045f, darker = -.07f;
        using var pale = SKColorFilter.CreateColorMatrix(
        [
            own + red, green, blue, 0, darker,
            red, own + green, blue, 0, darker,
            red, green, own + blue, 0, darker,
            0, 0, 0, 1, 0,
        ]);
        using var paint = new SKPaint { ColorFilter = pale };
        opacities.Push(opacity);
        canvas.SaveLayer(limits.ToSk(), paint);
    }

    public void Pop()
    {
        canvas.Restore();
        opacity = opacities.Pop();
    }

    public void Clip(Rect rect, float radius = 0)
    {
        if (radius > 0) canvas.ClipRoundRect(new SKRoundRect(rect.ToSk(), radius), antialias: true);
        else canvas.ClipRect(rect.ToSk());
    }

    public bool IsOutside(Rect rect) => canvas.QuickReject(rect.ToSk());

    public void Box(Rect rect, Colour colour, float radius = 0)
    {
        fill.Color = colour.Fade(opacity).ToSk();
        if (fill.Color.Alpha == 0) return;
        if (radius > 0) canvas.DrawRoundRect(rect.ToSk(), radius, radius, fill);
        else canvas.DrawRect(rect.ToSk(), fill);
    }

    public void Outline(Rect rect, Colour colour, float width, float radius = 0)
    {
        line.Color = colour.Fade(opacity).ToSk();
        line.StrokeWidth = width;
        var inner = rect.Less(new Edges(width / 2));
        canvas.DrawRoundRect(inner.ToSk(), Math.Max(0, radius - width / 2), Math.Max(0, radius - width / 2), line);
    }

    /// <summary>Fills a shape, or draws its outline if a width is given.</summary>
    public void Path(SKPath path, Colour colour, float width = 0)
    {
        var paint = width > 0 ? line : fill;
        paint.Color = colour.Fade(opacity).ToSk();
        if (width > 0) paint.StrokeWidth = width;
        canvas.DrawPath(path, paint);
    }

    /// <summary>Draws the glyphs of a text that is already laid out, at any size.</summary>
    internal void Glyphs(SKTextBlob glyphs, Vector2 at, Colour colour, float size)
    {
        colour = colour.Fade(opacity);
        // Joined letters overlap slightly, which would show in large translucent ones.
        var isLayered = colour.Alpha is > 0 and < 255 && size * canvas.TotalMatrix.ScaleY > 36;
        if (isLayered)
        {
            var bounds = glyphs.Bounds;
            PushFaded(colour.Alpha / 255f, new(at.X + bounds.Left, at.Y + bounds.Top, bounds.Width, bounds.Height));
        }
        fill.Color = (isLayered ? colour with { Alpha = 255 } : colour).ToSk();
        canvas.DrawText(glyphs, at.X, at.Y, fill);
        if (isLayered) Pop();
    }

    public void Picture(string name, Rect rect, Colour? tint = null) => Picture(pictures.Get(name), rect, tint);

    /// <summary>
    /// Draws a picture in a rectangle, or the part of a larger picture that lies there. The tint is stored with the picture's pixels, except for its alpha.
    /// </summary>
    public void Picture(Picture picture, Rect rect, Colour? tint = null, Rect? whole = null)
    {
        if (IsOutside(rect) || Pixels(picture, rect.Size, tint, out var settled, whole?.Shift(-rect.At)) is not { } image) return;
        var matrix = canvas.TotalMatrix;
        fill.Color = SKColors.White.WithAlpha((byte)MathF.Round((tint?.Alpha ?? 255) * opacity));
        if (settled && matrix is { SkewX: 0, SkewY: 0, ScaleX: not 0, ScaleY: > 0 })
        {
            // Without scaling there is nothing to smooth, so the edges stay sharp.
            var at = matrix.MapPoint(rect.X, rect.Y);
            canvas.Save();
            canvas.SetMatrix(SKMatrix.CreateScaleTranslation(MathF.Sign(matrix.ScaleX), 1, MathF.Round(at.X), MathF.Round(at.Y)));
            canvas.DrawImage(image, 0, 0, new SKSamplingOptions(SKFilterMode.Nearest), fill);
            canvas.Restore();
        }
        else canvas.DrawImage(image, rect.ToSk(), new SKSamplingOptions(SKFilterMode.Linear), fill);
    }

    /// <summary>Draws pixels as they are, at a place of the window.</summary>
    internal void Pixels(SKImage image, SKPointI at)
    {
        fill.Color = SKColors.White.WithAlpha((byte)MathF.Round(255 * opacity));
        if (fill.Color.Alpha == 0) return;
        canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(image, at.X, at.Y, new SKSamplingOptions(SKFilterMode.Nearest), fill);
        canvas.Restore();
    }

    /// <summary>The picture's pixels for a size at the current scale; null for less than a pixel.</summary>
    internal SKImage? Pixels(Picture picture, Vector2 size, Colour? tint, out bool settled, Rect? whole = null)
    {
        settled = true;
        var matrix = canvas.TotalMatrix;
        var pixels = new Vector2(new Vector2(matrix.ScaleX, matrix.SkewY).Length(), new Vector2(matrix.SkewX, matrix.ScaleY).Length());
        var seen = new Rect(Vector2.Zero, size).ToPixels(pixels);
        if (seen.Width <= 0 || seen.Height <= 0) return null;
        var image = picture.At(seen.Width, seen.Height, whole?.ToPixels(pixels) ?? seen, (tint ?? Colour.White) with { Alpha = 255 }, out settled);
        NeedsRedraw |= !settled;
        return image;
    }

    public void Dispose()
    {
        fill.Dispose();
        line.Dispose();
    }
}

static class SkiaForms
{
    public static SKColor ToSk(this Colour colour) => new(colour.Red, colour.Green, colour.Blue, colour.Alpha);
    public static SKRect ToSk(this Rect rect) => new(rect.X, rect.Y, rect.Right, rect.Bottom);

    public static SKRectI ToPixels(this Rect rect, Vector2 pixels) => new(
        (int)MathF.Round(rect.X * pixels.X), (int)MathF.Round(rect.Y * pixels.Y), (int)MathF.Round(rect.Right * pixels.X),
            (int)MathF.Round(rect.Bottom * pixels.Y));
}
