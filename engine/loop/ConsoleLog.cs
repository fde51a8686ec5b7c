using System.Globalization;

namespace Tarnwick.Engine;

/// <summary>Prints each entry of a process's log on one line.</summary>
public static class ConsoleLog
{
    public static void Print(LogEntry entry)
    {
        // Entries may contain players' texts, which must not start new lines or control the terminal.
        var text = string.Concat(entry.Text.Select(static c => char.IsControl(c) ? ' ' : c));
        var line = string.Create(CultureInfo.InvariantCulture, $"{entry.Date:HH:mm:ss.fff} {entry.Tag}: {text}");
        Console.WriteLine(entry.Kind == LogKind.Error && !Console.IsOutputRedirected ? $"\e[31m{line}\e[0m" : line);
    }
}
