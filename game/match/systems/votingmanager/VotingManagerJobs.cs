namespace Tarnwick.Match.Systems;

/// <summary>Lets the table vote on these players, the dead too; the answer comes after the last.</summary>
public readonly record struct MasterJobStartVoting(Player[] Players, VotingTag Tag, float VotingTime, bool ShowDirection) : IMasterJobArgs;

public sealed record StartVotingForOnePlayerEvent(int EntityId, string ControllerId) : IMasterWorkerArgs;
public sealed record EndVotingForOnePlayerEvent(string ControllerId, bool HaveDefense, float DelayRemoveVote) : IMasterWorkerArgs;
