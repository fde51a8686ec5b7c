namespace Tarnwick.Lobby.Origin;

public sealed record LobbyMessageReceivedEvent(string Uniq, string DisplayName, string Message) : IMasterWorkerArgs;
public sealed record PlayerReadyStatsChangedEvent(string LobbyId, Dictionary<string, bool> ReadyState) : IMasterWorkerArgs;
public sealed record LobbyIgnoredListChangedEvent(Dictionary<string, string> IgnoredList) : IMasterWorkerArgs;
public sealed record MatchStartFailedEvent(CustomMatchErrors ErrorCode) : IMasterWorkerArgs;
