namespace Tarnwick.Match.Systems;

public sealed record PlayerAddedEvent(PlayerTypeEnum PlayerType, Player Player) : IMasterWorkerArgs;

/// <summary>Something about the seats has changed; the player is told where it is about one.</summary>
public sealed record PlayersChangedEvent(PlayerTypeEnum PlayerType, Dictionary<PlayerTypeEnum, Player[]> PlayerGroups, Player? TargetPlayer)
    : IMasterWorkerArgs;

/// <summary>A player who had a seat has taken it again.</summary>
public sealed record PlayerUpdatedEvent(PlayerTypeEnum Type, Player Player) : IMasterWorkerArgs;

public sealed record PlayerDeadEvent(int EntityID, string ControllerID) : IMasterWorkerArgs;

public sealed record PlayerRemovedEvent(PlayerTypeEnum PlayerType, Player Player) : IMasterWorkerArgs;

public sealed record DeadCountChangeEvent(Dictionary<TeamNames, PlayerDeadRelatedInfo> DeadNumber) : IMasterWorkerArgs;

/// <summary>A phone's player has no place in this match.</summary>
public sealed record PlayerValidateFailedEvent(string UniqId, int Peer) : IMasterWorkerArgs;
