using System.Globalization;

namespace Tarnwick.Engine;

/// <summary>Prints a process's log, one line an entry. Silencing it leaves the other listeners of the log alone.</summary>
public sealed class ConsoleLog
{
    public ConsoleLog() => GameProcess.Current.Log.Written.Add(Print);

    public bool IsSilent { get; set; }

    void Print(LogEntry entry)
    {
        if (IsSilent) return;
        // A text may hold what a player wrote: it must not start lines of its own or steer the terminal.
        var text = string.Concat(entry.Text.Select(static c => char.IsControl(c) ? ' ' : c));
        var line = string.Create(CultureInfo.InvariantCulture, $"{entry.Date:HH:mm:ss.fff} {entry.Tag}: {text}");
        Console.WriteLine(entry.Kind == LogKind.Error && !Console.IsOutputRedirected ? $"\e[31m{line}\e[0m" : line);
    }
}
