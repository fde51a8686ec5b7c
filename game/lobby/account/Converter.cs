namespace Tarnwick.Lobby;

public static class Converter
{
    /// <summary>What the backend reads of a number or a code that was typed on a Persian keyboard.</summary>
    public static string PersianDigitToEnglishDigit(string text) =>
        string.Concat(text.Select(static c => c is >= '۰' and <= '۹' ? (char)(c - '۰' + '0') : c));
}
