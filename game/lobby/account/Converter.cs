namespace Tarnwick.Lobby;

public static class Converter
{
    /// <summary>The text with Latin digits, as the backend reads numbers and codes.</summary>
    public static string PersianDigitToEnglishDigit(string text) =>
        string.Concat(text.Select(static c => c is >= '۰' and <= '۹' ? (char)(c - '۰' + '0') : c));
}
