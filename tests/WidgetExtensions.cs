using System.Numerics;

namespace Tarnwick.Tests;

static class WidgetExtensions
{
    /// <summary>Where a widget is drawn on the canvas, with its scale and those of its parents.</summary>
    public static Rect Drawn(this Widget widget)
    {
        var (at, size) = (Vector2.Zero, widget.Rect.Size);
        for (var each = widget; each is not null and not Canvas; each = each.Parent as Widget)
        {
            var still = each.Rect.Size * (each.Pivot ?? new(.5f));
            (at, size) = (each.Rect.At + still + (at - still) * each.Scale.X, size * each.Scale.X);
        }
        return new(at, size);
    }

    public static bool Meets(this Rect one, Rect other) => one.X < other.Right && other.X < one.Right && one.Y < other.Bottom && other.Y < one.Bottom;
}
