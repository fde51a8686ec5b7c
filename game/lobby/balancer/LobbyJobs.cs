namespace Tarnwick.Lobby.Balancer;

/// <summary>Bans a player from the lobby, or admits him again.</summary>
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

// Usually not needed, because the connection's own data already say whether the player wants to create or join a lobby.

public readonly record struct MasterJobCreateLobby(string UniqId, LobbySetting Setting) : IMasterJobArgs;
public readonly record struct MasterJobJoinLobby(string UniqId, string LobbyId) : IMasterJobArgs;

/// <summary>Leaves the table and the load balancer.</summary>
public readonly record struct MasterJobLeaveLobby(string UniqId, string LobbyId) : IMasterJobArgs;

/// <summary>Asks for the open tables.</summary>
public readonly record struct MasterJobRefreshMatchList(string UniqId) : IMasterJobArgs<MasterJobRefreshMatchListCallback>;

public readonly record struct MasterJobRefreshMatchListCallback(bool Success, VellErrorCode ErrorCode, LobbyInfo[] Lobbies) : IVellAnswer;

public readonly record struct MasterJobStartMatch(string UniqId, string LobbyId, string HostKey) : IMasterJobArgs;
public readonly record struct MasterJobKickPlayerFromLobby(string UniqId, string KickId, string LobbyId, string HostKey) : IMasterJobArgs;

/// <summary>Makes a member a player or a moderator.</summary>
public readonly record struct MasterJobChangePlayerLobbyGroup(string LobbyId, string HostKey, string TargetUniqId, string GroupName) : IMasterJobArgs;

public readonly record struct MasterJobChangeLobbySetting(
    string UniqId, string LobbyId, string HostKey, string SetupId, string DeckJson, bool HaveGroupLimit, string TargetGroupLimit, bool HasPassword,
    string Password) : IMasterJobArgs
{
    // The generated text would contain the password.
    public override string ToString() => $"{LobbyId} {SetupId}";
}

/// <summary>Sets data of the player that the other members see, such as whether he has a microphone.</summary>
/// <param name="Data">One entry for each player concerned.</param>
public readonly record struct MasterJobSetPlayerLobbyCustomData(string LobbyId, string UniqId, Dictionary<string, CustomDynamicData> Data) : IMasterJobArgs;

public readonly record struct MasterJobUpdateLobbyCustomData(string LobbyId, string UniqId, string HostKey, CustomDynamicData[] CustomData) : IMasterJobArgs;

/// <summary>Raises a member's rank by one: a guest becomes a helper, a helper the owner.</summary>
public readonly record struct MasterJobLobbyPlayerPromote(string LobbyId, string MyUniqID, string OtherUniqId, string PermissionKey) : IMasterJobArgs;
public readonly record struct MasterJobLobbyPlayerDemote(string LobbyId, string MyUniqID, string OtherUniqId, string PermissionKey) : IMasterJobArgs;
