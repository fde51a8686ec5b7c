namespace Tarnwick.Match.Systems;

/// <summary>A player was away for too long and has left the match for good.</summary>
public sealed record PlayerLeavedGameEvent(string ControllerId, float LeaveTime, float DisconnectDuration) : IMasterWorkerArgs;

/// <summary>Somebody has gone or come back, has left for good, or has less time to be away.</summary>
public sealed record DisconnectedPlayersChangedEvent(PlayerDisconnectInfo[] DisconnectedPlayers) : IMasterWorkerArgs;

/// <summary>From now on everybody may leave, as somebody has done so before anybody had died. Comes once a match.</summary>
public sealed record GameIsSafeToLeaveEvent(string ControllerId, int Reason) : IMasterWorkerArgs;
