using System.Globalization;
using System.Net;
using System.Security.Cryptography.X509Certificates;
using Tarnwick.Engine;
using Tarnwick.Framework;
using Tarnwick.Lobby.Balancer;

namespace Tarnwick.App;

/// <summary>By which networks the program speaks to others. Match servers inherit the settings of the services that start them.</summary>
static class NetworkSettings
{
    const string Plain = "ws", Secure = "wss";

    /// <summary>Set for all who serve nobody but the player in front of this machine.</summary>
    const string Alone = "TARNWICK_ALONE";

    /// <summary>From now on nobody else reaches what this program and those that it starts open.</summary>
    public static void StayAlone() => Environment.SetEnvironmentVariable(Alone, "1");

    /// <summary>Keeps strangers from a server that serves only this machine.</summary>
    public static void Shelter(GameProcess server)
    {
        if (ServicesProgram.Setting(Alone) == "1") server.Use(new UdpNetwork { Address = IPAddress.Loopback });
    }

    static bool OpensSockets => ServicesProgram.Setting("TARNWICK_WEB_SOCKETS") == "1";

    public static X509Certificate2? Certificate =>
        ServicesProgram.Setting("TARNWICK_CERTIFICATE") is { Length: > 0 } file ? SslConfigLoader.LoadCertJson(file) : null;

    /// <summary>Lets those reach a server too whose network lets no UDP through, if the host wants that.</summary>
    public static void Open(GameProcess server)
    {
        Shelter(server);
        if (OpensSockets) server.Use<INetwork>(new OpenNetwork(Certificate));
    }

    /// <summary>What friends write behind "--balancer" to reach the services on a port of this machine.</summary>
    public static IEnumerable<string> Addresses(int port)
    {
        string[] own = [.. IpExt.GetIps(Addressfam.IPv4)];
        foreach (var address in own) yield return $"{address}:{port}";
        if (!OpensSockets) yield break;
        // A phone believes a certificate only under the names that stand in it.
        using var certificate = Certificate;
        foreach (var name in certificate is null ? own : Names(certificate)) yield return $"{(certificate is null ? Plain : Secure)}://{name}:{port}";
    }

    static IEnumerable<string> Names(X509Certificate2 certificate) =>
        certificate.Extensions.OfType<X509SubjectAlternativeNameExtension>().FirstOrDefault() is { } names
            ? [.. names.EnumerateDnsNames(), .. names.EnumerateIPAddresses().Select(static address => $"{address}")]
            : [certificate.GetNameInfo(X509NameType.DnsName, forIssuer: false)];

    public static int? Port(string text) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var port) && port is > 0 and < IPEndPoint.MaxPort ? port : null;

    /// <summary>Where the services are, and by which network they are called if not by the usual one; null when that is no address.</summary>
    public static (OriginAddress Balancer, INetwork? Network)? Read(string address)
    {
        var (way, rest) = address.Split("://") is [var before, var behind] ? (before, behind) : ("", address);
        if (rest.Split(':') is not [{ Length: > 0 } host, var end] || Port(end) is not { } port) return null;
        return way switch
        {
            "" => (new(host, port), null),
            Plain or Secure => (new(host, port), new WebSocketNetwork(way == Secure, Certificate)),
            _ => null,
        };
    }
}
