using Tarnwick.Engine;

namespace Tarnwick.Framework;

/// <summary>Keeps a file of what a match server says, without its warnings.</summary>
public static class ErrorLogger
{
    /// <summary>Begins the match's file in the folder "Match_Logs". Where none can be written the match goes on without.</summary>
    public static void Setup(string matchId, string dataFolder)
    {
        var log = GameProcess.Current.Log;
        var folder = Path.Combine(dataFolder, "Match_Logs");
        var path = Path.Combine(folder, $"Match_{FileName(matchId)}.log");
        try
        {
            Directory.CreateDirectory(folder);
            File.AppendAllText(path, "");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The log itself may be silent by now, and this is the last that anybody would hear of this match.
            Console.Error.WriteLine($"No match log at {path}: {e.Message}");
            return;
        }
        log.Written.Add(entry =>
        {
            if (entry.Kind == LogKind.Warning) return;
            try { LogFile.WriteNewLineWithoutDate(path, $"[{LogFile.Stamp(entry.Date)}] {entry.Tag}: {entry.Text}"); }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // A full disk costs the line, not the match; and telling the log would come back here.
            }
        });
    }

    /// <summary>The id comes from outside and must not lead into another folder.</summary>
    static string FileName(string matchId)
    {
        var name = string.Concat(matchId.Where(static c => char.IsAsciiLetterOrDigit(c) || c is '-' or '_'));
        return name.Length > 0 ? name : "Before-Deserialization-Match";
    }
}
