namespace Tarnwick.Framework;

/// <summary>Keeps a file of what a match server says, without its warnings.</summary>
public static class ErrorLogger
{
    /// <summary>Begins the match's file in the data folder's "Match_Logs". Where none can be written the match goes on without.</summary>
    public static void Setup(string matchId)
    {
        var process = GameProcess.Current;
        string path;
        try
        {
            path = process.The<DataFolder>().PathOf($"Match_Logs/Match_{FileName(matchId)}.log");
            File.AppendAllText(path, "");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The process's log may reach nobody by now, and this is the last that would be heard of the match.
            Console.Error.WriteLine($"No match log: {e.Message}");
            return;
        }
        process.Log.Written.Add(entry =>
        {
            if (entry.Kind == LogKind.Warning) return;
            // Only the first line of an entry stands at the margin, so that no player's text can pass for one.
            var text = entry.Text.ReplaceLineEndings("\n    ");
            try { LogFile.WriteNewLineWithoutDate(path, $"[{LogFile.Stamp(entry.Date)}] {entry.Tag}: {text}"); }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // A full disk costs the line, not the match; and telling the log would come back here.
            }
        });
    }

    /// <summary>The id comes from outside and must not lead into another folder.</summary>
    public static string FileName(string matchId)
    {
        var name = string.Concat(matchId.Where(static c => char.IsAsciiLetterOrDigit(c) || c is '-' or '_'));
        return name.Length > 0 ? name : "Before-Deserialization-Match";
    }
}
