using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>
/// Rows of any height, of which only those that are seen exist. The place is kept by the first line in view, so that nothing moves
/// under the reader's eyes when other rows come, go or turn out to be higher than was guessed.
/// </summary>
public abstract class RecyclingRows : ScrollArea
{
    /// <summary>What is seen of a line by less than this is an error of rounding.</summary>
    const float hair = .05f;

    readonly RowHeights heights = new();
    readonly RowPool rows;

    // The first line in view, and how far its top lies below the upper edge of the window.
    // Held by its end, the line ends at the lower edge instead.
    int first;
    float top;
    bool byEnd;

    Vector2 window;
    double above, all;
    bool atStart = true, atEnd = true, holdsEnd, nearStart;
    int goal;

    protected RecyclingRows(string name) : base(name) => rows = new(MakeRow, Bind);

    /// <summary>How many items stand beside each other.</summary>
    public int Columns
    {
        get => heights.Columns;
        set
        {
            heights.Columns = Math.Max(1, value);
            Relayout();
        }
    }

    /// <summary>Whether rows that don't fill the window stand at its foot, as the first lines of a chat do.</summary>
    public bool AtFoot { get; init; }

    public int Count => heights.Count;

    /// <summary>Less than a window's height lies before the view: time to load older items.</summary>
    public Signal StartNear { get; } = new();

    /// <summary>Whether it is ready to be shown. Items can be given to it before.</summary>
    public bool IsInitialised { get; private set; }

    /// <summary>Makes its rows now rather than when it is first shown.</summary>
    public void Initialise()
    {
        Refresh();
        IsInitialised = true;
    }

    /// <summary>Scrolls until an item stands at the top, or as near as the end allows.</summary>
    public void ScrollTo(int index, double seconds = 0) => Go(index, seconds, least: false);

    /// <summary>Scrolls only as far as needed to see the whole item.</summary>
    public void BringIntoView(int index, double seconds = 0) => Go(index, seconds, least: true);

    protected abstract Widget Make();

    protected abstract void Bind(Widget row, int index);

    Widget MakeRow()
    {
        var row = Make();
        Add(row);
        return row;
    }

    // What the data tells. One edge of the content is held: if it is in view, it stays there. Otherwise the reader's place is kept.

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
        // When the first line in view goes, the next one that is left stays where it is.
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

    // Its way around.

    protected override Vector2 Range => new(0, (float)Math.Max(0, all - window.Y));

    protected override Vector2 Scrolled => atStart ? default : atEnd ? Range : new(0, (float)Math.Clamp(above - top, 0, Range.Y));

    protected internal override Vector2 ContentShift => OnPixels(new(0, top - Pull.Y));

    protected override Vector2 Advance(Vector2 by)
    {
        if (IsOnScreen && window.Y > 0) return new(by.X, Fill(by.Y));
        (top, byEnd, atStart, atEnd) = (top - by.Y, false, false, false);
        Relayout();
        return default;
    }

    void Go(int index, double seconds, bool least)
    {
        Refresh();
        goal = index;
        // Of a long way only the last part is shown: nobody could read the rest.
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
        return least ? Into(start, heights[GoalLine], window.Y) : start;
    }

    void Arrive(bool least)
    {
        var ahead = Ahead(least);
        if (ahead == 0 && window.Y > 0) return;
        (first, top, byEnd, atStart, atEnd) = (GoalLine, 0, least && ahead > 0, false, false);
        Relayout();
        Refresh();
        // Only now is its height certain: of one that is too high, the start is shown.
        if (least && Ahead(least) is < 0 and var back) Advance(new(0, back));
    }

    bool IsNearStart => Count > 0 && Scrolled.Y < window.Y;

    protected override bool HasNews => base.HasNews || IsNearStart != nearStart;

    protected override void Tell()
    {
        base.Tell();
        var before = nearStart;
        nearStart = IsNearStart;
        if (nearStart && !before) StartNear.Raise();
    }

    // Layout.

    /// <summary>It takes what room there is, and a phone's height where that has no end: it would make a row for every item.</summary>
    protected override Vector2 MeasureContent(Vector2 room) => Vector2.Min(room, Engine.Canvas.Phone with { X = room.X });

    protected override void Arrange(Vector2 size)
    {
        if (size != window && holdsEnd && atEnd) (first, byEnd) = (heights.Lines - 1, true);
        window = size;
        IsInitialised = true;
        Fill(0);
        Rearranged();
    }

    /// <summary>Moves the rows, makes sure that they fill the window, and answers how much of the way an end took.</summary>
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

            // What is leapt over needs no exact height.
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
                // Behind the last row there is nothing to see: the rows before it come down.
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
    /// When the first line in view changes its height, what is seen of it stays: its top is kept. Its end is kept instead
    /// when it would leave the view otherwise, or when only a strip of it is seen and the reader looks at those below.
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

    /// <summary>Gives the items of a line their rows, and answers its height.</summary>
    float Show(int line)
    {
        for (var i = line * Columns; i < Math.Min(Count, (line + 1) * Columns); i++)
        {
            var row = rows.Get(i);
            var margin = row.Inset.Total;
            var height = row.Measure(new(window.X / Columns - margin.X, float.PositiveInfinity)).Y + margin.Y;
            // Whole pixels, so that rows look the same wherever they stand.
            var pixels = Canvas?.Pixels ?? 1;
            heights.Learn(i, Math.Max(1, MathF.Ceiling(height * pixels - .01f)) / pixels);
        }
        return heights[line];
    }

    void Place(int end)
    {
        rows.End(first * Columns, end * Columns);
        var (width, y) = (window.X / Columns, 0f);
        if (AtFoot && first == 0 && end == heights.Lines) y = Math.Max(0, window.Y - Enumerable.Range(0, end).Sum(line => heights[line]));
        for (var line = first; line < end; y += heights[line++])
            for (var i = line * Columns; i < Math.Min(Count, (line + 1) * Columns); i++)
            {
                var column = LeftToRight ? i % Columns : Columns - 1 - i % Columns;
                var row = rows.Get(i);
                row.Place(new Rect(column * width, y, width, heights[line]).Less(row.Inset));
            }
    }
}
