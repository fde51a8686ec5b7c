using System.Net;
using LiteNetLib;

namespace Tarnwick.Framework;

/// <summary>The machine's own network.</summary>
public sealed class UdpNetwork : INetwork
{
    public UdpNetwork() => NetDebug.Logger = new LibraryLog();

    /// <summary>This machine's address at which servers listen.</summary>
    public IPAddress Address { get; init; } = IPAddress.Any;

    public IEndpoint Open() => new UdpEndpoint(GameProcess.Current, Address);

    /// <summary>Replaces the library's log, which would print each damaged packet to the console.</summary>
    sealed class LibraryLog : INetLogger
    {
        public void WriteNet(NetLogLevel level, string str, params object[] args) =>
            GameProcess.Current.The<Complaints>().Write(LogKind.Warning, "Network", str);
    }
}
