using System.Globalization;
using System.Text;

namespace Tarnwick.Engine;

/// <summary>Steps through a text by what people see as one letter, and by words.</summary>
static class Letters
{
    public static int Next(string text, int index) =>
        index >= text.Length ? text.Length : index + StringInfo.GetNextTextElementLength(text, index);

    public static int Previous(string text, int index)
    {
        // No letter reaches over the start of a line.
        var at = index > 1 ? text.LastIndexOf('\n', index - 2) + 1 : 0;
        for (var next = Next(text, at); next < index; next = Next(text, at)) at = next;
        return at;
    }

    /// <summary>As many whole letters as have room in a number of characters.</summary>
    public static string Start(string text, int room)
    {
        var end = 0;
        for (var next = Next(text, 0); next > end && next <= room; next = Next(text, end)) end = next;
        return text[..end];
    }

    /// <summary>Where the deletion backwards from an index begins: it takes the last mark off a letter, but an emoji as a whole.</summary>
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

    /// <summary>The word around a place, or the one that ends there, or the single sign at it.</summary>
    public static (int From, int To) WordAt(string text, int index)
    {
        var (from, to) = (index, index);
        while (from > 0 && IsWord(text[from - 1])) from--;
        while (to < text.Length && IsWord(text[to])) to++;
        return (from, from < to ? to : Next(text, index));
    }

    // The joiner inside of a Persian word is a part of it.
    static bool IsWord(char c) => char.IsLetterOrDigit(c) || c is '_' or '\u200C' || char.GetUnicodeCategory(c) is UnicodeCategory.NonSpacingMark;
}
