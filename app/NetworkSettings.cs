using System.Globalization;
using System.Net;
using System.Net.NetworkInformation;
using System.Security.Cryptography.X509Certificates;
using Tarnwick.Engine;
using Tarnwick.Framework;
using Tarnwick.Lobby.Balancer;

namespace Tarnwick.App;

/// <summary>The networks that the program uses. Match servers inherit the settings of the services that start them.</summary>
static class NetworkSettings
{
    const string PlainScheme = "ws", SecureScheme = "wss";

    /// <summary>Set for programs that serve only the player at this machine.</summary>
    const string Alone = "TARNWICK_ALONE";

    /// <summary>From now on, nobody else can connect to this program and those that it starts.</summary>
    public static void StayAlone() => Environment.SetEnvironmentVariable(Alone, "1");

    /// <summary>Limits a server to connections from this machine, if the player is alone.</summary>
    public static void ListenLocallyIfAlone(GameProcess server)
    {
        if (ServicesProgram.Setting(Alone) == "1") server.Use(new UdpNetwork { Address = IPAddress.Loopback });
    }

    static bool OpensSockets => ServicesProgram.Setting("TARNWICK_WEB_SOCKETS") == "1";

    public static X509Certificate2? Certificate =>
        ServicesProgram.Setting("TARNWICK_CERTIFICATE") is { Length: > 0 } file ? SslConfigLoader.LoadCertJson(file) : null;

    /// <summary>Also opens a server for phones whose network blocks UDP, if the host wants that.</summary>
    public static void Open(GameProcess server)
    {
        ListenLocallyIfAlone(server);
        if (OpensSockets) server.Use<INetwork>(new OpenNetwork(Certificate));
    }

    /// <summary>Addresses for friends' "--balancer" argument, to reach the services on a port of this machine; the most likely one first.</summary>
    public static IEnumerable<string> Addresses(int port)
    {
        string[] own = [.. IpExt.GetIps(Addressfam.IPv4).OrderByDescending(HasRouter)];
        foreach (var address in own) yield return $"{address}:{port}";
        if (!OpensSockets) yield break;
        // Phones only accept a certificate for the names that it contains.
        using var certificate = Certificate;
        foreach (var name in certificate is null ? own : Names(certificate)) yield return $"{(certificate is null ? PlainScheme : SecureScheme)}://{name}:{port}";
    }

    /// <summary>Whether an address belongs to a network with a router. Those of unplugged and virtual network cards don't.</summary>
    static bool HasRouter(string address) => NetworkInterface.GetAllNetworkInterfaces().Select(static card => card.GetIPProperties())
        .Any(card => card.GatewayAddresses.Count > 0 && card.UnicastAddresses.Any(own => own.Address.ToString() == address));

    static IEnumerable<string> Names(X509Certificate2 certificate) =>
        certificate.Extensions.OfType<X509SubjectAlternativeNameExtension>().FirstOrDefault() is { } names
            ? [.. names.EnumerateDnsNames(), .. names.EnumerateIPAddresses().Select(static address => $"{address}")]
            : [certificate.GetNameInfo(X509NameType.DnsName, forIssuer: false)];

    public static int? Port(string text) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var port) && port is > 0 and < IPEndPoint.MaxPort ? port : null;

    /// <summary>Address of the services, and the network to reach them; null for the default network. The result is null if the text is no address.</summary>
    public static (OriginAddress Balancer, INetwork? Network)? Read(string address)
    {
        var (way, rest) = address.Split("://") is [var before, var behind] ? (before, behind) : ("", address);
        if (rest.Split(':') is not [{ Length: > 0 } host, var end] || Port(end) is not { } port) return null;
        return way switch
        {
            "" => (new(host, port), null),
            PlainScheme or SecureScheme => (new(host, port), new WebSocketNetwork(way == SecureScheme, Certificate)),
            _ => null,
        };
    }
}
