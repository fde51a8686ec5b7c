namespace Tarnwick.Match.Systems;

public sealed record VoterAddedEvent(IEntity Entity, IEntity Voter, int Count) : IMasterWorkerArgs;
public sealed record VoterRemovedEvent(IEntity Entity, IEntity Voter, int Count) : IMasterWorkerArgs;
public sealed record VotersResetEvent(IEntity Entity) : IMasterWorkerArgs;

/// <summary>A player votes for somebody else, or for nobody. With a reset, it wasn't his own decision.</summary>
public sealed record VoteChangedEvent(IEntity Entity, IEntity? Vote, bool Reset) : IMasterWorkerArgs;

/// <summary>The vote on the next candidate starts.</summary>
public sealed record VoteTargetChangesEvent(int TargetEntityId, string TargetControllerId) : IMasterWorkerArgs;

/// <param name="OffsetTime">Seconds at the end of a turn in which votes no longer count.</param>
public sealed record StartVotingEvent(string[] TargetControllerIds, VotingTag Tag, float OffsetTime) : IMasterWorkerArgs;
public sealed record EndVotingEvent(string[] DefensePlayerControllerIds) : IMasterWorkerArgs;
public sealed record StartVotingForSpecificPlayerEvent(int EntityId, string ControllerId) : IMasterWorkerArgs;

/// <summary>The vote on a candidate is over. Huds show his votes for the given seconds.</summary>
public sealed record EndVotingForSpecificPlayerEvent(string ControllerId, bool HaveDefense, float DelayRemoveVote) : IMasterWorkerArgs;
