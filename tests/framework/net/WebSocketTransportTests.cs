namespace Tarnwick.Tests.Framework;

public sealed class WebSocketTransportTests : TransportTests
{
    protected override INetwork Network { get; } = new WebSocketNetwork(isSecure: false);
    protected override int Port { get; } = Ports.Take();

    protected override bool Until(Func<bool> test, double seconds)
    {
        for (var end = Clock.Time + seconds; !test(); Clock.Run(0.01))
        {
            if (Clock.Time > end) return false;
            Thread.Sleep(1);
        }
        return true;
    }
}
