namespace Tarnwick.Match.Systems;

/// <summary>A player has left the match for good.</summary>
public sealed record PlayerLeavedGameEvent(string ControllerId, float LeaveTime, float DisconnectDuration) : IMasterWorkerArgs;
