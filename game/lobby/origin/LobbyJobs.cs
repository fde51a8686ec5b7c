namespace Tarnwick.Lobby.Origin;

/// <summary>Shuts a player out of the lobby, or lets him in again.</summary>
/// <param name="HostKey">The lobby's permission key.</param>
public readonly record struct MasterJobAddOrRemoveToLobbyIgnoredList(
    bool Add, string UniqId, string IgnoredId, string IgnoredName, string LobbyId, string HostKey)
    : IMasterJobArgs;

public readonly record struct MasterJobCustomLobbySendMessage(string UniqId, string DisplayName, string LobbyId, string Message)
    : IMasterJobArgs;

public readonly record struct MasterJobSetReadyState(string LobbyId, string UniqId, bool ReadyStat)
    : IMasterJobArgs;

public readonly record struct MasterJobGetLobbyIgnoredList : IMasterJobArgs<MasterJobGetLobbyIgnoredListCallback>;
public readonly record struct MasterJobGetLobbyIgnoredListCallback(Dictionary<string, string> IgnoredList) : IMasterJobCallback;
