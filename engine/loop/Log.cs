namespace Tarnwick.Engine;

public enum LogKind { Info, Warning, Error }

public readonly record struct LogEntry(DateTime Date, LogKind Kind, string Tag, string Text);

/// <summary>A process's log. Listeners such as the console or a match's log file subscribe to <see cref="Written"/>.</summary>
public sealed class Log(GameProcess process)
{
    bool writing;

    public Signal<LogEntry> Written { get; } = new();

    public void Info(string tag, string text) => Write(LogKind.Info, tag, text);
    public void Warning(string tag, string text) => Write(LogKind.Warning, tag, text);
    public void Error(string tag, string text) => Write(LogKind.Error, tag, text);
    public void Error(string tag, Exception e) => Write(LogKind.Error, tag, e.ToString());

    public void Write(LogKind kind, string tag, string text)
    {
        // If a listener fails to write, don't log that to it again.
        if (writing) return;
        writing = true;
        try { Written.Raise(new(process.Date, kind, tag, text)); }
        catch (Exception e) { Console.Error.WriteLine($"{tag}: {text}\n(the log failed: {e.Message})"); }
        finally { writing = false; }
    }
}
