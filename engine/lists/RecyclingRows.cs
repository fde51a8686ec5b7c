using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>
/// Rows of different heights, of which only the visible ones exist. The position is stored relative to the first visible line, so nothing moves when other rows
/// are added, removed or turn out higher than estimated.
/// </summary>
public abstract class RecyclingRows : ScrollArea
{
    /// <summary>Less visible height than this is a rounding error.</summary>
    const float hair = .05f;

    readonly RowHeights heights = new();
    readonly RowPool rows;

    // The first visible line, and the distance of its top below the upper edge of the window. If byEnd is set, the line ends at the window's lower edge
    // instead.
    int first;
    float top;
    bool byEnd;

    Vector2 window;
    double above, all;
    bool atStart = true, atEnd = true, holdsEnd, nearStart;
    int goal;

    protected RecyclingRows(string name) : base(name) => rows = new(MakeRow, Bind);

    /// <summary>Minimum width of an item. As many as fit are side by side; 0 for only one.</summary>
    public float Lane { get; set { field = value; Relayout(); } }

    /// <summary>Number of items side by side.</summary>
    int Columns => heights.Columns;

    /// <summary>Whether a few rows are placed at the lower edge of the window, as in a chat.</summary>
    public bool StartsAtBottom { get; init; }

    public int Count => heights.Count;

    /// <summary>Raised when less than a window's height is left before the visible part, to load older items.</summary>
    public Signal StartNear { get; } = new();

    /// <summary>Whether the rows were created. Items can be added before that.</summary>
    public bool IsInitialised { get; private set; }

    /// <summary>Creates the rows now instead of when the list is first shown.</summary>
    public void Initialise()
    {
        Refresh();
        IsInitialised = true;
    }

    /// <summary>Scrolls an item to the top, as far as the end allows.</summary>
    public void ScrollTo(int index, double seconds = 0) => Go(index, seconds, least: false);

    /// <summary>Scrolls as little as possible to show the whole item.</summary>
    public void BringIntoView(int index, double seconds = 0) => Go(index, seconds, least: true);

    protected abstract Widget Make();

    protected abstract void Bind(Widget row, int index);

    Widget MakeRow()
    {
        var row = Make();
        Add(row);
        return row;
    }

    // Changes to the items. If the chosen end of the content is visible, it stays visible; otherwise the reader's position is kept.

    protected void Inserted(int index, int count, bool holdEnd)
    {
        heights.Insert(index, count);
        rows.Inserted(index, count);
        if (index <= goal) goal += count;
        if (index <= first * Columns) first = (first * Columns + count) / Columns;
        if (index == 0) nearStart = false;
        Hold(holdEnd);
    }

    protected void Removed(int index, int count, bool holdEnd)
    {
        var (end, reader) = (index + count, first * Columns);
        // If the first visible line is removed, the next remaining one stays where it is.
        if (index <= reader && reader < end && !byEnd)
            for (var line = first; line < end / Columns && top < window.Y; line++) top += heights[line];
        if (top >= window.Y) top = 0;
        heights.Remove(index, count);
        rows.Removed(index, count);
        if (index <= goal) goal = Math.Max(index, goal - count);
        if (index <= reader) first = Math.Max(index, reader - count) / Columns;
        Hold(holdEnd);
    }

    protected void Replaced(int index)
    {
        rows.Changed(index);
        Relayout();
    }

    protected void AllReplaced(int count, bool holdEnd)
    {
        if (count > Count) heights.Insert(Count, count - Count);
        else if (count < Count)
        {
            rows.Removed(count, Count - count);
            heights.Remove(count, Count - count);
        }
        rows.Changed(0, count);
        Hold(holdEnd);
    }

    void Hold(bool end)
    {
        holdsEnd = end;
        if (end && atEnd) (first, byEnd, atStart) = (heights.Lines - 1, true, false);
        else if (!end && atStart) (first, top, byEnd, atEnd) = (0, 0, false, false);
        else (atStart, atEnd) = (false, false);
        Relayout();
    }

    // Scrolling.

    protected override Vector2 Range => new(0, (float)Math.Max(0, all - window.Y));

    protected override Vector2 Scrolled => atStart ? default : atEnd ? Range : new(0, (float)Math.Clamp(above - top, 0, Range.Y));

    protected internal override Vector2 ContentShift => OnPixels(new(0, top - Pull.Y));

    protected override Vector2 Advance(Vector2 by)
    {
        if (IsOnScreen && window.Y > 0) return new(by.X, Fill(by.Y));
        top -= by.Y;
        byEnd = atStart = atEnd = false;
        Relayout();
        return default;
    }

    void Go(int index, double seconds, bool least)
    {
        Refresh();
        goal = index;
        // On a long way only the last part is shown, as the rest would be too fast to read.
        var (ahead, most) = (Ahead(least), 3 * window.Y);
        if (seconds > 0 && IsOnScreen && Math.Abs(ahead) > most) Advance(new(0, ahead - Math.Sign(ahead) * most));
        Go(() => new(0, Math.Clamp(Ahead(least), -Scrolled.Y, Range.Y - Scrolled.Y)), () => Arrive(least), seconds);
    }

    int GoalLine => Math.Clamp(goal, 0, Math.Max(0, Count - 1)) / Columns;

