using System.Numerics;
using SkiaSharp;
using Topten.RichTextKit;

namespace Tarnwick.Engine;

/// <summary>A text laid out for a width. It is created only to measure or draw, so that processes without a screen load no fonts.</summary>
sealed class TextLayout
{
    /// <summary>
    /// A direction code without effect. Only if there is one does the layout library keep joined emoji and Persian half-spaces within their words.
    /// </summary>
    const string Opening = "\u202C";

    readonly TextBlock block;
    readonly float size;
    List<(SKTextBlob Glyphs, Colour? Colour)>? ink;
    int inkedLetters;

    public TextLayout(IEnumerable<TextSpan> spans, TextStyle style, TextSide side, bool leftToRight, float width, int maxLines = 0, float maxHeight = 0)
    {
        (Width, size) = (width, style.Size);
        block = new TextBlock
        {
            FontMapper = GameProcess.Current.The<Fonts>(),
            BaseDirection = leftToRight ? TextDirection.LTR : TextDirection.RTL,
            Alignment = TextAlignment.Left,
            MaxWidth = float.IsFinite(width) ? width : null,
            MaxLines = maxLines > 0 ? maxLines : null,
            MaxHeight = maxHeight > 0 ? maxHeight : null,
        };
        foreach (var span in spans)
            block.AddText(block.Length == 0 ? Opening + span.Text : span.Text, new Style
            {
                FontSize = style.Size * span.Scale,
                FontWeight = span.Weight ?? style.Weight,
                LineHeight = style.LineHeight,
                TextColor = span.Colour?.ToSk() ?? SKColor.Empty,
            });
        try { block.Layout(); }
        catch (Exception e)
        {
            GameProcess.Current.Log.Error("Text", $"A text of {block.Length} letters can't be laid out: {e.GetBaseException().Message}");
            block.Clear();
        }
        Size = new(block.MeasuredWidth, block.MeasuredHeight);
        foreach (var line in Lines)
            VisualOrder.Arrange(line, leftToRight, (Size.X - line.Width) * ShareBefore(side));
        IsCut = block.MeasuredLength < block.Length;
    }

    /// <summary>The available width. <see cref="Size"/> is the used one.</summary>
    public float Width { get; }

    public Vector2 Size { get; }

    public IReadOnlyList<TextLine> Lines => block.Lines;

    public ReadOnlySpan<int> CodePoints => block.CodePoints.AsSlice().AsSpan();

    /// <summary>Whether the text was cut off with an ellipsis.</summary>
    public bool IsCut { get; set; }

    /// <summary>The share of free width to the left of the text.</summary>
    public static float ShareBefore(TextSide side) => side switch { TextSide.Start => 1, TextSide.End => 0, _ => .5f };

    /// <summary>Whether another width results in the same lines.</summary>
    public bool FitsWidth(float width) =>
        width >= Size.X - .01f && (width <= Width || (!IsCut && Lines.SkipLast(1).All(l => CodePoints[l.End - 1] == '\n')));

    /// <summary>Whether a word is longer than a line and was broken.</summary>
    public bool BreaksWords => Lines.SkipLast(1).Any(l => IsWord(CodePoints[l.End - 1]) && IsWord(CodePoints[l.End]));

    /// <param name="letters">Number of visible letters.</param>
    public void Paint(Painter painter, Vector2 at, Colour colour, int letters = int.MaxValue)
    {
        if (letters != inkedLetters) ink = null;
        inkedLetters = letters;
        foreach (var (glyphs, own) in ink ??= Ink(letters)) painter.Glyphs(glyphs, at, own ?? colour, size);
    }

    /// <summary>Glyphs of the same colour are drawn together.</summary>
    List<(SKTextBlob, Colour?)> Ink(int letters)
    {
        var ink = new List<(SKTextBlob, Colour?)>();
        var all = Lines.SelectMany(static l => l.Runs).Where(static r => r.RunKind != FontRunKind.TrailingWhitespace);
        foreach (var runs in all.GroupBy(static r => r.Style.TextColor))
        {
            using var builder = new SKTextBlobBuilder();
            foreach (var run in runs)
            {
                using var font = new SKFont(run.Typeface, run.Style.FontSize) { Subpixel = true, Hinting = SKFontHinting.Slight };
                if (letters >= block.Length) builder.AddPositionedRun(run.Glyphs.AsSpan(), font, run.GlyphPositions.AsSpan());
                else
                {
                    var seen = Enumerable.Range(0, run.Glyphs.Length).Where(glyph => run.Clusters[glyph] < Opening.Length + letters).ToArray();
                    builder.AddPositionedRun([.. seen.Select(glyph => run.Glyphs[glyph])], font, [.. seen.Select(glyph => run.GlyphPositions[glyph])]);
                }
            }
            var colour = runs.Key;
            if (builder.Build() is { } glyphs)
                ink.Add((glyphs, colour == SKColor.Empty ? null : new Colour(colour.Red, colour.Green, colour.Blue, colour.Alpha)));
        }
        return ink;
    }

    static bool IsWord(int letter) => System.Text.Rune.IsValid(letter) && System.Text.Rune.IsLetterOrDigit(new(letter));
}
