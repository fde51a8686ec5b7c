namespace Tarnwick.Match.Systems;

/// <summary>Asks for the running vote; the voters are those of its candidates.</summary>
public readonly record struct MasterJobIsVoteTime : IMasterJobArgs<MasterJobIsVoteTimeCallback>;
public readonly record struct MasterJobIsVoteTimeCallback(
    bool VoteTime, WorkerPlayerVote[] Voters, string[] Targets, VotingTag Tag, float Offset) : IMasterJobCallback;

/// <summary>Begins the running candidate's vote anew.</summary>
public readonly record struct MasterJobResetAllPlayersVote : IMasterJobArgs;
