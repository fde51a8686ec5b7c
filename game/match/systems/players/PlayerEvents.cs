namespace Tarnwick.Match.Systems;

public sealed record PlayerAddedEvent(PlayerTypeEnum PlayerType, Player Player) : IOptionalEvent;

/// <summary>The seats have changed; carries the player if the change is about one.</summary>
public sealed record PlayersChangedEvent(PlayerTypeEnum PlayerType, Dictionary<PlayerTypeEnum, Player[]> PlayerGroups, Player? TargetPlayer)
    : IMasterWorkerArgs;

/// <summary>A player who already had a seat has joined again.</summary>
public sealed record PlayerUpdatedEvent(PlayerTypeEnum Type, Player Player) : IMasterWorkerArgs;

public sealed record PlayerDeadEvent(int EntityID, string ControllerID) : IMasterWorkerArgs;

public sealed record PlayerRemovedEvent(PlayerTypeEnum PlayerType, Player Player) : IMasterWorkerArgs;

public sealed record DeadCountChangeEvent(Dictionary<TeamNames, PlayerDeadRelatedInfo> DeadNumber) : IMasterWorkerArgs;

/// <summary>The match refused a phone's player.</summary>
public sealed record PlayerValidateFailedEvent(string UniqId, int Peer) : IMasterWorkerArgs;
