using System.Security.Cryptography.X509Certificates;

namespace Tarnwick.Framework;

/// <summary>The transport over web sockets, for lines that stay open for long, also through proxies, and may be encrypted.</summary>
public sealed class NetworkTransportWebSocket() : MessageTransport("localhost", 7778)
{
    /// <summary>Whether a client calls by "wss".</summary>
    public bool ClientUseWss { get; set; }

    /// <summary>A server with one speaks "wss".</summary>
    public X509Certificate2? Certificate { get; init; }

    protected override IEndpoint OpenEnd() => Process.Network() switch
    {
        UdpNetwork => new WebSocketEndpoint(() => ClientUseWss, Certificate),
        WebSocketNetwork known => new WebSocketEndpoint(() => ClientUseWss, known.Certificate),
        var network => network.Open(),
    };
}
