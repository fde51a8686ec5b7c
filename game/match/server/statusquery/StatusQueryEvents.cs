namespace Tarnwick.Match.Server;

public sealed record StatusQueryStartEvent : IMasterWorkerArgs;
public sealed record StatusQueryVoterListChangedEvent(string[] Voters) : IMasterWorkerArgs;
public sealed record StatusQueryEndEvent(bool Success) : IMasterWorkerArgs;
