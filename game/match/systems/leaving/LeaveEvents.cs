namespace Tarnwick.Match.Systems;

/// <summary>A player was away for too long and has left the match for good.</summary>
public sealed record PlayerLeavedGameEvent(string ControllerId, float LeaveTime, float DisconnectDuration) : IMasterWorkerArgs;

/// <summary>A player has gone, returned or left for good, or has less time left to be away.</summary>
public sealed record DisconnectedPlayersChangedEvent(PlayerDisconnectInfo[] DisconnectedPlayers) : IMasterWorkerArgs;

/// <summary>From now on every player may leave, because one left for good before anybody had died. Raised once a match.</summary>
public sealed record GameIsSafeToLeaveEvent(string ControllerId, int Reason) : IMasterWorkerArgs;
