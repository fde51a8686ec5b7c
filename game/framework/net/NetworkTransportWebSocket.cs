using System.Security.Cryptography.X509Certificates;

namespace Tarnwick.Framework;

/// <summary>Uses web sockets, for connections that stay open for long, even through proxies, and that can be encrypted.</summary>
public sealed class NetworkTransportWebSocket() : MessageTransport("localhost", 7778)
{
    /// <summary>Whether clients connect by "wss".</summary>
    public bool ClientUseWss { get; set; }

    /// <summary>If set, servers use "wss".</summary>
    public X509Certificate2? Certificate { get; init; }

    protected override bool CountsData => true;

    protected override IEndpoint CreateEndpoint() => Process.Network() switch
    {
        UdpNetwork => new WebSocketEndpoint(() => ClientUseWss, Certificate),
        WebSocketNetwork known => new WebSocketEndpoint(() => ClientUseWss, known.Certificate),
        var network => network.Open(),
    };
}
