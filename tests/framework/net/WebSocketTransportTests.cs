using System.Diagnostics;

namespace Tarnwick.Tests.Framework;

public sealed class WebSocketTransportTests : TransportTests
{
    protected override INetwork Network { get; } = new WebSocketNetwork(isSecure: false);
    protected override int Port { get; } = Ports.Take();

    /// <summary>Messages are carried by the system's threads, in real time. On a busy machine that can take long.</summary>
    protected override bool Until(Func<bool> test, double seconds)
    {
        var (watch, start, longest) = (Stopwatch.StartNew(), Clock.Time, seconds < 1 ? seconds : 60);
        for (; !test(); Clock.Run(start + watch.Elapsed.TotalSeconds - Clock.Time))
        {
            if (watch.Elapsed.TotalSeconds > longest) return false;
            Thread.Sleep(1);
        }
        return true;
    }
}
