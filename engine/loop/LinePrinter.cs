using System.Collections.Concurrent;

namespace Tarnwick.Engine;

/// <summary>Prints lines on a thread of its own, because some consoles hold up whoever prints while text is selected in them.</summary>
/// <param name="print">Prints one line; may take as long as it likes.</param>
/// <param name="most">Lines that may wait. Further ones of the log are left out.</param>
public sealed class LinePrinter(Action<string> print, int most = 2000)
{
    readonly BlockingCollection<string> lines = [];
    int waiting, leftOut;

    /// <summary>Prints a line of a log, or leaves it out if too many wait.</summary>
    public void Log(string line)
    {
        if (Volatile.Read(ref waiting) >= most)
        {
            Interlocked.Increment(ref leftOut);
            return;
        }
        if (Interlocked.Exchange(ref leftOut, 0) is > 0 and var count) Tell($"({count} lines of the log were left out here.)");
        Tell(line);
    }

    /// <summary>Prints a line that must not be left out.</summary>
    public void Tell(string line)
    {
        Interlocked.Increment(ref waiting);
        lines.Add(line);
    }

    public void Begin() => new Thread(PrintAll) { Name = "console", IsBackground = true }.Start();

    /// <summary>Waits until everything is printed, or for the longest time.</summary>
    public void Finish(TimeSpan longest) => SpinWait.SpinUntil(() => Volatile.Read(ref waiting) == 0, longest);

    void PrintAll()
    {
        foreach (var line in lines.GetConsumingEnumerable())
        {
            // A console that was closed mustn't end the program.
            try { print(line); }
            catch (IOException) { }
            Interlocked.Decrement(ref waiting);
        }
    }
}
