using System.Globalization;

namespace Tarnwick.Engine;

/// <summary>A listener of a process's log that prints one line an entry.</summary>
public static class ConsoleLog
{
    public static void Print(LogEntry entry)
    {
        // A text may hold what a player wrote: it must not start lines of its own or steer the terminal.
        var text = string.Concat(entry.Text.Select(static c => char.IsControl(c) ? ' ' : c));
        var line = string.Create(CultureInfo.InvariantCulture, $"{entry.Date:HH:mm:ss.fff} {entry.Tag}: {text}");
        Console.WriteLine(entry.Kind == LogKind.Error && !Console.IsOutputRedirected ? $"\e[31m{line}\e[0m" : line);
    }
}
