using System.Net;

namespace Tarnwick.Lobby.Balancer;

/// <summary>The purpose of a connection to the load balancer. The address look-up sends the name, the match hand-off the number.</summary>
public enum EnumConnectMatchType { Reconnect = 0, Custom = 155, Random = 225 }

/// <summary>The load balancer's address, if it is known without asking the backend.</summary>
/// <param name="IsOwn">Whether the phone's own program runs it.</param>
public sealed record OriginAddress(string Ip, int Port, bool IsOwn = false)
{
    /// <summary>Whether it is on this machine. Also true for a host who joins his own services by their address.</summary>
    public bool IsAtHome { get; } = IsOwn || Ip == "localhost"
        || IPAddress.TryParse(Ip, out var ip) && (IPAddress.IsLoopback(ip) || IpExt.GetIps(Addressfam.IPv4).Contains(Ip));
}

/// <summary>Connects to the load balancer. If <see cref="Ip"/> is empty, the address is looked up.</summary>
/// <param name="Data">What the player wants there, such as the entries "Type" and "MapId".</param>
public readonly record struct MasterJobConnectToMatchMaker(
    EnumConnectMatchType ConnectMatchType, string Ip, int Port, string UniqId, string DisplayName, string DeviceId, string PublicIp,
    int Score, int TotalMatch, CustomDynamicData[] Data) : IMasterJobArgs<MasterJobConnectToMatchMakerCallback>
{
    public MasterJobConnectToMatchMaker(
        EnumConnectMatchType type, string uniqId, string displayName, string deviceId, string publicIp, int score, int totalMatch,
        CustomDynamicData[] data) : this(type, "", -1, uniqId, displayName, deviceId, publicIp, score, totalMatch, data) { }
}

/// <param name="ErrorCode">Result of looking up the address.</param>
public readonly record struct MasterJobConnectToMatchMakerCallback(bool Connected, VellErrorCode ErrorCode, string Ip, int Port)
    : IMasterJobCallback;

public readonly record struct MasterJobDisconnectFromMatchMaker : IMasterJobArgs;

/// <summary>
/// The connection to the load balancer was lost or couldn't be opened; the peer is then -1. Otherwise a phone that was connected to this one has left.
/// </summary>
public sealed record NetworkConnectionDisconnected(int DisconnectedPeer) : IMasterWorkerArgs;

/// <summary>The player has connected to the load balancer from another window, which has taken over his seat.</summary>
public sealed record SeatTakenOverEvent : IMasterWorkerArgs;
