using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>How children are distributed along a row or column with free space. The start is on the right, or at the top.</summary>
public enum Along { Start, Centre, End, Spread }

/// <summary>How children are aligned across a row or column. Only those without a size of their own are stretched.</summary>
public enum Across { Start, Centre, End, Stretch }

/// <summary>Children side by side, the first on the right.</summary>
public class Row(string name = "") : Stack(name, upright: false);

/// <summary>Children below each other.</summary>
public class Column(string name = "") : Stack(name, upright: true);

/// <summary>Arranges children one after another. Those with a value for Grow share the free space; hidden ones take none.</summary>
public abstract class Stack(string name, bool upright) : Panel(name)
{
    /// <summary>Whether the children are below each other.</summary>
    public bool Upright { get; set { field = value; Relayout(); } } = upright;

    public float Spacing { get; set { field = value; Relayout(); } }
    public Along Along { get; set { field = value; Relayout(); } }
    public Across Across { get; set { field = value; Relayout(); } } = upright ? Across.Stretch : Across.Centre;

    /// <summary>Whether children that don't fit start a new line.</summary>
    public bool Wraps { get; set { field = value; Relayout(); } }

    public bool LeftToRight { get; set { field = value; Relayout(); } }

    // From here on, X runs along the stack from its start, and Y across it.

    Vector2 Turn(Vector2 size) => Upright ? new(size.Y, size.X) : size;

    Vector2 Margin(Widget child) => Turn(child.Inset.Total);

    protected override Vector2 MeasureChildren(Vector2 room)
    {
        var size = Vector2.Zero;
        foreach (var line in Lines(Turn(room)))
            size = new(Math.Max(size.X, line.Length), size.Y + line.Depth + (size.Y > 0 ? Spacing : 0));
        return Turn(size);
    }

    protected override void ArrangeChildren(Rect free)
    {
        var room = Turn(free.Size);
        var lines = Lines(room);
        var below = 0f;
        foreach (var line in lines)
        {
            var depth = lines.Count == 1 ? room.Y : line.Depth;
            var growing = line.Items.Exists(static i => i.Child.Grow > 0);
            var (at, gap) = Spare(Along, growing ? 0 : room.X - line.Length, line.Items.Count);
            foreach (var (child, wish, share) in line.Items)
            {
                var margin = Margin(child);
                var size = wish with { X = growing && child.Grow > 0 ? Math.Min(share, Turn(child.MaxSize).X) : wish.X };
                var across = depth - margin.Y;
                if (Across is Across.Stretch && Turn(child.Size).Y <= 0) size.Y = Math.Min(across, Turn(child.MaxSize).Y);
                var beside = Across switch { Across.Start => 0, Across.End => across - size.Y, _ => (across - size.Y) / 2 };
                Place(child, free, Turn(new(at, below + beside)), Turn(size));
                at += size.X + margin.X + Spacing + gap;
            }
            below += depth + Spacing;
        }
    }

    void Place(Widget child, Rect free, Vector2 fromStart, Vector2 size)
    {
        var x = LeftToRight ? free.X + fromStart.X + child.Inset.Left : free.Right - fromStart.X - child.Inset.Right - size.X;
        child.Place(new(new(x, free.Y + fromStart.Y + child.Inset.Top), size));
    }

    /// <summary>Position of the first child, and additional space between children, when there is free space.</summary>
    internal static (float At, float Gap) Spare(Along along, float room, int count) => (along, Math.Max(0, room)) switch
    {
        (Along.Centre, var spare) => (spare / 2, 0),
        (Along.End, var spare) => (spare, 0),
        (Along.Spread, var spare) when count > 1 => (0, spare / (count - 1)),
        _ => (0, 0),
    };

    /// <summary>The children of a line, with the sizes they need and the lengths to which growing ones can extend.</summary>
    readonly record struct Line(List<(Widget Child, Vector2 Wish, float Share)> Items, float Length, float Depth);

    List<Line> Lines(Vector2 room)
    {
        var lines = new List<Line>();
        var children = new List<Widget>();
        var length = 0f;
        foreach (var child in Placed)
        {
            var needed = Wraps ? Measured(child, room).X + Margin(child).X : 0;
            if (Wraps && children.Count > 0 && length + needed > room.X + .1f)
            {
                lines.Add(Fill(children, room));
                (children, length) = ([], 0);
            }
            children.Add(child);
            length += needed + Spacing;
        }
        if (children.Count > 0) lines.Add(Fill(children, room));
        return lines;
    }

    Line Fill(List<Widget> children, Vector2 room)
    {
        var left = room.X - Spacing * (children.Count - 1) - children.Sum(c => Margin(c).X);
        var wishes = new Dictionary<Widget, Vector2>();
        foreach (var child in children.Where(static c => c.Grow <= 0))
        {
            wishes[child] = Measured(child, room with { X = Math.Max(0, left) });
            left -= wishes[child].X;
        }
        var shares = Shares([.. children.Where(static c => c.Grow > 0)], Math.Max(0, left), room);
        foreach (var (child, share) in shares) wishes[child] = Measured(child, room with { X = share });
        return new(
            [.. children.Select(c => (c, wishes[c], shares.GetValueOrDefault(c)))],
            children.Sum(c => wishes[c].X + Margin(c).X) + Spacing * (children.Count - 1),
            children.Max(c => wishes[c].Y + Margin(c).Y));
    }

    /// <summary>Divides space among growing children by their shares. None gets less than it needs while another has more.</summary>
    Dictionary<Widget, float> Shares(List<Widget> growing, float left, Vector2 room)
    {
        var shares = new Dictionary<Widget, float>();
        var needs = growing.Count > 1 ? growing.ToDictionary(c => c, c => Measured(c, room with { X = float.PositiveInfinity }).X) : [];
        var tight = needs.Values.Sum() > left;
        while (growing.Count > 0)
        {
            var share = left / growing.Sum(static c => c.Grow);
            var apart = growing.Where(c => needs.TryGetValue(c, out var need) && (tight ? need < share * c.Grow : need > share * c.Grow)).ToList();
            foreach (var child in apart.Count > 0 ? apart : growing)
            {
                shares[child] = apart.Count > 0 ? needs[child] : share * child.Grow;
                left -= shares[child];
            }
            growing = apart.Count > 0 ? [.. growing.Except(apart)] : [];
        }
        return shares;
    }

    Vector2 Measured(Widget child, Vector2 room) =>
        Turn(child.Measure(Turn(room with { Y = Math.Max(0, room.Y - Margin(child).Y) })));
}
