using System.Runtime.InteropServices;
using Tarnwick.Engine;

namespace Tarnwick.App;

/// <summary>Ends a process in order on Ctrl+C, when its console is closed or when the system asks for it, so that everybody connected is told at once.</summary>
sealed class EndSignals : IDisposable
{
    static readonly TimeSpan longestEnd = TimeSpan.FromSeconds(4);

    readonly ManualResetEventSlim hasEnded = new();
    readonly PosixSignalRegistration[] signals;
    bool wasAsked;

    public EndSignals(GameProcess process)
    {
        signals = [.. new[] { PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP }.Select(signal => PosixSignalRegistration.Create(signal, context =>
        {
            // The second signal ends even a program that hangs.
            context.Cancel = !wasAsked;
            wasAsked = true;
            process.Post(_ => process.Quit(), null);
            // When its console is closed, Windows ends the program as soon as this returns.
            hasEnded.Wait(longestEnd);
        }))];
    }

    public void Dispose()
    {
        hasEnded.Set();
        foreach (var signal in signals) signal.Dispose();
    }
}
