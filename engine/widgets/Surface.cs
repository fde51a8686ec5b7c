using System.Numerics;
using SkiaSharp;

namespace Tarnwick.Engine;

/// <summary>Draws surfaces and the pictures on them.</summary>
static class Surface
{
    /// <summary>Draws a surface, pressed down onto its edge by a length.</summary>
    public static void Draw(Painter painter, PanelStyle style, Vector2 size, float sunk = 0)
    {
        var rect = Face(style, size);
        var radius = Rounding(style, size);
        if (style.Shadow is { Colour.Alpha: > 0 } shadow) Draw(painter, shadow, new(Vector2.Zero, size), radius);
        if (style.Edge.Width > sunk) painter.Box(new(0, 0, size.X, size.Y - sunk), style.Edge.Colour, radius);
        if (!style.Fill.IsClear) Draw(painter, style.Fill, rect, radius);
        if (style.Picture is not { } name) return;
        painter.Push(Vector2.Zero);
        if (radius > 0) painter.Clip(rect, radius);
        Draw(painter, GameProcess.Current.The<Pictures>().Get(name), rect, style.Fit, style.Tint, style.Slices);
        painter.Pop();
    }

    public static void DrawBorder(Painter painter, PanelStyle style, Vector2 size)
    {
        if (style.Border is { Width: > 0, Colour.Alpha: > 0 } border)
            painter.Outline(Face(style, size), border.Colour, border.Width, Rounding(style, size));
    }

    public static Rect Face(PanelStyle style, Vector2 size) => new(0, 0, size.X, size.Y - style.Edge.Width);

    public static float Rounding(PanelStyle style, Vector2 size) => Math.Min(style.Radius, Math.Min(size.X, size.Y - style.Edge.Width) / 2);

    static void Draw(Painter painter, Shadow shadow, Rect rect, float radius)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Math.Max(.1f, shadow.Blur / 2));
        using var paint = new SKPaint { IsAntialias = true, Color = shadow.Colour.Fade(painter.Opacity).ToSk(), MaskFilter = blur };
        painter.Canvas.DrawRoundRect(rect.Shift(new(0, shadow.Drop)).ToSk(), radius, radius, paint);
    }

    static void Draw(Painter painter, Fill fill, Rect rect, float radius)
    {
        if (fill.Top == fill.Bottom)
        {
            painter.Box(rect, fill.Top, radius);
            return;
        }
        // Bands of a single colour look the same as a gradient and take a tenth of the time. They aren't smoothed, so no gaps show between them.
        var bands = (int)Math.Clamp(rect.Height / 2, 1, 255);
        var height = rect.Height / bands;
        using var paint = new SKPaint();
        painter.Push(Vector2.Zero);
        painter.Clip(rect, radius);
        for (var i = 0; i < bands; i++)
        {
            paint.Color = Colour.Mix(fill.Top, fill.Bottom, (i + .5f) / bands).Fade(painter.Opacity).ToSk();
            painter.Canvas.DrawRect(rect.X, rect.Y + i * height, rect.Width, height, paint);
        }
        painter.Pop();
    }

    public static void Draw(Painter painter, Picture picture, Rect rect, Fit fit, Colour tint, Edges slices = default)
    {
        var own = new Vector2(picture.Width, picture.Height);
        switch (fit)
        {
            case Fit.Stretch:
                painter.Picture(picture, rect, tint);
                break;
            case Fit.Contain:
                painter.Picture(picture, Centred(own * Math.Min(rect.Width / own.X, rect.Height / own.Y), rect), tint);
                break;
            case Fit.Cover:
                painter.Picture(picture, rect, tint, Centred(own * Math.Max(rect.Width / own.X, rect.Height / own.Y), rect));
                break;
            case Fit.Tile or Fit.Slices when painter.Pixels(picture, own, tint, out _) is { } image:
                // The image is measured in pixels, its place in units.
                var pixels = new Vector2(image.Width, image.Height) / own;
                using (var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(tint.Alpha * painter.Opacity)) })
                    if (fit is Fit.Tile) Tile(painter.Canvas, image, rect, pixels, paint);
                    else Slice(painter.Canvas, image, rect, pixels, slices, paint);
                break;
        }
    }

    /// <summary>Draws a line through some points, with round ends.</summary>
    public static void Stroke(Painter painter, Colour colour, float width, params ReadOnlySpan<Vector2> points)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(points[0].X, points[0].Y);
        foreach (var point in points[1..]) builder.LineTo(point.X, point.Y);
        using var path = builder.Detach();
        using var paint = new SKPaint
        {
            IsAntialias = true, IsStroke = true, StrokeWidth = width, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round,
            Color = colour.Fade(painter.Opacity).ToSk(),
        };
        painter.Canvas.DrawPath(path, paint);
    }

    static Rect Centred(Vector2 size, Rect rect) => new(rect.Centre - size / 2, size);

    static void Tile(SKCanvas canvas, SKImage image, Rect rect, Vector2 pixels, SKPaint paint)
    {
        var place = SKMatrix.CreateScaleTranslation(1 / pixels.X, 1 / pixels.Y, rect.X, rect.Y);
        using var shader = image.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, new SKSamplingOptions(SKFilterMode.Linear), place);
        paint.Shader = shader;
        canvas.DrawRect(rect.ToSk(), paint);
        paint.Shader = null;
    }

    static void Slice(SKCanvas canvas, SKImage image, Rect rect, Vector2 pixels, Edges slices, SKPaint paint)
    {
        var middle = new SKRectI(
            (int)MathF.Round(slices.Left * pixels.X), (int)MathF.Round(slices.Top * pixels.Y),
            image.Width - (int)MathF.Round(slices.Right * pixels.X), image.Height - (int)MathF.Round(slices.Bottom * pixels.Y));
        canvas.Save();
        canvas.Translate(rect.X, rect.Y);
        canvas.Scale(1 / pixels.X, 1 / pixels.Y);
        canvas.DrawImageNinePatch(image, middle, new(0, 0, rect.Width * pixels.X, rect.Height * pixels.Y), SKFilterMode.Linear, paint);
        canvas.Restore();
    }
}
