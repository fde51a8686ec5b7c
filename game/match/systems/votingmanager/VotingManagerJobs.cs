namespace Tarnwick.Match.Systems;

/// <summary>Holds a vote on these players, even dead ones. The answer comes at the end.</summary>
public readonly record struct MasterJobStartVoting(Player[] Players, VotingTag Tag, float VotingTime, bool ShowDirection) : IMasterJobArgs;

public sealed record StartVotingForOnePlayerEvent(int EntityId, string ControllerId) : IMasterWorkerArgs;
public sealed record EndVotingForOnePlayerEvent(string ControllerId, bool HaveDefense, float DelayRemoveVote) : IMasterWorkerArgs;
