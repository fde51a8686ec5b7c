namespace Tarnwick.Framework;

/// <summary>Writes a match server's log to a file, without warnings.</summary>
public static class ErrorLogger
{
    /// <summary>Has a file for each match, in the data folder.</summary>
    public const string Folder = "Match_Logs";

    /// <summary>Starts the match's file. If that fails, the match goes on without one.</summary>
    public static void Setup(string matchId)
    {
        var process = GameProcess.Current;
        string path;
        try
        {
            path = process.The<DataFolder>().PathOf($"{Folder}/Match_{FileName(matchId)}.log");
            File.AppendAllText(path, "");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Written to the console, because the process's log may have no listener yet.
            Console.Error.WriteLine($"No match log: {e.Message}");
            return;
        }
        process.Log.Written.Add(entry =>
        {
            if (entry.Kind == LogKind.Warning) return;
            // Later lines of an entry are indented, so that no player's text can look like an entry.
            var text = entry.Text.ReplaceLineEndings("\n    ");
            try { LogFile.WriteNewLineWithoutDate(path, $"[{LogFile.Stamp(entry.Date)}] {entry.Tag}: {text}"); }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // If the disk is full, the line is lost, not the match. Logging the error would lead back here.
            }
        });
    }

    /// <summary>The id comes from outside, so it must not lead into another folder.</summary>
    public static string FileName(string matchId)
    {
        var name = string.Concat(matchId.Where(static c => char.IsAsciiLetterOrDigit(c) || c is '-' or '_'));
        return name.Length > 0 ? name : "Before-Deserialization-Match";
    }
}
