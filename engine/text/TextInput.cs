using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>A text that the player writes. It has the focus from a touch on it until something else is touched or Escape is pressed.</summary>
public class TextInput : Widget, ITyped, IPressed, IClicked, IDragged
{
    const double DoubleClick = .4;
    const float CaretWidth = 5;

    readonly Draft draft = new();
    WrittenText? written;
    BlinkingCaret? blinking;
    (string Text, int Caret) composed = ("", 0);
    (double Time, Vector2 At) lastPress = (double.MinValue, default);
    TextLayout? placeholder;
    Vector2 origin;

    public TextInput(string text = "")
    {
        draft.Replace(PlainText.Clean(text));
        TouchPasses = false;
    }

    /// <summary>The text has become another one, by the player's hand or by the code's.</summary>
    public Signal<string> TextChanged { get; } = new();

    /// <summary>Enter was pressed.</summary>
    public Signal<string> Submitted { get; } = new();

    /// <summary>The focus has gone.</summary>
    public Signal<string> Deselected { get; } = new();

    public string Text
    {
        get => draft.Text;
        set
        {
            var text = PlainText.Clean(value);
            if (text != draft.Text) Edit(() => draft.Replace(text));
        }
    }

    public TextStyle Style { get; set { field = value; Rewritten(); } } = new();

    public TextSide Side { get; set { field = value; Rewritten(); } }

    /// <summary>What stays free around the text.</summary>
    public Edges Padding { get; set { field = value; Rewritten(); } }

    /// <summary>Shown while nothing is written.</summary>
    public string Placeholder { get; set { field = value; Rewritten(); } } = "";

    /// <summary>Wraps the text, and takes Enter as the end of a line.</summary>
    public bool IsMultiLine { get; set { field = value; Rewritten(); } }

    /// <summary>Shows dots in place of the letters, and gives none away.</summary>
    public bool IsSecret { get; set { field = value; Rewritten(); } }

    /// <summary>The text can be selected and copied, but not changed by the player.</summary>
    public bool IsReadOnly { get; set; }

    /// <summary>The most characters that the player can write; 0 for any number.</summary>
    public int MaxLength { get; set; }

    /// <summary>Which characters the player can write; all if it is not set.</summary>
    public Func<char, bool>? Accepts { get; set; }

    /// <summary>The kind of text that is expected. Numbers are shown with Persian digits, whatever digits are typed.</summary>
    public Keyboard Keyboard { get; set { field = value; Rewritten(); } }

    public Colour CaretColour { get; set { field = value; Changed(); } } = Colour.Of(0xF2A541);

    public Colour SelectionColour { get; set { field = value; Changed(); } } = Colour.Of(0x2FB7A8, .4f);

    public bool HasFocus => blinking is not null;

    /// <summary>The index in the text before which the caret stands.</summary>
    public int CaretIndex => draft.Caret.Index;

    public string SelectedText => draft.Selected;

    static GameProcess Process => GameProcess.Current;

    /// <summary>Gives it the focus.</summary>
    public void Focus() => Process.The<Input>().Focus = this;

    public void Select(int from, int to)
    {
        draft.Select(from, to);
        Moved();
    }

    public void SelectAll() => Select(0, Text.Length);

    // What the player does.

    public void OnFocus(bool has)
    {
        if (has)
        {
            Add(blinking = new(Changed));
            Moved();
            return;
        }
        blinking?.Destroy();
        blinking = null;
        Process.The<Input>().Typing = null;
        // A touch on "send" must not lose the last word.
        if (composed.Text.Length > 0) OnText(composed.Text);
        Changed();
        Deselected.Raise(Text);
    }

    public void OnText(string text)
    {
        OnCompose("", 0);
        Write(text);
    }

    public void OnCompose(string text, int caret)
    {
        if (IsReadOnly || (text, caret) == composed) return;
        if (text.Length > 0 && draft.Selected.Length > 0) Edit(() => draft.Write(""));
        composed = (PlainText.Clean(text), caret);
        Rewritten();
    }

    public void OnKey(Key key, Modifiers modifiers)
    {
        // While a word is being composed, the keys are the input method's.
        if (composed.Text.Length > 0) return;
        // Both together write signs on some keyboards.
        var control = (modifiers & (Modifiers.Control | Modifiers.Alt)) == Modifiers.Control;
        switch (key)
        {
            case Key.Escape: Process.The<Input>().Focus = null; break;
            case Key.Enter when IsMultiLine && !control: Write("\n"); break;
            case Key.Enter: Submitted.Raise(Text); break;
            case Key.Backspace when !IsReadOnly: Edit(() => draft.DeleteBefore(aWord: control)); break;
            case Key.Delete when !IsReadOnly: Edit(() => draft.DeleteAfter(aWord: control)); break;
            case Key.A when control: SelectAll(); break;
            case Key.C when control: Copy(); break;
            case Key.X when control && Copy() && !IsReadOnly: Edit(() => draft.Write("")); break;
            case Key.V when control: Write(Process.The<Clipboard>().Text); break;
            default:
                draft.Move(key, control, modifiers.HasFlag(Modifiers.Shift), Seen);
                Moved();
                break;
        }
    }

