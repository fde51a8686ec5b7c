namespace Tarnwick.Match.Systems;

public sealed record TeamChangesEvent(IEntity Entity, TeamNames Team) : IMasterWorkerArgs;
public sealed record AllTeamCreatedEvent(TeamNames[] TeamNames) : IOptionalEvent;
