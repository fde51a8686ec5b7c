using System.Globalization;
using System.Text;

namespace Tarnwick.Engine;

/// <summary>Finds the borders of visible letters and of words in a text.</summary>
static class Letters
{
    public static int Next(string text, int index) =>
        index >= text.Length ? text.Length : index + StringInfo.GetNextTextElementLength(text, index);

    public static int Previous(string text, int index)
    {
        // A letter never crosses the start of a line.
        var at = index > 1 ? text.LastIndexOf('\n', index - 2) + 1 : 0;
        for (var next = Next(text, at); next < index; next = Next(text, at)) at = next;
        return at;
    }

    /// <summary>The beginning of a text, as many whole letters as fit into a number of characters.</summary>
    public static string Start(string text, int room)
    {
        var end = 0;
        for (var next = Next(text, 0); next > end && next <= room; next = Next(text, end)) end = next;
        return text[..end];
    }

    /// <summary>Where Backspace starts deleting: it removes a letter's last mark, but a whole emoji.</summary>
    public static int BeforeDeletion(string text, int index)
    {
        var letter = Previous(text, index);
        if (!Rune.TryGetRuneAt(text, letter, out var first) || !Rune.IsLetter(first)) return letter;
        return index - (index > 1 && char.IsLowSurrogate(text[index - 1]) ? 2 : 1);
    }

    public static int NextWord(string text, int index)
    {
        while (index < text.Length && !IsWord(text[index])) index++;
        while (index < text.Length && IsWord(text[index])) index++;
        return index;
    }

    public static int PreviousWord(string text, int index)
    {
        while (index > 0 && !IsWord(text[index - 1])) index--;
        while (index > 0 && IsWord(text[index - 1])) index--;
        return index;
    }

    /// <summary>The word at a position or ending there, or else the single character.</summary>
    public static (int From, int To) WordAt(string text, int index)
    {
        var (from, to) = (index, index);
        while (from > 0 && IsWord(text[from - 1])) from--;
        while (to < text.Length && IsWord(text[to])) to++;
        return (from, from < to ? to : Next(text, index));
    }

    // The zero-width joiner in a Persian word belongs to it.
    static bool IsWord(char c) => char.IsLetterOrDigit(c) || c is '_' or '\u200C' || char.GetUnicodeCategory(c) is UnicodeCategory.NonSpacingMark;
}