    public void OnPress(Pointer pointer)
    {
        // A finger may be about to scroll: it takes the focus when it has tapped.
        if (!HasFocus && pointer.Id != 0) return;
        Focus();
        var again = Process.Time - lastPress.Time < DoubleClick && Vector2.Distance(lastPress.At, pointer.Position) < Style.Size;
        lastPress = (Process.Time, pointer.Position);
        if (again) SelectWord();
        else Go(pointer);
    }

    public void OnRelease(Pointer pointer) { }

    public void OnClick(Pointer pointer)
    {
        if (HasFocus) return;
        Focus();
        Go(pointer);
    }

    public bool OnDragStart(Pointer pointer) => HasFocus;

    public void OnDrag(Pointer pointer) => Go(pointer, selecting: true);

    public void OnDragEnd(Pointer pointer) { }

    // What becomes of the text.

    void Write(string text)
    {
        if (IsReadOnly) return;
        text = PlainText.Clean(text);
        if (!IsMultiLine) text = text.TrimEnd('\n').Replace('\n', ' ');
        if (Accepts is { } accepts) text = string.Concat(text.Where(c => c == '\n' || accepts(c)));
        if (MaxLength > 0) text = Letters.Start(text, MaxLength - Text.Length + draft.Selected.Length);
        if (text.Length > 0) Edit(() => draft.Write(text));
    }

    void Edit(Action change)
    {
        var before = Text;
        change();
        Rewritten();
        Moved();
        if (Text != before) TextChanged.Raise(Text);
    }

    bool Copy()
    {
        if (IsSecret || draft.Selected.Length == 0) return false;
        Process.The<Clipboard>().Text = draft.Selected;
        return true;
    }

    void SelectWord()
    {
        var (from, to) = IsSecret ? (0, Text.Length) : Letters.WordAt(Text, CaretIndex);
        Select(from, to);
    }

    void Go(Pointer pointer, bool selecting = false)
    {
        if (Canvas is not { } canvas) return;
        draft.Go(Seen.Carets.At(canvas.FromScreen(pointer.Position) - OnCanvas.Less(Padding).At - origin), selecting);
        Moved();
    }

    void Moved()
    {
        blinking?.Restart();
        Changed();
    }

    // What is seen.

    /// <summary>The text as it stands in the widget now.</summary>
    WrittenText Seen
    {
        get
        {
            if (Rect.Width <= 0) LayoutNow();
            return Lay(Rect.Less(Padding).Width);
        }
    }

    void Rewritten()
    {
        written = null;
        placeholder = null;
        Relayout();
    }

    WrittenText Lay(float width)
    {
        if (written is not null && (!IsMultiLine || written.Width == width)) return written;
        var text = Text.Insert(CaretIndex, composed.Text);
        var shown = IsSecret ? new('•', text.Length) : Keyboard == Keyboard.Number ? string.Concat(text.Select(PlainText.PersianDigit)) : text;
        return written = new(text, shown, IsSecret ? Style with { Weight = 900 } : Style, Side, IsMultiLine ? width : float.PositiveInfinity);
    }

    protected override Vector2 MeasureContent(Vector2 room)
    {
        var size = Lay(room.X - Padding.Total.X).Size + Padding.Total;
        return new(float.IsFinite(room.X) ? room.X : size.X, size.Y);
    }

    protected override void Paint(Painter painter, Vector2 size)
    {
        var area = new Rect(Vector2.Zero, size).Less(Padding);
        var seen = Lay(area.Width);
        var caret = seen.Carets.RectOf(composed.Text.Length > 0 ? new(CaretIndex + composed.Caret, true) : draft.Caret);
        origin = seen.Within(area.Size, Side, IsMultiLine, HasFocus ? origin : null, caret);
        var colour = Style.Colour ?? Colour.White;

        painter.Push(area.At);
        painter.Clip(new(-CaretWidth, -Padding.Top, area.Width + 2 * CaretWidth, size.Y));
        if (HasFocus)
            foreach (var box in seen.Carets.Boxes(draft.From, draft.To)) painter.Box(box.Shift(origin), SelectionColour);
        if (Text.Length + composed.Text.Length > 0) seen.Paint(painter, origin, colour);
        else PaintPlaceholder(painter, area.Size, colour.Fade(.5f));
        foreach (var box in seen.Carets.Boxes(CaretIndex, CaretIndex + composed.Text.Length))
            painter.Box(box.Shift(origin) with { Y = box.Bottom + origin.Y - Style.Size / 4, Height = Style.Size / 14 }, colour);
        if (blinking is { IsLit: true })
            painter.Box(new(caret.X + origin.X - CaretWidth / 2, caret.Y + origin.Y + caret.Height * .1f, CaretWidth, caret.Height * .8f), CaretColour);
        painter.Pop();

        if (HasFocus && !IsReadOnly && Canvas is { } canvas)
            Process.The<Input>().Typing = new(Keyboard, new(canvas.ToScreen(OnCanvas.At), size * canvas.Pixels), (area.X + origin.X + caret.X) * canvas.Pixels);
    }

    void PaintPlaceholder(Painter painter, Vector2 area, Colour colour)
    {
        if (Placeholder.Length == 0) return;
        if (placeholder?.Serves(area.X) != true)
            placeholder = new([new(PlainText.WithPersianDigits(Placeholder))], Style, Side, false, area.X, IsMultiLine ? 0 : 1);
        var free = area - placeholder.Size;
        placeholder.Paint(painter, free * new Vector2(TextLayout.ShareBefore(Side), IsMultiLine ? 0 : .5f), colour);
    }
}
