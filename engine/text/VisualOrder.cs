using Topten.RichTextKit;
using Topten.RichTextKit.Utils;

namespace Tarnwick.Engine;

/// <summary>
/// Sorts the runs of a line from left to right. The layout library only knows two levels of direction, and misplaces numbers in right-to-left words of a
/// left-to-right text, and the ellipsis of a cut Latin name.
/// </summary>
static class VisualOrder
{
    public static void Arrange(TextLine line, bool leftToRight, float left)
    {
        var runs = line.Runs.Where(static r => r.RunKind != FontRunKind.TrailingWhitespace).ToArray();
        var levels = new int[runs.Length];
        for (var i = 0; i < runs.Length; i++)
            levels[i] = Level(runs[i], leftToRight, i > 0 ? levels[i - 1] : leftToRight ? 0 : 1);
        for (var level = 2; level > 0; level--)
            for (var i = 0; i < runs.Length; i++)
            {
                var from = i;
                while (i < runs.Length && levels[i] >= level) i++;
                Array.Reverse(runs, from, i - from);
                Array.Reverse(levels, from, i - from);
            }
        var right = left;
        foreach (var run in runs)
        {
            Move(run, right);
            right += run.Width;
        }
        // The blanks at a line break go beyond the line's end.
        foreach (var blank in line.Runs.Where(static r => r.RunKind == FontRunKind.TrailingWhitespace))
            Move(blank, leftToRight ? right : left - blank.Width);
    }

    static int Level(FontRun run, bool leftToRight, int before) =>
        run.RunKind == FontRunKind.Ellipsis ? before
        : run.Direction == TextDirection.RTL ? 1
        : !leftToRight || (before > 0 && IsNumber(run)) ? 2
        : 0;

    static bool IsNumber(FontRun run) =>
        Utf32Utils.FromUtf32(run.CodePoints) is var text && text.Any(char.IsDigit) && !text.Any(char.IsLetter);

    static void Move(FontRun run, float x)
    {
        run.MoveGlyphs(x - run.XCoord, 0);
        run.XCoord = x;
    }
}
