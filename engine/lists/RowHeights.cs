namespace Tarnwick.Engine;

/// <summary>The heights of a list's lines: measured when last visible, otherwise estimated by the average.</summary>
sealed class RowHeights
{
    readonly List<float> known = [];
    float usual = 100;

    /// <summary>Number of items in a line.</summary>
    public int Columns { get; set; } = 1;

    public int Count => known.Count;

    public int Lines => (Count + Columns - 1) / Columns;

    public float this[int line] => Known(line) is > 0 and var height ? height : usual;

    public void Insert(int index, int count) => known.InsertRange(index, Enumerable.Repeat(0f, count));

    public void Remove(int index, int count) => known.RemoveRange(index, count);

    public void Learn(int index, float height) => known[index] = height;

    /// <summary>The height of everything before a line, and of all lines.</summary>
    public (double Before, double All) Sum(int line)
    {
        var (seen, sum, seenBefore, before) = (0, 0d, 0, 0d);
        for (var i = 0; i < Lines; i++)
        {
            if (i == line) (seenBefore, before) = (seen, sum);
            if (Known(i) is not (> 0 and var height)) continue;
            seen++;
            sum += height;
        }
        if (seen > 0) usual = (float)(sum / seen);
        return (before + (line - seenBefore) * usual, sum + (Lines - seen) * usual);
    }

    float Known(int line)
    {
        if (Columns == 1) return known[line];
        var height = 0f;
        for (var i = line * Columns; i < Math.Min(Count, (line + 1) * Columns); i++) height = Math.Max(height, known[i]);
        return height;
    }
}
