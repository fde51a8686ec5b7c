namespace Tarnwick.Engine;

/// <summary>
/// A position in an edited text. Where the text's direction changes or a line is wrapped, an index has two places on the screen: beside the next letter, or if
/// Trails is set, beside the previous one.
/// </summary>
readonly record struct Caret(int Index, bool Trails = false);

/// <summary>A text during editing, with its caret and selection.</summary>
sealed class Draft
{
    /// <summary>The horizontal position that the caret keeps while it moves up and down.</summary>
    float? column;

    public string Text { get; private set; } = "";

    public Caret Caret { get; private set; }

    /// <summary>Start of the selection, which ends at the caret.</summary>
    public int Anchor { get; private set; }

    /// <summary>Text that an input method is composing at the caret, and the position in it.</summary>
    public string Composed { get; private set; } = "";
    public int ComposedCaret { get; private set; }

    public DraftState State
    {
        get => new(Text, Caret, Anchor);
        set
        {
            (Text, Caret, Anchor, column) = (value.Text, value.Caret, value.Anchor, null);
            Compose("", 0);
        }
    }

    public string Shown => Text.Insert(Caret.Index, Composed);
    public Caret ShownCaret => Composed.Length > 0 ? new(Caret.Index + ComposedCaret, true) : Caret;

    public int From => Math.Min(Anchor, Caret.Index);
    public int To => Math.Max(Anchor, Caret.Index);
    public string Selected => Text[From..To];

    public void Go(Caret to, bool selecting = false)
    {
        column = null;
        Caret = to;
        if (!selecting) Anchor = to.Index;
    }

    public void Select(int from, int to)
    {
        Anchor = Math.Clamp(from, 0, Text.Length);
        Caret = After(Math.Clamp(to, 0, Text.Length));
    }

    /// <summary>Moves the caret by a key. With "far" it moves by words, or to the ends of the text.</summary>
    public void Move(Key key, bool far, bool selecting, Carets carets)
    {
        var goal = column ?? carets.RectOf(Caret).X;
        var back = key is Key.Left == carets.LeftToRight;
        Caret? to = key switch
        {
            Key.Left or Key.Right when far => back ? new(Letters.PreviousWord(Text, Caret.Index)) : new(Letters.NextWord(Text, Caret.Index), true),
            Key.Left or Key.Right when !selecting && From < To => back ? new(From) : new(To, true),
            Key.Left or Key.Right => carets.Horizontally(Caret, key is Key.Left),
            Key.Up => carets.Vertically(Caret, -1, goal),
            Key.Down => carets.Vertically(Caret, 1, goal),
            Key.Home => far ? new(0) : carets.LineStart(Caret),
            Key.End => far ? new(Text.Length, true) : carets.LineEnd(Caret),
            _ => null,
        };
        if (to is not { } place) return;
        Go(place, selecting);
        if (key is Key.Up or Key.Down) column = goal;
    }

    public void Compose(string text, int caret) => (Composed, ComposedCaret) = (text, caret < 0 ? text.Length : Math.Min(caret, text.Length));

    /// <summary>Replaces the selection.</summary>
    public void Write(string text)
    {
        var end = From + text.Length;
        Text = Text[..From] + text + Text[To..];
        Go(After(end));
    }

    /// <summary>Replaces the whole text. The caret stays before the same letters, so that a text can be corrected during typing.</summary>
    public void Replace(string text)
    {
        var left = Text.Length - Caret.Index;
        Text = text;
        Compose("", 0);
        Go(After(Math.Max(0, text.Length - left)));
    }

    public void DeleteBefore(bool aWord)
    {
        if (From == To && From > 0) Anchor = aWord ? Letters.PreviousWord(Text, From) : Letters.BeforeDeletion(Text, From);
        Write("");
    }

    public void DeleteAfter(bool aWord)
    {
        if (From == To) Anchor = aWord ? Letters.NextWord(Text, From) : Letters.Next(Text, From);
        Write("");
    }

    /// <summary>The position after the letter before this index.</summary>
    Caret After(int index) => new(index, index > 0 && Text[index - 1] != '\n');
}
