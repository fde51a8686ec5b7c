using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>
/// A rectangle on a canvas, placed by its parent: by its anchor in a plain widget, or one after another in a row or column. Lengths are in units of the canvas,
/// which is 1080 wide and 2400 high on an upright phone. Y points down.
/// </summary>
public class Widget(string name = "") : SceneObject(name)
{
    (Vector2 Room, Vector2 Size)? measured;
    Rect? extent;
    bool arranged;
    bool? touchPasses;

    public Anchor Anchor { get; set { field = value; Relayout(); } } = Anchor.Centre;

    /// <summary>The point of the widget, in fractions, that is placed on its anchor. By default the same point as the anchor's.</summary>
    public Vector2? Pivot { get; set { field = value; Relayout(); } }

    /// <summary>Distance from the anchor.</summary>
    public Vector2 Offset { get; set { field = value; Relayout(); } }

    /// <summary>The widget's size; 0 for that of its content, or that to which the anchor stretches it.</summary>
    public Vector2 Size { get; set { field = value; Relayout(); } }

    public Vector2 MaxSize { get; set { field = value; Relayout(); } } = new(float.PositiveInfinity);

    /// <summary>Space between the widget and the sides to which it is attached.</summary>
    public Edges Inset { get; set { field = value; Relayout(); } }

    /// <summary>The widget's share of free space in a row or column.</summary>
    public float Grow { get; set { field = value; Relayout(); } }

    public float Opacity { get; set { field = value; Changed(); } } = 1;

    /// <summary>Whether touches go through to widgets below. Its children can still be touched. By default this is so where nothing is visible.</summary>
    public bool TouchPasses { get => touchPasses ?? !IsSolid; set => touchPasses = value; }

    /// <summary>Whether the widget has a visible surface.</summary>
    protected virtual bool IsSolid => false;

    /// <summary>Position and size from the last layout, relative to the parent.</summary>
    public Rect Rect { get; private set; }

    public Canvas? Canvas
    {
        get
        {
            for (SceneObject? at = this; at is not null; at = at.Parent)
                if (at is Canvas canvas) return canvas;
            return null;
        }
    }

    /// <summary>Position and size on the canvas.</summary>
    public Rect OnCanvas
    {
        get
        {
            var at = Rect;
            for (var above = Parent as Widget; above is not null and not Engine.Canvas; above = above.Parent as Widget)
                at = at.Shift(above.Rect.At + above.ContentShift);
            return at;
        }
    }

    /// <summary>How far the children are moved, as in a scroll view.</summary>
    protected internal virtual Vector2 ContentShift => Vector2.Zero;

    protected IEnumerable<Widget> Placed
    {
        get
        {
            foreach (var child in Children)
                if (child is Widget { Active: true } widget) yield return widget;
        }
    }

    // Layout: sizes are measured from the children up, positions set from the root down. Only changed parts are calculated again.

    /// <summary>Requests a new layout of everything that depends on this widget's size.</summary>
    public void Relayout()
    {
        for (var at = this; at is not null; at = at.Parent as Widget)
        {
            at.measured = null;
            at.arranged = false;
        }
        Changed();
    }

    /// <summary>Updates the layout at once, for code that needs it in the same frame.</summary>
    public void LayoutNow() => Canvas?.Layout();

    /// <summary>The size that the widget needs in the available room.</summary>
    public Vector2 Measure(Vector2 room)
    {
        room = Vector2.Min(room, MaxSize);
        if (measured is { } known && known.Room == room) return known.Size;
        var size = Size;
        if (size.X <= 0 || size.Y <= 0)
        {
            var content = MeasureContent(new(size.X > 0 ? size.X : room.X, size.Y > 0 ? size.Y : room.Y));
            size = new(size.X > 0 ? size.X : content.X, size.Y > 0 ? size.Y : content.Y);
        }
        size = Vector2.Min(size, MaxSize);
        measured = (room, size);
        return size;
    }

    /// <summary>The size of the content; for a plain widget, that of its largest child.</summary>
    protected virtual Vector2 MeasureContent(Vector2 room)
    {
        var size = Vector2.Zero;
        foreach (var child in Placed) size = Vector2.Max(size, child.Measure(room - child.Inset.Total) + child.Inset.Total);
        return size;
    }

    public void Place(Rect rect)
    {
        var same = arranged && rect.Size == Rect.Size;
        Rect = rect;
        if (same) return;
        arranged = true;
        extent = null;
        Arrange(rect.Size);
    }

    protected virtual void Arrange(Vector2 size)
    {
        foreach (var child in Placed) child.Place(child.Within(size));
    }

    /// <summary>Position and size by the anchor, in a parent of this size.</summary>
    protected internal Rect Within(Vector2 parent)
    {
        var (wide, high) = (Anchor.Left != Anchor.Right, Anchor.Top != Anchor.Bottom);
        var room = new Vector2((wide ? Anchor.Right - Anchor.Left : 1) * parent.X, (high ? Anchor.Bottom - Anchor.Top : 1) * parent.Y) - Inset.Total;
        var wish = wide && high ? room : Measure(room);
        var pivot = Pivot ?? Anchor.Middle;
        var (x, width) = Along(Anchor.Left * parent.X, wide, room.X, wish.X, MaxSize.X, Inset.Left, Inset.Right, pivot.X);
        var (y, height) = Along(Anchor.Top * parent.Y, high, room.Y, wish.Y, MaxSize.Y, Inset.Top, Inset.Bottom, pivot.Y);
        return new(x + Offset.X, y + Offset.Y, width, height);
    }

