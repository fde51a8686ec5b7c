using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>Places children in cells, line by line from the upper right.</summary>
public class Grid(string name = "") : Panel(name)
{
    /// <summary>Number of cells in a line; 0 for as many as fit.</summary>
    public int Columns { get; set { field = value; Relayout(); } }

    /// <summary>Size of a cell; 0 divides the width evenly, or takes the height of the highest child in the line.</summary>
    public Vector2 Cell { get; set { field = value; Relayout(); } }

    public float Spacing { get; set { field = value; Relayout(); } }

    /// <summary>Alignment of the cells if they don't fill the width.</summary>
    public Along Along { get; set { field = value; Relayout(); } }

    public bool LeftToRight { get; set { field = value; Relayout(); } }

    protected override Vector2 MeasureChildren(Vector2 room)
    {
        var (columns, width) = Widths(room.X);
        var lines = Lines(columns, width);
        return columns == 0 ? Vector2.Zero : new(columns * (width + Spacing) - Spacing, lines.Sum(static l => l.Height) + Spacing * (lines.Count - 1));
    }

    protected override void ArrangeChildren(Rect free)
    {
        var (columns, width) = Widths(free.Width);
        var (start, gap) = Stack.Spare(Along, free.Width - columns * (width + Spacing) + Spacing, columns);
        var y = free.Y;
        foreach (var (children, height) in Lines(columns, width))
        {
            for (var i = 0; i < children.Length; i++)
            {
                var fromStart = start + i * (width + Spacing + gap);
                var x = LeftToRight ? free.X + fromStart : free.Right - fromStart - width;
                children[i].Place(InCell(children[i], new(x, y, width, height)));
            }
            y += height + Spacing;
        }
    }

    /// <summary>Fills the cell, or centres a child with a size of its own.</summary>
    static Rect InCell(Widget child, Rect cell)
    {
        cell = cell.Less(child.Inset);
        var size = new Vector2(child.Size.X > 0 ? child.Size.X : cell.Width, child.Size.Y > 0 ? child.Size.Y : cell.Height);
        return new(cell.Centre - size / 2, size);
    }

    (int Columns, float Width) Widths(float room)
    {
        var children = Placed.ToList();
        if (children.Count == 0) return (0, 0);
        // The children needn't be measured if their sizes don't matter.
        if (Columns > 0 && Cell.X <= 0 && float.IsFinite(room)) return (Columns, (room + Spacing) / Columns - Spacing);
        var wish = Cell.X > 0 ? Cell.X : children.Max(c => c.Measure(new(float.PositiveInfinity)).X + c.Inset.Total.X);
        var columns = Columns > 0 ? Columns
            : float.IsFinite(room) ? Math.Max(1, (int)((room + Spacing + .1f) / (wish + Spacing)))
            : children.Count;
        var share = (room + Spacing) / columns - Spacing;
        return (columns, Cell.X > 0 || !float.IsFinite(room) ? wish : share);
    }

    List<(Widget[] Children, float Height)> Lines(int columns, float width) =>
        [.. Placed.Chunk(Math.Max(1, columns)).Select(line => (line, Cell.Y > 0 ? Cell.Y : line.Max(c => Height(c, width))))];

    static float Height(Widget child, float width) =>
        child.Measure(new(Math.Max(0, width - child.Inset.Total.X), float.PositiveInfinity)).Y + child.Inset.Total.Y;
}
