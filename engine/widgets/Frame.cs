using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>
/// A main thing that has the room which its head and its foot leave. On an upright phone they lie above and below it; in a wide window they
/// stand beside it, one over the other, and it is as high as the window.
/// </summary>
public sealed class Frame : Panel
{
    /// <summary>How much of a wide window head and foot have.</summary>
    public const float Side = 700;

    readonly Widget head, body, foot;

    /// <summary>What lies below head and foot where they stand beside the main thing.</summary>
    public PanelStyle? Beside { get; init; }

    public Frame(Widget head, Widget body, Widget foot) => Children = [this.head = head, this.body = body, this.foot = foot];

    /// <summary>Whether so much lies beside the main thing that its head and foot have their place there.</summary>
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
        var beside = isWide ? free with { X = free.Right - Side, Width = Side } : free;
        var (above, below) = (Height(head, beside), Height(foot, beside));
        Place(head, beside with { Height = above });
        Place(foot, beside with { Y = free.Bottom - below, Height = below });
        Place(body, isWide ? free with { Width = free.Width - Side } : free with { Y = free.Y + above, Height = Math.Max(0, free.Height - above - below) });
    }

    static float Height(Widget widget, Rect room) => widget.Active ? widget.Measure(room.Size).Y : 0;

    /// <summary>In the middle, where it may not be as wide as there is room.</summary>
    static void Place(Widget widget, Rect room)
    {
        var width = Math.Min(room.Width, widget.MaxSize.X);
        widget.Place(room with { X = room.X + (room.Width - width) / 2, Width = width });
    }
}