    float Ahead(bool least)
    {
        if (Count == 0) return 0;
        var start = top;
        for (var line = first; line < GoalLine; line++) start += heights[line];
        for (var line = GoalLine; line < first; line++) start -= heights[line];
        return least ? DistanceIntoView(start, heights[GoalLine], window.Y) : start;
    }

    void Arrive(bool least)
    {
        var ahead = Ahead(least);
        if (ahead == 0 && window.Y > 0) return;
        first = GoalLine;
        top = 0;
        byEnd = least && ahead > 0;
        atStart = atEnd = false;
        Relayout();
        Refresh();
        // The item's height is certain only now. If it is too high for the window, its start is shown.
        if (least && Ahead(least) is < 0 and var back) Advance(new(0, back));
    }

    bool IsNearStart => Count > 0 && Scrolled.Y < window.Y;

    protected override bool HasMoved => base.HasMoved || IsNearStart != nearStart;

    protected override void Tell()
    {
        base.Tell();
        var before = nearStart;
        nearStart = IsNearStart;
        if (nearStart && !before) StartNear.Raise();
    }

    // Layout.

    /// <summary>Takes the available height, or a phone's if that is unlimited. Otherwise it would create a row for every item.</summary>
    protected override Vector2 MeasureContent(Vector2 room) => Vector2.Min(room, Engine.Canvas.Phone with { X = room.X });

    protected override void Arrange(Vector2 size)
    {
        heights.Columns = Lane > 0 ? Math.Max(1, (int)(size.X / Lane)) : 1;
        if (size != window && holdsEnd && atEnd) (first, byEnd) = (heights.Lines - 1, true);
        window = size;
        IsInitialised = true;
        Fill(0);
        Rearranged();
    }

    /// <summary>Moves the rows, fills the window with them, and returns the distance that an end didn't allow.</summary>
    float Fill(float by)
    {
        rows.Begin();
        var (lines, beyond, end) = (heights.Lines, 0f, 0);
        if (lines > 0)
        {
            first = Math.Clamp(first, 0, lines - 1);
            if (byEnd) top = window.Y - Show(first);
            else KeepPlace();
            (byEnd, top) = (false, top - by);

            // Lines that are skipped needn't be measured.
            while (top >= window.Y && first > 0) top -= heights[--first];
            while (first < lines - 1 && top + heights[first] <= hair) top += heights[first++];
            if (-heights[first] - top is > 0 and var leapt) (beyond, top) = (leapt, -heights[first]);

            FillAbove();
            if (top > 0 && first == 0) (beyond, top) = (-top, 0);
            end = first;
            var bottom = top;
            while (bottom < window.Y && end < lines)
            {
                bottom += Show(end++);
                if (bottom <= hair && end < lines) (first, top) = (end, bottom);
            }
            if (window.Y - bottom is > 0 and var gap)
            {
                // Don't leave a gap after the last row: move the others down.
                top += gap;
                FillAbove();
                if (top > 0 && first == 0) (gap, top) = (gap - top, 0);
                beyond += gap;
            }
            atEnd = end == lines && bottom < window.Y + .5f;
        }
        else (first, top, byEnd, atEnd) = (0, 0, false, true);

        atStart = first == 0 && top > -.5f;
        Place(end);
        (above, all) = heights.Sum(first);
        return by > 0 ? Math.Clamp(beyond, 0, by) : Math.Clamp(beyond, by, 0);
    }

    /// <summary>
    /// Keeps the visible part in place when the first visible line changes its height. The line's top is kept, or its end if that would otherwise leave the
    /// window or if only a strip of the line is visible.
    /// </summary>
    void KeepPlace()
    {
        const float strip = 88;
        if (!rows.Shows(first * Columns)) return;
        var bottom = top + heights[first];
        var now = top + Show(first);
        if (bottom <= hair) return;
        if (top < 0 && bottom < strip) top += bottom - now;
        else if (now <= hair) top = bottom < window.Y ? top + bottom - now : 0;
    }

    void FillAbove()
    {
        while (top > hair && first > 0) top -= Show(--first);
    }

    /// <summary>Shows the items of a line, and returns its height.</summary>
    float Show(int line)
    {
        for (var i = line * Columns; i < Math.Min(Count, (line + 1) * Columns); i++)
        {
            var row = rows.Get(i);
            var margin = row.Inset.Total;
            var height = row.Measure(new(window.X / Columns - margin.X, float.PositiveInfinity)).Y + margin.Y;
            // Rounded to whole pixels, so that rows look the same at every position.
            var pixels = Canvas?.Pixels ?? 1;
            heights.Learn(i, Math.Max(1, MathF.Ceiling(height * pixels - .01f)) / pixels);
        }
        return heights[line];
    }

    void Place(int end)
    {
        rows.End(first * Columns, end * Columns);
        var (width, y) = (window.X / Columns, 0f);
        if (StartsAtBottom && first == 0 && end == heights.Lines) y = Math.Max(0, window.Y - Enumerable.Range(0, end).Sum(line => heights[line]));
        for (var line = first; line < end; y += heights[line++])
            for (var i = line * Columns; i < Math.Min(Count, (line + 1) * Columns); i++)
            {
                var column = LeftToRight ? i % Columns : Columns - 1 - i % Columns;
                var row = rows.Get(i);
                row.Place(new Rect(column * width, y, width, heights[line]).Less(row.Inset));
            }
    }
}
