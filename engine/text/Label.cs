using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>A text, written from right to left with Persian digits. It may contain anything: tags aren't interpreted.</summary>
public class Label(string text = "") : Widget
{
    TextSpan[] spans = [new(text)];
    TextLayout? laid;
    Vector2 laidFor;

    public string Text { get => string.Concat(spans.Select(static s => s.Text)); set => Spans = [new(value)]; }

    /// <summary>Parts of the text with looks of their own.</summary>
    public IReadOnlyList<TextSpan> Spans
    {
        get => spans;
        set
        {
            if (spans.SequenceEqual(value)) return;
            spans = [.. value];
            Rewritten();
        }
    }

    public TextStyle Style
    {
        get;
        set
        {
            var same = field.LaysOutLike(value);
            field = value;
            if (same) Changed();
            else Rewritten();
        }
    } = new();

    /// <summary>Overrides the style's colour.</summary>
    public Colour? Colour { get; set { field = value; Changed(); } }

    public TextSide Side { get; set { field = value; Rewritten(); } } = TextSide.Start;

    public TextVertical Vertical { get; set { field = value; Changed(); } }

    /// <summary>For players' texts: Latin names are written from left to right and keep their digits.</summary>
    public bool AsWritten { get; set { field = value; Rewritten(); } }

    /// <summary>Cuts the text off with an ellipsis after this many lines; 0 for no limit.</summary>
    public int MaxLines { get; set { field = value; Rewritten(); } }

    /// <summary>Smallest size to which the text shrinks to fit; 0 to keep its size.</summary>
    public float SmallestSize { get; set { field = value; Rewritten(); } }

    /// <summary>Keeps the height of a line even if the text is empty.</summary>
    public bool KeepsLine { get; set { field = value; Rewritten(); } }

    /// <summary>Shows only this many letters. The layout and joined letters stay as for the whole text.</summary>
    public int SeenLetters
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Changed();
        }
    } = int.MaxValue;

    /// <summary>The number of lines at the present width.</summary>
    public int LineCount => IsEmpty ? 0 : LayoutFor(Rect.Size).Lines.Count;

    bool IsEmpty => Array.TrueForAll(spans, static s => s.Text.Length == 0);

    void Rewritten()
    {
        laid = null;
        Relayout();
    }

    protected override Vector2 MeasureContent(Vector2 room)
    {
        if (IsEmpty) return KeepsLine ? new(0, new TextLayout([new(" ")], Style, Side, false, room.X).Size.Y) : Vector2.Zero;
        var size = LayoutFor(room).Size;
        return new(MathF.Ceiling(size.X), size.Y);
    }

    protected override void Paint(Painter painter, Vector2 size)
    {
        if (IsEmpty) return;
        var text = LayoutFor(size);
        var above = Vertical switch { TextVertical.Top => 0, TextVertical.Bottom => 1, _ => .5f };
        var at = (size - text.Size) * new Vector2(TextLayout.ShareBefore(Side), above);
        if (!painter.IsOutside(new Rect(at, text.Size).Less(new Edges(-Style.Size / 2))))
            text.Paint(painter, at, Colour ?? Style.Colour ?? Engine.Colour.White, SeenLetters);
    }

    TextLayout LayoutFor(Vector2 room)
    {
        var known = laid is not null && (SmallestSize > 0 ? room == laidFor || Vector2.Distance(room, laid.Size) < 1 : laid.FitsWidth(room.X));
        if (known) return laid!;
        laidFor = room;
        return laid = SmallestSize > 0 ? LayToFit(room) : Lay(Style, room.X);
    }

    /// <summary>The largest size at which the text fits and no word is broken.</summary>
    TextLayout LayToFit(Vector2 room)
    {
        var best = Lay(Style, room.X);
        if (Fits(best)) return best;
        var (fitting, tooLarge) = (SmallestSize, Style.Size);
        best = Lay(Style with { Size = SmallestSize }, room.X, room.Y);
        while (tooLarge - fitting > 1)
        {
            var size = MathF.Round((fitting + tooLarge) / 2);
            var tried = Lay(Style with { Size = size }, room.X);
            if (Fits(tried)) (fitting, best) = (size, tried);
            else tooLarge = size;
        }
        return best;

        bool Fits(TextLayout text) => text.Size.Y <= room.Y && !text.IsCut && !text.BreaksWords;
    }

    TextLayout Lay(TextStyle style, float width, float maxHeight = 0)
    {
        var isLatin = AsWritten && PlainText.StartsLeftToRight(Text);
        TextSpan[] shown = [.. spans.Select(s => s with { Text = isLatin ? PlainText.Clean(s.Text) : PlainText.WithPersianDigits(PlainText.Clean(s.Text)) })];
        var all = Of(shown);
        if (!all.IsCut || !AsWritten || MaxLines != 1 || shown is not [var name]) return all;
        // Cuts a long name after a whole word, if at least its first one fits.
        for (var end = name.Text.LastIndexOf(' '); end > 0; end = name.Text.LastIndexOf(' ', end - 1))
        {
            var words = Of([name with { Text = name.Text[..end] }]);
            if (words.IsCut) continue;
            words.IsCut = true;
            return words;
        }
        return all;

        TextLayout Of(TextSpan[] text) => new(text, style, Side, isLatin, width, MaxLines, maxHeight);
    }
}
