namespace Tarnwick.Lobby.Balancer;

public sealed record LobbyMessageReceivedEvent(string Uniq, string DisplayName, string Message) : IMasterWorkerArgs;
public sealed record PlayerReadyStatsChangedEvent(string LobbyId, Dictionary<string, bool> ReadyState) : IMasterWorkerArgs;
public sealed record LobbyIgnoredListChangedEvent(Dictionary<string, string> IgnoredList) : IMasterWorkerArgs;
public sealed record MatchStartFailedEvent(CustomMatchErrors ErrorCode) : IMasterWorkerArgs;
public sealed record PlayerIdleEvent : IMasterWorkerArgs;
public sealed record JoinLobbySuccessEvent(string LobbyName, string LobbyId, LobbySetting LobbySetting, CustomDynamicData[] Custom) : IMasterWorkerArgs;
public sealed record JoinLobbyFailedEvent(CustomMatchErrors Error, string ErrorMessage) : IMasterWorkerArgs;
public sealed record LeaveLobbySuccessEvent(string LobbyId) : IMasterWorkerArgs;
public sealed record LeaveLobbyFailedEvent : IMasterWorkerArgs;
public sealed record CreateMatchFailedEvent : IMasterWorkerArgs;

/// <param name="Kick">Whether players who left were removed by others.</param>
public sealed record MatchPlayersChangedEvent(
    LobbyPlayerGroupInfo[] Groups, Dictionary<string, string> Joined, Dictionary<string, string> Leaved, bool Kick) : IMasterWorkerArgs;

/// <summary>The list of tables was received.</summary>
public sealed record RefreshMatchListEvent(IReadOnlyList<LobbyInfo> LobbyInfo) : IMasterWorkerArgs;

// For load balancers that send a table's members in two parts. Ours sends them at once.
public sealed record MatchPlayersChangedStartEvent(int Count) : IMasterWorkerArgs;
public sealed record MatchPlayersChangedEndEvent(int Count, IReadOnlyList<string> Joined, IReadOnlyList<string> Leaved, bool Kicked) : IMasterWorkerArgs;

public sealed record MatchStartedEvent : IMasterWorkerArgs;
public sealed record LobbySettingChangedEvent(string LobbyId, LobbySetting LobbySetting) : IMasterWorkerArgs;
public sealed record LobbyPlayerCustomDataChangedEvent(string LobbyId, LobbyPlayerInfo[] Players) : IMasterWorkerArgs;
public sealed record LobbyCustomDataUpdatedEvent(string LobbyId, CustomDynamicData[] Data) : IMasterWorkerArgs;
public sealed record LobbyPlayerPromotedEvent(string LobbyId, string PlayerId, int Status) : IMasterWorkerArgs;
public sealed record LobbyPlayerDemotedEvent(string LobbyId, string PlayerId, int Status) : IMasterWorkerArgs;

/// <param name="PermissionKey">Must be sent with commands that need a rank; empty for players without one.</param>
public sealed record LobbyPlayersStatusesChangedEvent(string LobbyId, string PermissionKey, Dictionary<string, int> Statuses) : IMasterWorkerArgs;
