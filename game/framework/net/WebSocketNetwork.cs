using System.Security.Cryptography.X509Certificates;

namespace Tarnwick.Framework;

/// <summary>Connects to servers by web sockets, for phones whose network blocks UDP.</summary>
/// <param name="isSecure">Whether to use "wss".</param>
/// <param name="certificate">A server certificate that the phone trusts, even if its system doesn't.</param>
public sealed class WebSocketNetwork(bool isSecure, X509Certificate2? certificate = null) : INetwork
{
    /// <summary>Difference between a server's web socket port and its UDP port. The UDP port's number may already be used by a web server.</summary>
    public const int PortOffset = 1;

    /// <summary>Interval of pings: short, because a missing player must be noticed soon.</summary>
    static readonly TimeSpan pingInterval = TimeSpan.FromSeconds(3);

    public X509Certificate2? Certificate => certificate;

    public IEndpoint Open() => new WebSocketEndpoint(() => isSecure, certificate, PortOffset, carriesVoices: true) { Checks = (pingInterval, pingInterval) };
}

/// <summary>The network of servers that accept both UDP and web sockets.</summary>
/// <param name="certificate">If set, the web sockets are encrypted.</param>
public sealed class OpenNetwork(X509Certificate2? certificate = null) : INetwork
{
    readonly WebSocketNetwork sockets = new(certificate is not null, certificate);

    public IEndpoint Open() => new TwinEndpoint(GameProcess.Current.The<UdpNetwork>().Open(), sockets.Open());
}
