using System.Security.Cryptography.X509Certificates;

namespace Tarnwick.Framework;

/// <summary>The way to servers for phones whose own network lets no UDP through.</summary>
/// <param name="isSecure">Calls by "wss".</param>
/// <param name="certificate">A server's that the phone trusts, whatever its system knows of it.</param>
public sealed class WebSocketNetwork(bool isSecure, X509Certificate2? certificate = null) : INetwork
{
    /// <summary>Web socket ports lie this far above those for UDP: a web server may have the same number.</summary>
    public const int Above = 1;

    /// <summary>Interval of pings: at a table a missing player must be noticed soon.</summary>
    static readonly TimeSpan check = TimeSpan.FromSeconds(3);

    public X509Certificate2? Certificate => certificate;

    public IEndpoint Open() => new WebSocketEndpoint(() => isSecure, certificate, Above, carriesVoices: true) { Checks = (check, check) };
}

/// <summary>The network of servers that are reached by UDP and by web sockets alike.</summary>
/// <param name="certificate">With one the web sockets are encrypted.</param>
public sealed class OpenNetwork(X509Certificate2? certificate = null) : INetwork
{
    readonly WebSocketNetwork sockets = new(certificate is not null, certificate);

    public IEndpoint Open() => new TwinEndpoint(GameProcess.Current.The<UdpNetwork>().Open(), sockets.Open());
}
