namespace Tarnwick.Framework;

/// <summary>Uses the network of its process: UDP, unless the process has another one.</summary>
public sealed class NetworkTransportUdp() : MessageTransport("127.0.0.1", 1337)
{
    protected override IEndpoint CreateEndpoint() => Process.Network().Open();
}
