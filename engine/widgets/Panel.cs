using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>Contains other widgets. With a style it has a visible surface.</summary>
public class Panel(string name = "") : Widget(name)
{
    public PanelStyle? Style { get; set { field = value; Relayout(); } }

    /// <summary>Space around the children; overrides the style's.</summary>
    public Edges? Padding { get; set { field = value; Relayout(); } }

    /// <summary>Whether children are cut off at the panel's sides and round corners.</summary>
    public bool Clips { get; set { field = value; Changed(); } }

    protected virtual PanelStyle? Look => Style;

    protected override bool HidesOutside => Clips;

    protected override bool IsSolid => Look is { } look && (!look.Fill.IsClear || look.Picture is not null);

    /// <summary>How far the surface is pressed down.</summary>
    protected virtual float Sunk => 0;

    Edges Free
    {
        get
        {
            var free = Padding ?? Look?.Padding ?? default;
            return free with { Bottom = free.Bottom + (Look?.Edge.Width ?? 0) };
        }
    }

    protected sealed override Vector2 MeasureContent(Vector2 room) =>
        MeasureChildren(Vector2.Max(Vector2.Zero, room - Free.Total)) + Free.Total;

    protected sealed override void Arrange(Vector2 size) => ArrangeChildren(new Rect(Vector2.Zero, size).Less(Free));

    protected virtual Vector2 MeasureChildren(Vector2 room) => base.MeasureContent(room);

    /// <summary>Places the children inside of the padding.</summary>
    protected virtual void ArrangeChildren(Rect free)
    {
        foreach (var child in Placed) child.Place(child.Within(free.Size).Shift(free.At));
    }

    protected override void Paint(Painter painter, Vector2 size)
    {
        if (Look is { } look)
        {
            Surface.Draw(painter, look, size, Sunk);
            if (!Clips) Surface.DrawBorder(painter, look, size);
        }
        if (!Clips) return;
        painter.Push(Vector2.Zero);
        if (Look is null) painter.Clip(new(Vector2.Zero, size));
        else painter.Clip(Surface.Face(Look, size), Surface.Rounding(Look, size));
    }

    protected override void PaintOver(Painter painter, Vector2 size)
    {
        if (!Clips) return;
        painter.Pop();
        if (Look is { } look) Surface.DrawBorder(painter, look, size);
    }
}
