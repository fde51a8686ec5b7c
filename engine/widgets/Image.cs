using System.Numerics;
using SkiaSharp;

namespace Tarnwick.Engine;

/// <summary>The direction in which an image is filled.</summary>
public enum FillWay { FromRight, FromLeft, FromBottom, FromTop, Clockwise, CounterClockwise }

/// <summary>A picture on a canvas; invisible without one.</summary>
public class Image(string? picture = null) : Widget
{
    /// <summary>The picture's name under content/pictures.</summary>
    public string? Picture { get; set { field = value; RuntimePicture = null; } } = picture;

    /// <summary>A picture created at runtime. It is shown until a named one is set.</summary>
    public Picture? RuntimePicture { get; set { field = value; Relayout(); } }

    public Colour Tint { get; set { field = value; Changed(); } } = Colour.White;

    public Fit Fit { get; set { field = value; Changed(); } } = Fit.Contain;

    /// <summary>The visible share of the picture, from 0 to 1.</summary>
    public float Fill
    {
        get;
        set
        {
            // Written so that NaN becomes 0.
            var within = value > 0 ? Math.Min(value, 1) : 0;
            if (field == within) return;
            field = within;
            Changed();
        }
    } = 1;

    public FillWay FillWay { get; set { field = value; Changed(); } }

    /// <summary>The picture to draw. Read only for layout and drawing.</summary>
    protected virtual Picture? Shown => RuntimePicture ?? (Picture is { Length: > 0 } name ? GameProcess.Current.The<Pictures>().Get(name) : null);

    protected override Vector2 MeasureContent(Vector2 room)
    {
        if (Shown is not { } shown) return Vector2.Zero;
        var own = new Vector2(shown.Width, shown.Height);
        return own * (Size.X > 0 ? Size.X / own.X : Size.Y > 0 ? Size.Y / own.Y : Math.Min(1, Math.Min(room.X / own.X, room.Y / own.Y)));
    }

    protected override void Paint(Painter painter, Vector2 size)
    {
        if (Fill <= 0 || size.X <= 0 || size.Y <= 0 || Shown is not { } shown) return;
        painter.Push(Vector2.Zero);
        if (Fill < 1) ClipToFill(painter, size);
        Surface.Draw(painter, shown, new(Vector2.Zero, size), Fit, Tint);
        painter.Pop();
    }

    void ClipToFill(Painter painter, Vector2 size)
    {
        var part = size * Fill;
        if (FillWay is FillWay.Clockwise or FillWay.CounterClockwise)
        {
            var reach = size.Length();
            using var slice = new SKPathBuilder();
            slice.MoveTo(size.X / 2, size.Y / 2);
            slice.ArcTo(new(size.X / 2 - reach, size.Y / 2 - reach, size.X / 2 + reach, size.Y / 2 + reach),
                -90, FillWay is FillWay.Clockwise ? 360 * Fill : -360 * Fill, false);
            slice.Close();
            using var path = slice.Detach();
            painter.Canvas.ClipPath(path, antialias: true);
        }
        else
            painter.Clip(FillWay switch
            {
                FillWay.FromRight => new(size.X - part.X, 0, part.X, size.Y),
                FillWay.FromLeft => new(0, 0, part.X, size.Y),
                FillWay.FromBottom => new(0, size.Y - part.Y, size.X, part.Y),
                _ => new(0, 0, size.X, part.Y),
            });
    }
}
