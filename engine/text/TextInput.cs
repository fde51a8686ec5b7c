using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>A text that the player can edit. It gets the focus when touched, and loses it when something else is touched or Escape is pressed.</summary>
public class TextInput : Control<TextInputStyle>, ITyped, IPressed, IClicked, IDragged, IWheeled
{
    const double DoubleClick = .4;

    readonly Draft draft = new();
    readonly Undo undo = new();
    readonly TextSheet sheet;
    BlinkingCaret? caret;
    bool scrolls;
    (double Time, Vector2 At, int Count) lastPress = (double.MinValue, default, 0);

    public TextInput(string text = "") : base(Theme.Now.TextInput)
    {
        draft.Replace(PlainText.Clean(text));
        Across = Across.Stretch;
        Add(sheet = new(this, draft) { Grow = 1 });
        Restyle();
    }

    /// <summary>Called after every change, even by code.</summary>
    public Action<string>? TextChanged { get; set; }

    /// <summary>Called when Enter is pressed; the focus stays. Without it, Enter moves through the form.</summary>
    public Action<string>? Submitted { get; set; }

    /// <summary>Called when the focus was lost.</summary>
    public Action<string>? Deselected { get; set; }

    /// <summary>Called when Escape has left it, and nothing is written in it.</summary>
    public Action? Escaped { get; set; }

    public string Text
    {
        get => draft.Text;
        set
        {
            var text = PlainText.Clean(value);
            if (text == draft.Text) return;
            Edit(() =>
            {
                draft.Replace(text);
                undo.Forget();
            });
        }
    }

    /// <summary>Shown while the text is empty.</summary>
    public string Placeholder { get => sheet.Placeholder; set => sheet.Placeholder = value; }

    public TextSide Side { get; set { field = value; sheet.Rewrite(); } }

    /// <summary>Whether the text is wrapped, and Enter starts a new line.</summary>
    public bool IsMultiLine { get; set { field = value; sheet.Rewrite(); } }

    /// <summary>Shows dots instead of letters, and doesn't allow copying.</summary>
    public bool IsSecret { get; set { field = value; sheet.Rewrite(); } }

    /// <summary>The player can select and copy the text, but can't change it.</summary>
    public bool IsReadOnly { get; set; }

    /// <summary>Maximum number of characters for the player; 0 for no limit.</summary>
    public int MaxLength { get; set; }

    /// <summary>Characters that the player can enter; null for all.</summary>
    public Func<char, bool>? Accepts { get; set; }

    /// <summary>The expected kind of text. Numbers are shown with Persian digits, whichever are typed.</summary>
    public Keyboard Keyboard { get; set { field = value; sheet.Rewrite(); } }

    public bool HasFocus => caret is not null;

    public int CaretIndex => draft.Caret.Index;

    public string SelectedText => draft.Selected;

    static GameProcess Process => GameProcess.Current;

    /// <summary>Whether the blinking caret is visible at the moment.</summary>
    internal bool IsCaretLit => caret is { IsLit: true };

    internal bool IsWritable => Interactable && !IsReadOnly;

    public void Focus() => Process.The<Input>().Focus = this;

    public void Select(int from, int to)
    {
        draft.Select(from, to);
        Moved();
    }

    public void SelectAll() => Select(0, Text.Length);

    // Keyboard.

    void ITyped.OnFocus(bool has)
    {
        if (has)
        {
            Add(caret = new(Changed));
            sheet.Rewrite();
            Moved();
            return;
        }
        caret?.Destroy();
        caret = null;
        Process.The<Input>().Typing = null;
        sheet.Rewrite();
        sheet.FollowCaret();
        // Touching "send" must not lose a word that is still being composed.
        EnterComposed();
        Changed();
        Deselected?.Invoke(Text);
    }

    void ITyped.OnText(string text) => Type(text);

    void ITyped.OnCompose(string text, int at)
    {
        if (!IsWritable || (text, at) == (draft.Composed, draft.ComposedCaret)) return;
        if (text.Length > 0 && draft.Selected.Length > 0) Edit(Change.Other, () => draft.Write(""));
        Edit(() => draft.Compose(PlainText.Clean(text), at));
    }

    void ITyped.OnKey(Key key, Modifiers modifiers)
    {
        // While a word is being composed, keys belong to the input method.
        if (draft.Composed.Length > 0) return;
        // Ctrl+Alt is AltGr, which types characters on some keyboards.
        var control = (modifiers & (Modifiers.Control | Modifiers.Alt)) == Modifiers.Control;
        var shift = modifiers.HasFlag(Modifiers.Shift);
        switch (key)
        {
            case Key.Escape:
                Process.The<Input>().Focus = null;
                if (Text.Length == 0) Escaped?.Invoke();
                break;
            case Key.Enter when IsMultiLine && !control: Type("\n"); break;
            case Key.Enter when Submitted is { } submitted: submitted(Text); break;
            case Key.Enter: Form.Enter(this); break;
            case Key.Tab: Form.FocusNext(this, back: shift); break;
            case Key.Backspace when IsWritable: Edit(Change.Deleting, () => draft.DeleteBefore(aWord: control)); break;
            case Key.Delete when IsWritable: Edit(Change.Deleting, () => draft.DeleteAfter(aWord: control)); break;
            case Key.A when control: SelectAll(); break;
            case Key.C when control: Copy(); break;
            case Key.X when control && Copy() && IsWritable: Edit(Change.Other, () => draft.Write("")); break;
            case Key.V when control:
            case Key.Insert when shift: Type(Process.The<Clipboard>().Text, Change.Other); break;
            case Key.Z when control && !shift: Restore(undo.Back(draft.State)); break;
            case Key.Z or Key.Y when control: Restore(undo.Forward(draft.State)); break;
            case Key.PageUp or Key.PageDown: Process.The<Input>().ScrollBy(key); break;
            default:
                draft.Move(key, control, shift, sheet.Carets);
                Moved();
                break;
        }
    }

