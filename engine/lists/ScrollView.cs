using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>Shows a part of content of any size. Its children are as large as the view, or larger in the directions in which it scrolls.</summary>
public sealed class ScrollView(string name = "") : ScrollArea(name)
{
    Vector2 at, content;
    Action? onceLaidOut;

    public bool Vertical { get; set { field = value; Relayout(); } } = true;
    public bool Horizontal { get; set { field = value; Relayout(); } }

    /// <summary>How far the content is scrolled from its start. A position beyond an end springs back, as after a drag.</summary>
    public Vector2 ContentPosition
    {
        get
        {
            Refresh();
            return Scrolled + Pull;
        }
        set
        {
            Refresh();
            FollowPosition(value);
        }
    }

    /// <summary>Scrolls to the start of a widget, as far as the end allows.</summary>
    public void ScrollTo(Widget child, double seconds = 0) => Go(child, static (start, _, _) => start, seconds);

    /// <summary>Scrolls as little as possible to show a widget.</summary>
    public void BringIntoView(Widget child, double seconds = 0) => Go(child, DistanceIntoView, seconds);

    void Go(Widget child, Func<float, float, float, float> way, double seconds)
    {
        Vector2 Ahead()
        {
            if (child.IsDestroyed) return default;
            var place = child.OnCanvas.Shift(-OnCanvas.At - ContentShift);
            var start = new Vector2(LeftToRight ? place.X : content.X - place.Right, place.Y) - Scrolled;
            var by = new Vector2(way(start.X, place.Width, Rect.Width), way(start.Y, place.Height, Rect.Height));
            return Vector2.Clamp(Scrolled + by, Vector2.Zero, Range) - Scrolled;
        }
        // The child may be new, and without a position until the next layout.
        Go(Ahead, () =>
        {
            onceLaidOut = () => at = Scrolled + Ahead();
            Relayout();
        }, seconds);
    }

    protected override Vector2 Range => Vector2.Max(Vector2.Zero, content - Rect.Size);

    protected override Vector2 Scrolled => Vector2.Clamp(at, Vector2.Zero, Range);

    protected override Vector2 Advance(Vector2 by)
    {
        var wish = Scrolled + by;
        at = wish;
        if (IsOnScreen) return wish - (at = Scrolled);
        // The content's length is known only after a layout.
        Relayout();
        return default;
    }

    protected internal override Vector2 ContentShift
    {
        get
        {
            var from = Scrolled + Pull;
            return OnPixels(new(LeftToRight ? -from.X : from.X - Range.X, -from.Y));
        }
    }

    Vector2 Open(Vector2 room) => new(Horizontal ? float.PositiveInfinity : room.X, Vertical ? float.PositiveInfinity : room.Y);

    protected override Vector2 MeasureContent(Vector2 room) => Vector2.Min(room, base.MeasureContent(Open(room)));

    protected override void Arrange(Vector2 size)
    {
        content = Vector2.Max(size, base.MeasureContent(Open(size)));
        foreach (var child in Placed)
        {
            var free = content - child.Inset.Total;
            var wish = Vector2.Min(child.MaxSize, new(child.Size.X > 0 ? child.Size.X : free.X, child.Size.Y > 0 ? child.Size.Y : free.Y));
            var spare = (free - wish) * (child.Pivot ?? child.Anchor.Middle);
            child.Place(new(new Vector2(child.Inset.Left, child.Inset.Top) + spare, wish));
        }
        var jump = onceLaidOut;
        onceLaidOut = null;
        jump?.Invoke();
        at = Scrolled;
        Rearranged();
    }
}
