using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Tarnwick.Framework;

public enum Addressfam { IPv4, IPv6 }

/// <summary>The addresses of this machine: the one on its own network, and the one by which the internet knows it.</summary>
public static class IpExt
{
    /// <summary>The last address that a network card lists; "0.0.0.0" without any, null where such addresses are unknown.</summary>
    public static string? GetIp(Addressfam addFam)
    {
        if (addFam == Addressfam.IPv6 && !Socket.OSSupportsIPv6) return null;
        return GetIps(addFam).LastOrDefault("0.0.0.0");
    }

    /// <summary>The addresses by which others can reach this machine.</summary>
    public static IEnumerable<string> GetIps(Addressfam addFam)
    {
        var family = addFam == Addressfam.IPv4 ? AddressFamily.InterNetwork : AddressFamily.InterNetworkV6;
        return NetworkInterface.GetAllNetworkInterfaces()
            .SelectMany(static card => card.GetIPProperties().UnicastAddresses)
            .Where(entry => entry.Address.AddressFamily == family)
            .Select(static entry => entry.Address.ToString())
            .Where(static address => address != "127.0.0.1");
    }

    /// <summary>Writes the addresses of all network cards to the log.</summary>
    public static void GetLocalPublicIp()
    {
        foreach (var address in GetIps(Addressfam.IPv4).Concat(GetIps(Addressfam.IPv6))) GameProcess.Current.Log.Info("Address", address);
    }

    /// <summary>Asks the web API; the answer is empty when there is none.</summary>
    public static Task<string> GetPublicIp() =>
        GameProcess.Current.Has<DataBaseUrls>(out var urls) ? GetPublicIp(urls.GetUrlWithTag("PublicIp")) : Task.FromResult("");

    /// <summary>Asks a page that says who called, such as "Current IP Address: 1.2.3.4" and then more markup.</summary>
    public static async Task<string> GetPublicIp(string link)
    {
        var page = await DataBaseManager.Upload(link, []);
        var said = PostResponseExt.PostFailed(page) ? "" : page[(page.IndexOf(':') + 1)..].Split('<')[0].Trim();
        // Only a real address is accepted, for it is passed on to others. A bare number would be taken for one.
        return said.AsSpan().ContainsAny('.', ':') && IPAddress.TryParse(said, out _) ? said : "";
    }
}