    static (float At, float Size) Along(float from, bool stretched, float room, float wish, float most, float before, float after, float pivot)
    {
        var size = Math.Min(stretched ? Math.Max(0, room) : wish, most);
        return stretched
            ? (from + before + (room - size) * pivot, size)
            : (from + before * (1 - pivot) - after * pivot - size * pivot, size);
    }

    protected override void Regrouped() => Relayout();

    // Drawing and touch.

    /// <summary>Invisible widgets can't be touched either.</summary>
    protected virtual bool IsSeen => Active && Opacity > 0;

    internal void Show(Painter painter)
    {
        if (!IsSeen) return;
        var turn = Rotation.IsIdentity ? 0 : -2 * MathF.Atan2(Rotation.Z, Rotation.W);
        painter.Push(Rect.At, Opacity, turn, Scale == Vector3.One ? null : Zoom, FixedPoint);
        Paint(painter, Rect.Size);
        if (Children.Count > 0) ShowChildren(painter);
        PaintOver(painter, Rect.Size);
        painter.Pop();
    }

    internal virtual void ShowChildren(Painter painter)
    {
        var shift = ContentShift;
        if (shift != Vector2.Zero) painter.Push(shift);
        foreach (var child in Children)
            if (child is Widget widget && !painter.IsOutside(widget.Extent)) widget.Show(painter);
        if (shift != Vector2.Zero) painter.Pop();
    }

    /// <summary>The area that the widget and its children can cover, relative to the parent. If it is out of view, they aren't drawn.</summary>
    Rect Extent
    {
        get
        {
            if (extent is not { } all) extent = all = Cover();
            return all.Shift(Rect.At);
        }
    }

    Rect Cover()
    {
        // Shadows and glows extend beyond a widget. For a rotated or scaled one the exact area isn't worth calculating.
        const float glow = 100;
        if (!Rotation.IsIdentity || Scale != Vector3.One) return new(-1e6f, -1e6f, 2e6f, 2e6f);
        var (from, to) = (new Vector2(-glow), Rect.Size + new Vector2(glow));
        if (!HidesOutside)
            foreach (var child in Placed)
                (from, to) = (Vector2.Min(from, child.Extent.At), Vector2.Max(to, child.Extent.At + child.Extent.Size));
        return new(from, to - from);
    }

    protected override void Changed()
    {
        extent = null;
        base.Changed();
    }

    /// <summary>Draws the widget itself, from 0, 0 to its size.</summary>
    protected virtual void Paint(Painter painter, Vector2 size) { }

    /// <summary>Draws above the children.</summary>
    protected virtual void PaintOver(Painter painter, Vector2 size) { }

    /// <summary>Whether children are hidden and can't be touched outside of this widget.</summary>
    protected virtual bool HidesOutside => false;

    /// <summary>Minimum width and height for touches, even if the widget looks smaller.</summary>
    protected virtual float Fingertip => 0;

    Rect Reach
    {
        get
        {
            var more = Vector2.Max(Vector2.Zero, new Vector2(Fingertip) - Rect.Size) / 2;
            return new(Rect.At - more, Rect.Size + more * 2);
        }
    }

    /// <summary>The area of the canvas where touches count for this widget. It is where the widget is drawn, even if parents are scaled.</summary>
    internal Rect ReachOnCanvas
    {
        get
        {
            var at = Reach;
            for (var above = Parent as Widget; above is not null and not Engine.Canvas; above = above.Parent as Widget)
            {
                var still = above.FixedPoint;
                at = new(above.Rect.At + still + (at.At + above.ContentShift - still) * above.Zoom, at.Size * above.Zoom);
            }
            return at;
        }
    }

    Vector2 Zoom => new(Scale.X, Scale.Y);

    /// <summary>The point that stays in its place when the widget is scaled or rotated.</summary>
    Vector2 FixedPoint => Rect.Size * (Pivot ?? new(.5f));

    /// <summary>Whether a touch at this position in the window counts for this widget.</summary>
    internal bool IsUnder(Vector2 pixels) =>
        Canvas is { } canvas && ReachOnCanvas.Holds(canvas.FromScreen(pixels));

    /// <summary>The highest widget that takes touches at a point, which is relative to the parent.</summary>
    internal virtual Widget? At(Vector2 point)
    {
        if (!IsSeen) return null;
        var inside = Reach.Holds(point);
        if (!inside && HidesOutside) return null;
        var below = FixedPoint + (point - Rect.At - FixedPoint) / Zoom - ContentShift;
        for (var i = Children.Count - 1; i >= 0; i--)
            if (Children[i] is Widget widget && widget.At(below) is { } found) return found;
        return inside && !TouchPasses ? this : null;
    }
}
