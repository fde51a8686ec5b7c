namespace Tarnwick.Lobby.Balancer;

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

// Joining and creating usually begin with the connection, whose data say so.

public readonly record struct MasterJobCreateLobby(string UniqId, LobbySetting Setting) : IMasterJobArgs;
public readonly record struct MasterJobJoinLobby(string UniqId, string LobbyId) : IMasterJobArgs;

/// <summary>Gets up from the table, and leaves the load balancer.</summary>
public readonly record struct MasterJobLeaveLobby(string UniqId, string LobbyId) : IMasterJobArgs;

/// <summary>Asks for the tables that are laid now.</summary>
public readonly record struct MasterJobRefreshMatchList(string UniqId) : IMasterJobArgs<MasterJobRefreshMatchListCallback>;

public readonly record struct MasterJobRefreshMatchListCallback(bool Success, VellErrorCode ErrorCode, LobbyInfo[] Lobbies) : IVellAnswer;

public readonly record struct MasterJobStartMatch(string UniqId, string LobbyId, string HostKey) : IMasterJobArgs;
public readonly record struct MasterJobKickPlayerFromLobby(string UniqId, string KickId, string LobbyId, string HostKey) : IMasterJobArgs;

/// <summary>Lets a member play, or watch over the match.</summary>
public readonly record struct MasterJobChangePlayerLobbyGroup(string LobbyId, string HostKey, string TargetUniqId, string GroupName) : IMasterJobArgs;

public readonly record struct MasterJobChangeLobbySetting(
    string UniqId, string LobbyId, string HostKey, string SetupId, string DeckJson, bool HaveGroupLimit, string TargetGroupLimit, bool HasPassword,
    string Password) : IMasterJobArgs
{
    // The compiler would print the password too.
    public override string ToString() => $"{LobbyId} {SetupId}";
}

/// <summary>Shows the others something of the player himself, such as whether he can be heard.</summary>
/// <param name="Data">One entry for each player whom it is about.</param>
public readonly record struct MasterJobSetPlayerLobbyCustomData(string LobbyId, string UniqId, Dictionary<string, CustomDynamicData> Data) : IMasterJobArgs;

public readonly record struct MasterJobUpdateLobbyCustomData(string LobbyId, string UniqId, string HostKey, CustomDynamicData[] CustomData) : IMasterJobArgs;

/// <summary>Lifts a member one step: a guest becomes a helper, a helper the owner.</summary>
public readonly record struct MasterJobLobbyPlayerPromote(string LobbyId, string MyUniqID, string OtherUniqId, string PermissionKey) : IMasterJobArgs;
public readonly record struct MasterJobLobbyPlayerDemote(string LobbyId, string MyUniqID, string OtherUniqId, string PermissionKey) : IMasterJobArgs;
