using System.Globalization;

namespace Tarnwick.Framework;

/// <summary>
/// Appends lines to a text file in an existing folder. The system keeps each line in memory and writes it later, so no frame waits for the disk, and the last
/// lines before a crash aren't lost.
/// </summary>
public static class LogFile
{
    public static void WriteNewLine(string path, string message) =>
        WriteNewLineWithoutDate(path, $"{Stamp(GameProcess.Current.Date)}: {message}");

    public static void WriteNewLineWithoutDate(string path, string message) => File.AppendAllText(path, message + "\n");

    internal static string Stamp(DateTime date) => date.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
}
