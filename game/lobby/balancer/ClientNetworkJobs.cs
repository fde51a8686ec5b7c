namespace Tarnwick.Lobby.Balancer;

/// <summary>The purpose of a connection to the load balancer. The address look-up sends the name, the match hand-off the number.</summary>
public enum EnumConnectMatchType { Reconnect = 0, Custom = 155, Random = 225 }

/// <summary>The load balancer's address, where it is known without asking the backend.</summary>
/// <param name="IsOwn">Whether the phone's own program runs it.</param>
public sealed record OriginAddress(string Ip, int Port, bool IsOwn = false);

/// <summary>Connects to the load balancer. An empty <see cref="Ip"/> has its address looked up.</summary>
/// <param name="Data">What is wanted there, such as the entries "Type" and "MapId".</param>
public readonly record struct MasterJobConnectToMatchMaker(
    EnumConnectMatchType ConnectMatchType, string Ip, int Port, string UniqId, string DisplayName, string DeviceId, string PublicIp,
    int Score, int TotalMatch, CustomDynamicData[] Data) : IMasterJobArgs<MasterJobConnectToMatchMakerCallback>
{
    public MasterJobConnectToMatchMaker(
        EnumConnectMatchType type, string uniqId, string displayName, string deviceId, string publicIp, int score, int totalMatch,
        CustomDynamicData[] data) : this(type, "", -1, uniqId, displayName, deviceId, publicIp, score, totalMatch, data) { }
}

/// <param name="ErrorCode">Tells how the look-up of the address ended.</param>
public readonly record struct MasterJobConnectToMatchMakerCallback(bool Connected, VellErrorCode ErrorCode, string Ip, int Port)
    : IMasterJobCallback;

public readonly record struct MasterJobDisconnectFromMatchMaker : IMasterJobArgs;

/// <summary>The phone has lost the load balancer, or did not reach it: then the peer is -1. Else one has gone who was connected to this phone.</summary>
public sealed record NetworkConnectionDisconnected(int DisconnectedPeer) : IMasterWorkerArgs;

/// <summary>The player has come to the load balancer in another window, which has his seat now.</summary>
public sealed record SeatTakenOverEvent : IMasterWorkerArgs;
