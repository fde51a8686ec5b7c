using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>
/// Rows of any height, of which only those that are seen exist. The place is kept by the first row in view, so that nothing moves
/// under the reader's eyes when other rows come, go or turn out to be higher than was guessed.
/// </summary>
public abstract class RecyclingRows(string name) : ScrollArea(name)
{
    /// <summary>What is seen of a row by less than this is an error of rounding.</summary>
    const float hair = .05f;

    sealed class Row(Widget widget)
    {
        public readonly Widget Widget = widget;
        public int Index = -1;
        public bool Bound;
        public int Pass;
    }

    readonly List<Row> rows = [];

    /// <summary>The height of each item's row when it was last seen; 0 before.</summary>
    readonly List<float> heights = [];

    // A line is a row, or as many as there are columns. The first line in view begins at its top, seen from the upper edge;
    // when it is held by its end, it is the last one, and it ends at the lower edge.
    int first;
    float top;
    bool byEnd;

    bool atStart = true, atEnd = true, holdsEnd, nearStart;
    double above, all;
    float usual = 100;
    int pass, goal;
    Vector2 window;

    /// <summary>How many items stand beside each other.</summary>
    public int Columns { get; set { field = Math.Max(1, value); Relayout(); } } = 1;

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

    int Lines => (Count + Columns - 1) / Columns;

    // What the data tells.

    /// <summary>Items came. The edge to hold stays in view if it was; otherwise the reader's place is kept.</summary>
    protected void Inserted(int index, int count, bool holdEnd)
    {
        heights.InsertRange(index, Enumerable.Repeat(0f, count));
        foreach (var row in rows)
            if (row.Index >= index) row.Index += count;
        if (index <= goal) goal += count;
        if (index <= first * Columns) first = (first * Columns + count) / Columns;
        if (index == 0) nearStart = false;
        Hold(holdEnd);
    }

    protected void Removed(int index, int count, bool holdEnd)
    {
        var (end, reader) = (index + count, first * Columns);
        // When the first row in view goes, the next one that is left stays where it is.
        if (index <= reader && reader < end && !byEnd)
            for (var line = first; line < end / Columns && top < window.Y; line++) top += Height(line);
        if (top >= window.Y) top = 0;
        heights.RemoveRange(index, count);
        foreach (var row in rows)
            if (row.Index >= end) row.Index -= count;
            else if (row.Index >= index) row.Index = -1;
        if (index <= goal) goal = Math.Max(index, goal - count);
        if (index <= reader) first = Math.Max(index, reader - count) / Columns;
        Hold(holdEnd);
    }

    /// <summary>An item is another one now, or looks different.</summary>
    protected void Replaced(int index)
    {
        foreach (var row in rows)
            if (row.Index == index) row.Bound = false;
        Relayout();
    }

    protected void AllReplaced(int count, bool holdEnd)
    {
        if (count > Count) heights.AddRange(Enumerable.Repeat(0f, count - Count));
        else heights.RemoveRange(count, Count - count);
        foreach (var row in rows) (row.Bound, row.Index) = (false, row.Index < count ? row.Index : -1);
        Hold(holdEnd);
    }

    void Hold(bool end)
    {
        holdsEnd = end;
        if (end && atEnd) (first, byEnd, atStart) = (Lines - 1, true, false);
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
        top -= by.Y;
        (atStart, atEnd) = (false, false);
        Relayout();
        return default;
    }

    void Go(int index, double seconds, bool least)
    {
        Refresh();
        goal = index;
        // Of a long way only the last part is shown: nobody could read the rest.
        var far = Math.Abs(Ahead(least)) - 3 * window.Y;
        if (seconds > 0 && far > 0 && IsOnScreen) Advance(new(0, Math.Sign(Ahead(least)) * far));
        Go(() => new(0, Math.Clamp(Ahead(least), -Scrolled.Y, Range.Y - Scrolled.Y)), () => Arrive(least), seconds);
    }

    int GoalLine => Math.Clamp(goal, 0, Math.Max(0, Count - 1)) / Columns;

    float Ahead(bool least)
    {
        if (Count == 0) return 0;
        var start = top;
        for (var line = first; line < GoalLine; line++) start += Height(line);
        for (var line = GoalLine; line < first; line++) start -= Height(line);
        return least ? Into(start, Height(GoalLine), window.Y) : start;
    }

