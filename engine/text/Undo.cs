namespace Tarnwick.Engine;

/// <summary>A text with its caret and the start of its selection.</summary>
readonly record struct DraftState(string Text, Caret Caret, int Anchor);

enum Change { Typing, Deleting, Other }

/// <summary>The player's changes of a text, which can be undone and redone. The letters of a word are one change, and so are deletions in a row.</summary>
sealed class Undo
{
    const int MostChanges = 200;

    readonly List<DraftState> earlier = [], later = [];
    (Change Kind, DraftState Result)? last;

    public void Note(Change kind, DraftState from, DraftState to)
    {
        if (from.Text == to.Text) return;
        later.Clear();
        // Moving the caret in between begins a new change.
        var goesOn = kind is not Change.Other && last == (kind, from) && !(kind is Change.Typing && StartsWord(from, to));
        last = (kind, to);
        if (goesOn) return;
        if (earlier.Count == MostChanges) earlier.RemoveAt(0);
        earlier.Add(from);
    }

    static bool StartsWord(DraftState from, DraftState to) =>
        from.Caret.Index is > 0 and var at && char.IsWhiteSpace(from.Text[at - 1]) && at < to.Text.Length && !char.IsWhiteSpace(to.Text[at]);

    /// <summary>The text before the last change; null if there is none.</summary>
    public DraftState? Back(DraftState now) => Move(now, earlier, later);

    /// <summary>The text before the last undoing; null if there is none.</summary>
    public DraftState? Forward(DraftState now) => Move(now, later, earlier);

    DraftState? Move(DraftState now, List<DraftState> from, List<DraftState> to)
    {
        if (from.Count == 0) return null;
        var found = from[^1];
        from.RemoveAt(from.Count - 1);
        to.Add(now);
        last = null;
        return found;
    }

    public void Forget()
    {
        earlier.Clear();
        later.Clear();
        last = null;
    }
}
