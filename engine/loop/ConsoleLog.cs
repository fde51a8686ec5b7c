using System.Collections.Concurrent;
using System.Globalization;

namespace Tarnwick.Engine;

/// <summary>Prints lines on the program's console, on a thread of its own: while somebody selects text there, some consoles hold up whoever prints.</summary>
public static class ConsoleLog
{
    /// <summary>Lines that may wait. Further entries of the log are left out.</summary>
    const int MostWaiting = 2000;

    static readonly TimeSpan longestEnd = TimeSpan.FromSeconds(1);

    // The console is the machine's, and shared by all processes of the program.
    static readonly BlockingCollection<string> lines = [];
    static int waiting, leftOut;

    static ConsoleLog()
    {
        new Thread(PrintAll) { Name = "console", IsBackground = true }.Start();
        AppDomain.CurrentDomain.ProcessExit += static (_, _) => SpinWait.SpinUntil(static () => Volatile.Read(ref waiting) == 0, longestEnd);
    }

    /// <summary>Prints an entry of a process's log on one line.</summary>
    public static void Print(LogEntry entry)
    {
        if (Volatile.Read(ref waiting) >= MostWaiting)
        {
            Interlocked.Increment(ref leftOut);
            return;
        }
        if (Interlocked.Exchange(ref leftOut, 0) is > 0 and var count) Tell($"({count} lines of the log were left out here.)");
        // Entries may contain players' texts, which must not start new lines or control the terminal.
        var text = string.Concat(entry.Text.Select(static c => char.IsControl(c) ? ' ' : c));
        var line = string.Create(CultureInfo.InvariantCulture, $"{entry.Date:HH:mm:ss.fff} {entry.Tag}: {text}");
        Tell(entry.Kind == LogKind.Error && !Console.IsOutputRedirected ? $"\e[31m{line}\e[0m" : line);
    }

    /// <summary>Prints a line that must not be left out.</summary>
    public static void Tell(string line)
    {
        Interlocked.Increment(ref waiting);
        lines.Add(line);
    }

    static void PrintAll()
    {
        foreach (var line in lines.GetConsumingEnumerable())
        {
            // A console that was closed mustn't end the program.
            try { Console.WriteLine(line); }
            catch (IOException) { }
            Interlocked.Decrement(ref waiting);
        }
    }
}
