using System.Globalization;
using System.Text;

namespace Tarnwick.Engine;

/// <summary>Prepares any text for display.</summary>
public static class PlainText
{
    /// <summary>An invisible character that sets the direction of the characters beside it.</summary>
    internal const char LeftToRightMark = '\u200E';

    /// <summary>An invisible character that breaks up what would be read as a tag.</summary>
    internal const char Joiner = '\u2060';

    /// <summary>Most combining marks on one letter in Persian and Latin texts. More of them would cover the lines above.</summary>
    const int MostMarks = 2;

    /// <summary>Removes control characters, codes that change the text's direction, which the layout can't handle, and superfluous marks.</summary>
    public static string Clean(string text)
    {
        if (!text.Any(static c => IsHarmful(c) || IsLineEnd(c) || char.IsSurrogate(c) || c == '\t' || IsMark(c))) return text;
        var (clean, marks) = (new StringBuilder(text.Length), 0);
        // Half of a surrogate pair becomes the replacement character.
        foreach (var letter in text.Replace("\r\n", "\n").EnumerateRunes())
        {
            var c = letter.IsBmp ? (char)letter.Value : ' ';
            if (IsHarmful(c) && !IsLineEnd(c)) continue;
            // Invisible characters, such as the half-space, don't keep marks apart.
            if (!IsMark(c)) marks = char.GetUnicodeCategory(c) is UnicodeCategory.Format ? marks : 0;
            else if (++marks > MostMarks) continue;
            if (!letter.IsBmp) clean.Append(letter);
            else clean.Append(IsLineEnd(c) ? '\n' : c == '\t' ? ' ' : c);
        }
        return clean.ToString();
    }

    /// <summary>Replaces Latin and Arabic digits with Persian ones, except in Latin words such as Ali99.</summary>
    public static string WithPersianDigits(string text)
    {
        if (!text.Any(static c => c is >= '0' and <= '9' or >= '٠' and <= '٩')) return text;
        var shown = new StringBuilder(text.Length + 1);
        var isLatin = false;
        for (var i = 0; i < text.Length; i++)
        {
            isLatin = char.IsAsciiLetter(text[i]) || isLatin && (char.IsAsciiDigit(text[i]) || text[i] == '_');
            // Without a mark, a number's sign would move to its other end.
            if (text[i] is '+' or '-' or '−' && i + 1 < text.Length && char.IsDigit(text[i + 1]) && (i == 0 || !char.IsLetterOrDigit(text[i - 1])))
                shown.Append(LeftToRightMark);
            shown.Append(isLatin ? text[i] : PersianDigit(text[i]));
        }
        return shown.ToString();
    }

    internal static char PersianDigit(char c) => c switch
    {
        >= '0' and <= '9' => (char)('۰' + c - '0'),
        >= '٠' and <= '٩' => (char)('۰' + c - '٠'),
        _ => c,
    };

    /// <summary>Whether the first letter belongs to a left-to-right script.</summary>
    public static bool StartsLeftToRight(string text)
    {
        foreach (var letter in text.EnumerateRunes())
            if (Rune.IsLetter(letter)) return !IsRightToLeft(letter.Value);
        return false;
    }

    static bool IsRightToLeft(int letter) =>
        letter is >= 0x590 and <= 0x8FF or >= 0xFB1D and <= 0xFDFF or >= 0xFE70 and <= 0xFEFC or >= 0x10800 and <= 0x10FFF or >= 0x1E800 and <= 0x1EFFF;

    static bool IsMark(char c) => char.GetUnicodeCategory(c) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark;

    static bool IsLineEnd(char c) => c is '\r' or '\v' or '\f' or '\u0085' or '\u2028' or '\u2029';

    static bool IsHarmful(char c) => c != '\n' && c != '\t' && char.IsControl(c)
        || c is >= '\u202A' and <= '\u202E' or >= Joiner and <= '\u206F' or '\uFEFF' or >= '\uFFF9' and <= '\uFFFB';
}
