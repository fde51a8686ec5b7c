using Tarnwick.Engine;

namespace Tarnwick.Framework;

/// <summary>Shows the process's log on the console. Silencing it leaves the other listeners of the log alone.</summary>
public sealed class ConsoleLog
{
    public bool IsSilent { get; set; }

    public ConsoleLog() => GameProcess.Current.Log.Written.Add(entry =>
    {
        if (!IsSilent) Console.WriteLine($"{entry.Tag}: {entry.Text}");
    });
}
