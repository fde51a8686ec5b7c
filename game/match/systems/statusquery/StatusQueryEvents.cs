namespace Tarnwick.Match.Systems;

public sealed record StatusQueryStartEvent : IMasterWorkerArgs;
public sealed record StatusQueryVoterListChangedEvent(string[] Voters) : IMasterWorkerArgs;
public sealed record StatusQueryEndEvent(bool Success) : IMasterWorkerArgs;
