using System.Net;
using System.Net.Sockets;

namespace Tarnwick.Framework;

/// <summary>
/// Calls a name at its IPv4 addresses first, because hosts are reached by them. Many names also have an IPv6 address, and behind some firewalls a phone would
/// wait there for minutes.
/// </summary>
static class HostCall
{
    /// <summary>For a handler's <see cref="SocketsHttpHandler.ConnectCallback"/>.</summary>
    public static async ValueTask<Stream> Connect(SocketsHttpConnectionContext context, CancellationToken cancel)
    {
        var found = await Dns.GetHostAddressesAsync(context.DnsEndPoint.Host, cancel);
        IPAddress[] addresses = [.. found.OrderBy(static address => address.AddressFamily != AddressFamily.InterNetwork)];
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(addresses, context.DnsEndPoint.Port, cancel);
            return new NetworkStream(socket, ownsSocket: true);
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }
}
