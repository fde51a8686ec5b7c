using System.Numerics;
using Topten.RichTextKit;

namespace Tarnwick.Engine;

/// <summary>Positions of the caret in a laid-out text, and how it moves between them on the screen.</summary>
sealed class Carets
{
    /// <summary>Hangs marks the blank at which a line was wrapped: the caret belongs at the start of the next line instead.</summary>
    readonly record struct Stop(Caret Caret, float X, bool Hangs = false);

    /// <summary>The stops are sorted from left to right.</summary>
    readonly record struct Line(int Start, int End, float Top, float Height, Stop[] Stops);

    readonly string text;
    readonly Line[] lines;

    /// <summary>The laid-out text has an additional line end, so that the caret can stand after the last letter.</summary>
    public Carets(TextLayout layout, string text, bool leftToRight)
    {
        (Layout, this.text, LeftToRight) = (layout, text, leftToRight);
        var indices = new List<int>(text.Length + 3);
        var index = 0;
        foreach (var letter in layout.CodePoints)
        {
            indices.Add(index);
            // The layout starts with a control character that isn't part of the text.
            if (indices.Count > 1) index += letter > char.MaxValue ? 2 : 1;
        }
        indices.Add(index);
        var letters = new HashSet<int> { 0 };
        for (var i = 0; i < text.Length; letters.Add(i)) i = Letters.Next(text, i);
        lines = [.. layout.Lines.Select(LineOf)];
        // Without a font there is no layout.
        if (lines.Length == 0) lines = [new(0, text.Length, 0, 0, [default])];

        Line LineOf(TextLine line)
        {
            var (start, end) = (indices[line.Start], indices[line.End]);
            Stop[] stops = [.. line.Runs.OrderBy(static r => r.XCoord).SelectMany(run => StopsOf(run, indices, letters))];
            if (stops.Length == 0) stops = [new(new(start), 0)];
            var last = leftToRight ? stops.Length - 1 : 0;
            if (stops.Length > 1 && end <= text.Length && text[end - 1] == ' ') stops[last] = stops[last] with { Hangs = true };
            return new(start, end, line.YCoord, line.Height, stops);
        }
    }

    public TextLayout Layout { get; }
    public bool LeftToRight { get; }

    public Rect RectOf(Caret caret)
    {
        var (line, stop) = Find(caret);
        return new(lines[line].Stops[stop].X, lines[line].Top, 0, lines[line].Height);
    }

    /// <summary>The position closest to a point.</summary>
    public Caret At(Vector2 point)
    {
        var line = Array.FindIndex(lines, l => point.Y < l.Top + l.Height);
        return Nearest(lines[line < 0 ? ^1 : line], point.X);
    }

    /// <summary>Moves the caret by one letter to the left or right on the screen, also into the next or previous line.</summary>
    public Caret Horizontally(Caret caret, bool left)
    {
        var (line, from) = Find(caret);
        var x = lines[line].Stops[from].X;
        if (First(lines[line], s => left ? s.X < x - .01f : s.X > x + .01f) is { } beside) return beside;
        line += left == LeftToRight ? -1 : 1;
        return line >= 0 && line < lines.Length ? First(lines[line], static _ => true) ?? caret : caret;

        Caret? First(Line line, Func<Stop, bool> test)
        {
            var stops = left ? line.Stops.Reverse() : line.Stops;
            return stops.Where(s => !s.Hangs && test(s)).Select(static s => (Caret?)s.Caret).FirstOrDefault();
        }
    }

    /// <summary>The position a number of lines below or above, as close as possible to a horizontal position.</summary>
    public Caret Vertically(Caret caret, int by, float x)
    {
        var line = Find(caret).Line + by;
        return line < 0 ? new(0) : line >= lines.Length ? new(text.Length, true) : Nearest(lines[line], x);
    }

    public Caret LineStart(Caret caret) => new(lines[Find(caret).Line].Start);

    public Caret LineEnd(Caret caret)
    {
        var line = lines[Find(caret).Line];
        return new(line.Stops.Where(static s => !s.Hangs).Max(static s => s.Caret.Index), true);
    }

    /// <summary>The area between two indices. It has several parts where text directions are mixed.</summary>
    public IEnumerable<Rect> Boxes(int from, int to)
    {
        foreach (var line in lines)
        {
            Rect? box = null;
            for (var i = 1; i < line.Stops.Length; i++)
            {
                var (left, right) = (line.Stops[i - 1], line.Stops[i]);
                var within = left.X < right.X && IsWithin(left) && IsWithin(right);
                if (within) box = new(box?.X ?? left.X, line.Top, right.X - (box?.X ?? left.X), line.Height);
                else if (left.X < right.X && box is { } done)
                {
                    yield return done;
                    box = null;
                }
            }
            if (box is { } last) yield return last;
        }

        bool IsWithin(Stop stop) => stop.Caret.Index >= from && stop.Caret.Index <= to;
    }

    /// <summary>Edges of the letters in a run, from left to right. Letters with a common glyph share its width.</summary>
    static Stop[] StopsOf(FontRun run, List<int> indices, HashSet<int> letters)
    {
        var clusters = run.Clusters.ToArray();
        var stops = new List<Stop>();
        // The layout starts with a control character that isn't part of the text.
        for (var (letter, shared) = (Math.Max(1, run.Start), 0); letter <= run.End && run.End > 1; letter++)
        {
            // The position after a line end belongs to the next line.
            if (letter > run.Start && run.CodePoints[letter - 1 - run.Start] == '\n') break;
            if (!letters.Contains(indices[letter])) continue;
            var isEdge = letter == run.End || letter == run.Start || stops.Count == 0 || clusters.Contains(letter);
            stops.Add(new(new(indices[letter], letter == run.End), isEdge ? run.GetXCoordOfCodePointIndex(letter) : 0));
            if (!isEdge) shared++;
            else for (; shared > 0; shared--)
            {
                var before = stops[^(shared + 2)];
                stops[^(shared + 1)] = stops[^(shared + 1)] with { X = before.X + (stops[^1].X - before.X) / (shared + 1) };
            }
        }
        if (run.Direction == TextDirection.RTL) stops.Reverse();
        return [.. stops];
    }

    (int Line, int Stop) Find(Caret caret)
    {
        (int, int) found = (0, 0);
        var nearest = int.MaxValue;
        for (var line = 0; line < lines.Length; line++)
            for (var stop = 0; stop < lines[line].Stops.Length; stop++)
            {
                var at = lines[line].Stops[stop].Caret;
                var distance = 2 * Math.Abs(at.Index - caret.Index) + (at.Trails == caret.Trails ? 0 : 1);
                if (distance < nearest) (found, nearest) = ((line, stop), distance);
            }
        return found;
    }

    static Caret Nearest(Line line, float x)
    {
        var best = line.Stops.First(static s => !s.Hangs);
        foreach (var stop in line.Stops)
        {
            var (distance, least) = (Math.Abs(stop.X - x), Math.Abs(best.X - x));
            // Where two runs meet, the side of the point decides.
            if (stop.Hangs) continue;
            if (distance < least || (distance == least && x > stop.X)) best = stop;
        }
        return best.Caret;
    }
}
