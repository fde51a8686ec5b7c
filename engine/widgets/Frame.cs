using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>
/// Main content with a head and a foot. On an upright phone these are above and below it. In a wide window they are beside it, one above the other, and the
/// main content takes the full height.
/// </summary>
public sealed class Frame : Panel
{
    /// <summary>Width of head and foot in a wide window.</summary>
    public const float Side = 700;

    readonly Widget head, body, foot;

    /// <summary>Background of head and foot when they are beside the main content.</summary>
    public PanelStyle? Beside { get; init; }

    /// <summary>Called with whether head and foot are beside the main content, at first and after every change.</summary>
    public Action<bool>? WidthChanged { get; init; }

    bool? wasWide;

    public Frame(Widget head, Widget body, Widget foot) => Children = [this.head = head, this.body = body, this.foot = foot];

    /// <summary>Whether there is enough room for head and foot beside the main content.</summary>
    public static bool IsWide(Vector2 size) => size.X >= size.Y * 1.2f;

    protected override void Paint(Painter painter, Vector2 size)
    {
        base.Paint(painter, size);
        if (Beside is null || !IsWide(size)) return;
        painter.Push(new(size.X - Side, 0));
        Surface.Draw(painter, Beside, new(Side, size.Y));
        painter.Pop();
    }

    protected override Vector2 MeasureChildren(Vector2 room) => room;

    protected override void ArrangeChildren(Rect free)
    {
        var isWide = IsWide(free.Size);
        if (wasWide != isWide)
        {
            wasWide = isWide;
            WidthChanged?.Invoke(isWide);
        }
        var beside = isWide ? free with { X = free.Right - Side, Width = Side } : free;
        var (above, below) = (Height(head, beside), Height(foot, beside));
        Place(head, beside with { Height = above });
        Place(foot, beside with { Y = free.Bottom - below, Height = below });
        Place(body, isWide ? free with { Width = free.Width - Side } : free with { Y = free.Y + above, Height = Math.Max(0, free.Height - above - below) });
    }

    /// <summary>An empty part has no height, not even that of its padding.</summary>
    static float Height(Widget widget, Rect room) =>
        widget.Active && widget.Children.OfType<Widget>().Any(child => child.Active && child.Measure(room.Size).Y > 0) ? widget.Measure(room.Size).Y : 0;

    /// <summary>Centres a widget that is narrower than the available room.</summary>
    static void Place(Widget widget, Rect room)
    {
        var width = Math.Min(room.Width, widget.MaxSize.X);
        widget.Place(room with { X = room.X + (room.Width - width) / 2, Width = width });
    }
}
