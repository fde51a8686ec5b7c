namespace Tarnwick.Match.Systems;

/// <summary>Asks about the running vote, with the voters of its candidates.</summary>
public readonly record struct MasterJobIsVoteTime : IMasterJobArgs<MasterJobIsVoteTimeCallback>;
public readonly record struct MasterJobIsVoteTimeCallback(
    bool VoteTime, WorkerPlayerVote[] Voters, string[] Targets, VotingTag Tag, float Offset, WorkerPlayerVote? Candidate) : IMasterJobCallback;

/// <summary>Restarts the vote on the present candidate.</summary>
public readonly record struct MasterJobResetAllPlayersVote : IMasterJobArgs;
