using System.Globalization;

namespace Tarnwick.Framework;

/// <summary>
/// Appends lines to a text file in an existing folder. The machine takes each line into its memory at once and brings it to the
/// disk later: no frame waits for that, and the last words before a crash are kept.
/// </summary>
public static class LogFile
{
    public static void WriteNewLine(string path, string message) =>
        WriteNewLineWithoutDate(path, $"{Stamp(GameProcess.Current.Date)}: {message}");

    public static void WriteNewLineWithoutDate(string path, string message) => File.AppendAllText(path, message + "\n");

    internal static string Stamp(DateTime date) => date.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
}
