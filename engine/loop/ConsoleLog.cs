using System.Globalization;

namespace Tarnwick.Engine;

/// <summary>Prints logs and messages on the program's console.</summary>
public static class ConsoleLog
{
    // The machine's console is shared by all processes of the program.
    static readonly LinePrinter printer = new(Console.WriteLine);

    static ConsoleLog()
    {
        printer.Begin();
        AppDomain.CurrentDomain.ProcessExit += static (_, _) => printer.Finish(TimeSpan.FromSeconds(1));
    }

    /// <summary>Prints an entry of a process's log on one line.</summary>
    public static void Print(LogEntry entry)
    {
        // Entries may contain players' texts, which must not start new lines or control the terminal.
        var text = string.Concat(entry.Text.Select(static c => char.IsControl(c) ? ' ' : c));
        var line = string.Create(CultureInfo.InvariantCulture, $"{entry.Date:HH:mm:ss.fff} {entry.Tag}: {text}");
        // The usual console of Windows 10 shows colour codes as text.
        printer.Log(entry.Kind == LogKind.Error && !Console.IsOutputRedirected && !OperatingSystem.IsWindows() ? $"\e[31m{line}\e[0m" : line);
    }

    /// <summary>Prints a line that isn't part of a log, and is never left out.</summary>
    public static void Tell(string line) => printer.Tell(line);
}