    // Finger or mouse.

    void IPressed.OnPress(Pointer pointer)
    {
        // A finger may want to scroll, so it gives the focus only after a tap.
        if (!Interactable || (!HasFocus && pointer.Id != 0)) return;
        // Calculated before the focus changes, because that can move the text.
        var (place, selects) = (At(pointer), HasFocus && pointer.Modifiers.HasFlag(Modifiers.Shift));
        Focus();
        var again = !selects && Process.Time - lastPress.Time < DoubleClick && Vector2.Distance(lastPress.At, pointer.Position) < Style.Text.Size;
        lastPress = (Process.Time, pointer.Position, again ? lastPress.Count + 1 : 1);
        if (lastPress.Count == 1) Go(place, selects);
        else if (lastPress.Count == 2) SelectWord();
        else SelectAll();
    }

    void IPressed.OnRelease(Pointer pointer) { }

    void IClicked.OnClick(Pointer pointer)
    {
        if (!Interactable || HasFocus) return;
        var place = sheet.At(pointer);
        Focus();
        Go(place);
    }

    /// <summary>A finger scrolls a text that is too long. Any other drag selects.</summary>
    bool IDragged.OnDragStart(Pointer pointer)
    {
        scrolls = pointer.Id != 0 && sheet.CanScroll(pointer.Position - pointer.Start);
        return scrolls || HasFocus;
    }

    void IDragged.OnDrag(Pointer pointer)
    {
        if (scrolls) sheet.Scroll(pointer.Delta / (Canvas?.Pixels ?? 1));
        else Go(At(pointer), selecting: true);
    }

    void IDragged.OnDragEnd(Pointer pointer) { }

    bool IWheeled.OnWheel(Pointer pointer, Vector2 steps)
    {
        var by = steps with { X = -steps.X } * Style.Text.Size * 3;
        if (!sheet.CanScroll(by)) return false;
        sheet.Scroll(by);
        return true;
    }

    /// <summary>The position in the text at a pointer. A word that is still being composed is entered first, and the input method forgets it.</summary>
    Caret At(Pointer pointer)
    {
        if (EnterComposed()) Process.The<Input>().Typing = null;
        return sheet.At(pointer);
    }

    void Go(Caret place, bool selecting = false)
    {
        draft.Go(place, selecting);
        Moved();
    }

    void SelectWord()
    {
        var (from, to) = IsSecret ? (0, Text.Length) : Letters.WordAt(Text, CaretIndex);
        Select(from, to);
    }

    // Text.

    /// <summary>Inserts typed or pasted text, as far as it is accepted.</summary>
    void Type(string text, Change change = Change.Typing)
    {
        draft.Compose("", 0);
        text = PlainText.Clean(text);
        if (!IsMultiLine) text = text.TrimEnd('\n').Replace('\n', ' ');
        if (Accepts is { } accepts) text = string.Concat(text.Where(c => c == '\n' || accepts(c)));
        if (MaxLength > 0) text = Letters.Start(text, MaxLength - Text.Length + draft.Selected.Length);
        Edit(change, () =>
        {
            if (IsWritable && text.Length > 0) draft.Write(text);
        });
    }

    bool EnterComposed()
    {
        if (draft.Composed.Length == 0) return false;
        Type(draft.Composed);
        return true;
    }

    bool Copy()
    {
        if (IsSecret || draft.Selected.Length == 0) return false;
        Process.The<Clipboard>().Text = draft.Selected;
        return true;
    }

    void Restore(DraftState? state)
    {
        if (state is { } known && IsWritable) Edit(() => draft.State = known);
    }

    /// <summary>A change by the player, which he can undo.</summary>
    void Edit(Change kind, Action change) => Edit(() =>
    {
        var before = draft.State;
        change();
        undo.Note(kind, before, draft.State);
    });

    void Edit(Action change)
    {
        var before = Text;
        change();
        sheet.Rewrite();
        Moved();
        if (Text != before) TextChanged?.Invoke(Text);
    }

    void Moved()
    {
        sheet.FollowCaret();
        caret?.Restart();
        Changed();
    }

    // Look.

    protected override void Restyle() => sheet?.Rewrite();

    protected override void PaintOver(Painter painter, Vector2 size)
    {
        if (HasFocus) Surface.DrawBorder(painter, Style with { Border = Style.Focus }, size);
        base.PaintOver(painter, size);
    }
}