    void Arrive(bool least)
    {
        var ahead = Ahead(least);
        if (ahead == 0 && window.Y > 0) return;
        (first, top, atStart, atEnd) = (GoalLine, 0, false, false);
        byEnd = least && ahead > 0;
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

    /// <summary>It takes what room there is; only where that has no end is it as high as its rows.</summary>
    protected override Vector2 MeasureContent(Vector2 room) => room with { Y = float.IsFinite(room.Y) ? room.Y : (float)all };

    protected override void Arrange(Vector2 size)
    {
        if (size != window && holdsEnd && atEnd) (first, byEnd) = (Lines - 1, true);
        window = size;
        IsInitialised = true;
        Fill(0);
        Rearranged();
    }

    /// <summary>Moves the rows, makes sure that they fill the window, and answers how much of the way an end took.</summary>
    float Fill(float by)
    {
        pass++;
        first = Math.Clamp(first, 0, Math.Max(0, Lines - 1));
        var before = Lines > 0 ? top + Height(first) : 0;
        foreach (var row in rows)
            if (row.Widget.Active && row.Index >= 0 && row.Index / Columns == first) Measure(row);
        // A row in view that changes its height keeps its top; if it would leave the view by that, the rows after it stay where they are.
        if (before > hair && top + Height(first) <= hair) top = before < window.Y ? before - Height(first) : 0;
        top = byEnd && Lines > 0 ? window.Y - Show(first) : top - by;
        byEnd = false;
        var beyond = 0f;

        // What is leapt over needs no exact height.
        while (top >= window.Y && first > 0) top -= Height(--first);
        while (first < Lines - 1 && top + Height(first) <= hair) top += Height(first++);
        if (Lines > 0 && top < -Height(first)) (beyond, top) = (-Height(first) - top, -Height(first));

        while (top > hair && first > 0) top -= Show(--first);
        if (top > 0 && first == 0) (beyond, top) = (-top, 0);
        var (end, bottom) = (first, top);
        while (bottom < window.Y && end < Lines)
        {
            bottom += Show(end++);
            if (bottom <= hair && end < Lines) (first, top) = (end, bottom);
        }
        if (bottom < window.Y)
        {
            // Behind the last row there is nothing to see: the rows before it come down.
            var gap = window.Y - bottom;
            top += gap;
            while (top > hair && first > 0) top -= Show(--first);
            if (top > 0 && first == 0) (gap, top) = (gap - top, 0);
            beyond += gap;
        }

        atStart = first == 0 && top > -.5f;
        atEnd = end == Lines && bottom < window.Y + .5f;
        Place(end);
        Sum();
        return by > 0 ? Math.Clamp(beyond, 0, by) : Math.Clamp(beyond, by, 0);
    }

    void Place(int end)
    {
        var (width, y) = (window.X / Columns, 0f);
        foreach (var row in rows)
            if (row.Index < first * Columns || row.Index >= end * Columns) row.Widget.Active = false;
        for (var line = first; line < end; y += Height(line++))
            for (var i = line * Columns; i < Math.Min(Count, (line + 1) * Columns); i++)
            {
                var widget = Find(i)!.Widget;
                var column = LeftToRight ? i % Columns : Columns - 1 - i % Columns;
                widget.Place(new Rect(column * width, y, width, Height(line)).Less(widget.Inset));
            }
    }

    /// <summary>Adds up how long everything is. What was never seen counts as high as a usual line.</summary>
    void Sum()
    {
        var (known, height, before, knownBefore) = (0, 0d, 0d, 0);
        for (var line = 0; line < Lines; line++)
        {
            if (line == first) (before, knownBefore) = (height, known);
            if (Known(line) is not (> 0 and var own)) continue;
            known++;
            height += own;
        }
        if (known > 0) usual = (float)(height / known);
        above = before + (first - knownBefore) * usual;
        all = height + (Lines - known) * usual;
    }

    float Known(int line)
    {
        if (Columns == 1) return heights[line];
        var height = 0f;
        for (var i = line * Columns; i < Math.Min(Count, (line + 1) * Columns); i++) height = Math.Max(height, heights[i]);
        return height;
    }

    float Height(int line) => Known(line) is > 0 and var known ? known : usual;

    /// <summary>Gives the items of a line their rows, and answers its height.</summary>
    float Show(int line)
    {
        for (var i = line * Columns; i < Math.Min(Count, (line + 1) * Columns); i++)
        {
            var row = Find(i) ?? Free(i);
            row.Pass = pass;
            row.Widget.Active = true;
            Measure(row);
        }
        return Height(line);
    }

    Row? Find(int index)
    {
        foreach (var row in rows)
            if (row.Index == index) return row;
        return null;
    }

    /// <summary>The row that is furthest from being seen again, or a new one.</summary>
    Row Free(int index)
    {
        Row? free = null;
        foreach (var row in rows)
            if (row.Pass != pass && (free is null || Distance(row) > Distance(free))) free = row;
        if (free is null)
        {
            rows.Add(free = new Row(Make()));
            Add(free.Widget);
        }
        (free.Index, free.Bound) = (index, false);
        return free;

        int Distance(Row row) => row.Index < 0 ? int.MaxValue : Math.Abs(row.Index - index);
    }

    void Fill(Row row)
    {
        row.Bound = true;
        try { Bind(row.Widget, row.Index); }
        // One item that can't be shown must not take the others with it.
        catch (Exception e) { GameProcess.Current.Log.Error($"{this}, item {row.Index}", e); }
    }

    void Measure(Row row)
    {
        if (!row.Bound) Fill(row);
        var margin = row.Widget.Inset.Total;
        var height = row.Widget.Measure(new(window.X / Columns - margin.X, float.PositiveInfinity)).Y + margin.Y;
        var pixels = Canvas?.Pixels ?? 1;
        heights[row.Index] = Math.Max(1, MathF.Ceiling(height * pixels - .01f)) / pixels;
    }
}
