namespace Tarnwick.Framework;

/// <summary>The log's last lines before a crash. They are saved on the disk and reported at the next start.</summary>
public sealed class CrashLog
{
    const int MostLines = 10;
    const string File = "last-words.txt";

    readonly Queue<string> newest = [];
    readonly string path;

    CrashLog(GameProcess process)
    {
        path = process.The<DataFolder>().PathOf(File);
        process.Log.Written.Add(entry =>
        {
            lock (newest)
            {
                newest.Enqueue($"{LogFile.Stamp(entry.Date)} {entry.Tag}: {entry.Text}");
                if (newest.Count > MostLines) newest.Dequeue();
            }
        });
        AppDomain.CurrentDomain.UnhandledException += (_, end) => Keep(end.ExceptionObject);
    }

    /// <summary>Records the log of the program's only process with a screen.</summary>
    public static CrashLog Listen(GameProcess process)
    {
        var log = new CrashLog(process);
        process.Use(log);
        return log;
    }

    public void Keep(object why)
    {
        // If this fails too, there is nobody left to report it to.
        try
        {
            lock (newest) System.IO.File.WriteAllText(path, $"{why}\n{string.Join('\n', newest)}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
    }

    /// <summary>Passes on the lines of the last crash, once.</summary>
    /// <param name="tell">Returns whether they were received.</param>
    public async Task Tell(Func<string, Task<bool>> tell)
    {
        if (!System.IO.File.Exists(path)) return;
        if (await tell(System.IO.File.ReadAllText(path))) System.IO.File.Delete(path);
    }
}
