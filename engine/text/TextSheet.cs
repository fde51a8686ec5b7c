using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>The visible area of a text input. A text that is too long scrolls with the caret.</summary>
sealed class TextSheet : Widget
{
    const float CaretWidth = 5;

    readonly TextInput input;
    readonly Draft draft;
    readonly Label placeholder = new() { Anchor = Anchor.Fill };
    Carets? carets;
    Vector2 origin;
    bool isScrolled;

    public TextSheet(TextInput input, Draft draft)
    {
        (this.input, this.draft) = (input, draft);
        Add(placeholder);
    }

    public string Placeholder { get => placeholder.Text; set => placeholder.Text = value; }

    public Carets Carets
    {
        get
        {
            if (Rect.Width <= 0) LayoutNow();
            return Lay(Rect.Width);
        }
    }

    TextStyle Style => input.Style.Text;
    Colour Ink => Style.Colour ?? Colour.White;

    /// <summary>The position in the text at a pointer.</summary>
    public Caret At(Pointer pointer)
    {
        if (Canvas is not { } canvas) return default;
        Settle(Rect.Size);
        return Carets.At(canvas.FromScreen(pointer.Position) - OnCanvas.At - origin);
    }

    /// <summary>The text or its look has changed.</summary>
    public void Rewrite()
    {
        carets = null;
        // In centred text the caret would look like a part of the placeholder.
        placeholder.Active = draft.Shown.Length == 0 && !(input.HasFocus && input.Side == TextSide.Centre);
        placeholder.Style = Style with { Colour = Ink.Fade(.5f) };
        placeholder.Side = input.Side;
        placeholder.MaxLines = input.IsMultiLine ? 0 : 1;
        placeholder.Vertical = input.IsMultiLine ? TextVertical.Top : TextVertical.Middle;
        Relayout();
    }

    Carets Lay(float width)
    {
        if (!input.IsMultiLine) width = float.PositiveInfinity;
        if (carets?.Layout.Width == width) return carets;
        var text = draft.Shown;
        var leftToRight = PlainText.StartsLeftToRight(text);
        var shown = input.IsSecret ? new('•', text.Length) : input.Keyboard is Keyboard.Number ? string.Concat(text.Select(PlainText.PersianDigit)) : text;
        // The additional line end gives the caret a position in an empty text, and after a last line end.
        var layout = new TextLayout([new(shown + "\n")], input.IsSecret ? Style with { Weight = 900 } : Style, input.Side, leftToRight, width);
        return carets = new(layout, text, leftToRight);
    }

    protected override Vector2 MeasureContent(Vector2 room)
    {
        var size = Lay(room.X).Layout.Size;
        return new(float.IsFinite(room.X) ? room.X : size.X, size.Y);
    }

    protected override void Paint(Painter painter, Vector2 size)
    {
        var places = Lay(size.X);
        var caret = places.RectOf(draft.ShownCaret);
        Settle(size);

        painter.Push(Vector2.Zero);
        painter.Clip(new Rect(Vector2.Zero, size).Less(new Edges(-CaretWidth, input.IsMultiLine ? 0 : -Style.Size)));
        if (input.HasFocus)
            foreach (var box in places.Boxes(draft.From, draft.To)) painter.Box(box.Shift(origin), input.Style.Selection);
        places.Layout.Paint(painter, origin, Ink);
        foreach (var box in places.Boxes(draft.Caret.Index, draft.Caret.Index + draft.Composed.Length))
            painter.Box(new(box.X + origin.X, box.Bottom + origin.Y - Style.Size * .25f, box.Width, Style.Size * .07f), Ink);
        if (input.IsCaretLit)
            painter.Box(new(caret.X + origin.X - CaretWidth / 2, caret.Y + origin.Y + caret.Height * .1f, CaretWidth, caret.Height * .8f), input.Style.Caret);
        painter.Pop();

        if (input is { HasFocus: true, IsWritable: true } && Canvas is { } canvas)
            GameProcess.Current.The<Input>().Typing = new(input.IsSecret ? Keyboard.Password : input.Keyboard,
                new(canvas.ToScreen(input.OnCanvas.At), input.Rect.Size * canvas.Pixels), (Rect.X + origin.X + caret.X) * canvas.Pixels);
    }

    /// <summary>Scrolls back to the caret.</summary>
    public void FollowCaret() => isScrolled = false;

    /// <summary>Whether the text can be scrolled further in this direction.</summary>
    public bool CanScroll(Vector2 way)
    {
        // Only the main direction counts.
        way = Math.Abs(way.X) > Math.Abs(way.Y) ? way with { Y = 0 } : way with { X = 0 };
        return Vector2.Distance(Scrolled(way), origin) >= .5f;
    }

    /// <summary>Scrolls the text. The caret keeps its position in it, and is shown again at the next key.</summary>
    public void Scroll(Vector2 by)
    {
        (origin, isScrolled) = (Scrolled(by), true);
        Changed();
    }

    Vector2 Scrolled(Vector2 by)
    {
        var free = Rect.Size - Lay(Rect.Width).Layout.Size;
        return new(
            free.X < 0 ? Math.Clamp(origin.X + by.X, free.X, 0) : origin.X,
            free.Y < 0 && input.IsMultiLine ? Math.Clamp(origin.Y + by.Y, free.Y, 0) : origin.Y);
    }

    /// <summary>Calculates the start of the text. A text that is too long moves only as far as the caret needs, or shows its beginning.</summary>
    void Settle(Vector2 size)
    {
        var places = Lay(size.X);
        var (free, caret) = (size - places.Layout.Size, places.RectOf(draft.ShownCaret));
        if (isScrolled)
        {
            origin = Scrolled(Vector2.Zero);
            return;
        }
        var x = free.X >= 0 ? free.X * TextLayout.ShareBefore(input.Side)
            : input.HasFocus ? Follow(Math.Clamp(origin.X, free.X, 0), caret.X, caret.X, size.X)
            : places.LeftToRight ? 0 : free.X;
        var y = !input.IsMultiLine ? free.Y / 2
            : free.Y >= 0 || !input.HasFocus ? 0
            : Follow(Math.Clamp(origin.Y, free.Y, 0), caret.Y, caret.Bottom, size.Y);
        origin = new(x, y);
    }

    static float Follow(float origin, float from, float to, float room) => from + origin < 0 ? -from : to + origin > room ? room - to : origin;
}
