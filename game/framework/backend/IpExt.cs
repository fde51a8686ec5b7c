using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Tarnwick.Framework;

public enum Addressfam { IPv4, IPv6 }

/// <summary>Finds this machine's addresses in its own network and on the internet.</summary>
public static class IpExt
{
    /// <summary>The last address of a network card; "0.0.0.0" without any, null for an unsupported kind of address.</summary>
    public static string? GetIp(Addressfam addFam)
    {
        if (addFam == Addressfam.IPv6 && !Socket.OSSupportsIPv6) return null;
        return GetIps(addFam).LastOrDefault("0.0.0.0");
    }

    /// <summary>Addresses at which others can reach this machine.</summary>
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

    /// <summary>Asks the web API for the phone's public address; empty if it is unknown.</summary>
    public static Task<string> GetPublicIp() =>
        GameProcess.Current.Has<DataBaseUrls>(out var urls) ? GetPublicIp(urls.GetUrlWithTag("PublicIp")) : Task.FromResult("");

    /// <summary>Asks a web page that shows the caller's address, such as "Current IP Address: 1.2.3.4" followed by markup.</summary>
    public static async Task<string> GetPublicIp(string link)
    {
        var page = await DataBaseManager.Upload(link, []);
        var said = PostResponseExt.PostFailed(page) ? "" : page[(page.IndexOf(':') + 1)..].Split('<')[0].Trim();
        // Must be a complete address, because it is passed on to others. A single number would also be parsed as one.
        return said.AsSpan().ContainsAny('.', ':') && IPAddress.TryParse(said, out _) ? said : "";
    }
}
