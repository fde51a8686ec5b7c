using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>
/// A rectangle of a canvas. Its parent places it: by its anchor on a plain widget, one after another in a row or column.
/// All lengths are units of the canvas, which is 1080 wide and 2400 high on an upright phone; y points down.
/// </summary>
public class Widget(string name = "") : SceneObject(name)
{
    (Vector2 Room, Vector2 Size)? measured;
    Rect? extent;
    bool arranged;
    bool? touchPasses;

    public Anchor Anchor { get; set { field = value; Relayout(); } } = Anchor.Centre;

    /// <summary>The point of the widget, as fractions, that lies on its anchor; by default the same point as the anchor's.</summary>
    public Vector2? Pivot { get; set { field = value; Relayout(); } }

    /// <summary>How far it lies from its anchor.</summary>
    public Vector2 Offset { get; set { field = value; Relayout(); } }

    /// <summary>Its size; 0 takes the size of the content, or what the anchor stretches it to.</summary>
    public Vector2 Size { get; set { field = value; Relayout(); } }

    public Vector2 MaxSize { get; set { field = value; Relayout(); } } = new(float.PositiveInfinity);

    /// <summary>What stays free between it and the sides that it is held by.</summary>
    public Edges Inset { get; set { field = value; Relayout(); } }

    /// <summary>Its share of the room that is left over in a row or column.</summary>
    public float Grow { get; set { field = value; Relayout(); } }

    public float Opacity { get; set { field = value; Changed(); } } = 1;

    /// <summary>Touches pass through it to what lies below; its children can still be touched. By default they pass where nothing is seen.</summary>
    public bool TouchPasses { get => touchPasses ?? !IsSolid; set => touchPasses = value; }

    /// <summary>Whether it looks like something that a finger can rest on.</summary>
    protected virtual bool IsSolid => false;

    /// <summary>Where the last layout put it, seen from its parent.</summary>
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

    /// <summary>Where it lies on the canvas.</summary>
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

    /// <summary>How far its children are moved, as in a scroll view.</summary>
    protected internal virtual Vector2 ContentShift => Vector2.Zero;

    protected IEnumerable<Widget> Placed
    {
        get
        {
            foreach (var child in Children)
                if (child is Widget { Active: true } widget) yield return widget;
        }
    }

    // Layout: measured from the leaves, placed from the root. Only what changed is done again.

    /// <summary>Asks for a new layout of everything that this widget's size may touch.</summary>
    public void Relayout()
    {
        for (var at = this; at is not null; at = at.Parent as Widget)
        {
            at.measured = null;
            at.arranged = false;
        }
        Changed();
    }

    /// <summary>Lays the canvas out at once, for code that needs the result in the same frame.</summary>
    public void LayoutNow() => Canvas?.Layout();

    /// <summary>The size it would like to have in the given room.</summary>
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

    /// <summary>The size of what it holds; a plain widget is as large as its largest child.</summary>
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

    /// <summary>Places the children in a widget of this size.</summary>
    protected virtual void Arrange(Vector2 size)
    {
        foreach (var child in Placed) child.Place(child.Within(size));
    }

    /// <summary>Where its anchor puts it in a parent of this size.</summary>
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

    /// <summary>What is not seen can't be touched either.</summary>
    protected virtual bool IsSeen => Active && Opacity > 0;

    internal void Show(Painter painter)
    {
        if (!IsSeen) return;
        var turn = Rotation.IsIdentity ? 0 : -2 * MathF.Atan2(Rotation.Z, Rotation.W);
        Vector2? scale = Scale == Vector3.One ? null : new(Scale.X, Scale.Y);
        painter.Push(Rect.At, Opacity, turn, scale, Rect.Size * (Pivot ?? new(.5f)));
        Paint(painter, Rect.Size);
        if (Children.Count > 0)
        {
            var shift = ContentShift;
            if (shift != Vector2.Zero) painter.Push(shift);
            foreach (var child in Children)
                if (child is Widget widget && !painter.IsOutside(widget.Extent)) widget.Show(painter);
            if (shift != Vector2.Zero) painter.Pop();
        }
        PaintOver(painter, Rect.Size);
        painter.Pop();
    }

    /// <summary>All that it and its children may cover, seen from the parent: what lies outside of the visible part isn't drawn.</summary>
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
        // Shadows and glows reach beyond a widget; where a turned or enlarged one ends isn't worth a calculation.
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

    /// <summary>Draws what lies over the children.</summary>
    protected virtual void PaintOver(Painter painter, Vector2 size) { }

    /// <summary>Whether the children outside of this widget can't be seen or touched.</summary>
    protected virtual bool HidesOutside => false;

    /// <summary>The least width and height in which a finger finds it, however small it looks.</summary>
    protected virtual float Fingertip => 0;

    Rect Reach
    {
        get
        {
            var more = Vector2.Max(Vector2.Zero, new Vector2(Fingertip) - Rect.Size) / 2;
            return new(Rect.At - more, Rect.Size + more * 2);
        }
    }

    /// <summary>The part of its canvas in which a finger finds it.</summary>
    internal Rect ReachOnCanvas => Reach.Shift(OnCanvas.At - Rect.At);

    /// <summary>Whether a place in the window is one where a finger finds it.</summary>
    internal bool IsUnder(Vector2 pixels) =>
        Canvas is { } canvas && ReachOnCanvas.Holds(canvas.FromScreen(pixels));

    /// <summary>The highest widget at a point, seen from the parent, that catches touches.</summary>
    internal virtual Widget? At(Vector2 point)
    {
        if (!IsSeen) return null;
        var inside = Reach.Holds(point);
        if (!inside && HidesOutside) return null;
        var below = point - Rect.At - ContentShift;
        for (var i = Children.Count - 1; i >= 0; i--)
            if (Children[i] is Widget widget && widget.At(below) is { } found) return found;
        return inside && !TouchPasses ? this : null;
    }
}
