namespace Tarnwick.Match.Systems;

public sealed record SetPlayerTurnEvent(Player Player, float Time) : IMasterWorkerArgs;
public sealed record CancelPlayerTurnEvent(Player? Player) : IMasterWorkerArgs;
public sealed record TurnTimerChangedEvent(TurnTag Tag, float Time) : IMasterWorkerArgs;

/// <summary>A player starts to speak. The challenge data holds each player's remaining challenges.</summary>
public sealed record TurnSpeakPlayerStartEvent(
    string ControllerId, int EntityId, bool Active, bool ChallengePermission, bool Interrupt,
    IReadOnlyDictionary<string, int> ChallengeData, bool CommunicationActive, TurnTitle Title, int Turn) : IMasterWorkerArgs;

public sealed record TurnSpeakPlayerEndEvent(
    string ControllerId, int EntityId, bool Active, bool ChallengePermission, bool Interrupt, TurnTitle Title, int Turn)
    : IMasterWorkerArgs;

/// <summary>A round of turns starts.</summary>
public sealed record StartTurningEvent(
    TurnTag Tag, TurnTitle Title, string StartControllId, string NextControllerId, bool ShowDirection, string[] QueueList)
    : IMasterWorkerArgs;

public sealed record EndTurningEvent(TurnTag Tag, TurnTitle Title) : IMasterWorkerArgs;
public sealed record EventDrawPlayerDirection(string[] QueueList) : IMasterWorkerArgs;
public sealed record TurnVotePlayerStartEvent(Player Player) : IMasterWorkerArgs;
public sealed record TurnVotePlayerEndEvent(Player Player) : IMasterWorkerArgs;

/// <summary>From now on everybody can speak at the same time.</summary>
public sealed record ActiveLastDayHudsEvent : IOptionalEvent;
