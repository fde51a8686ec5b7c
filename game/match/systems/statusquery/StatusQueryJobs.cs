namespace Tarnwick.Match.Systems;

/// <summary>Starts a status query, or ends it and answers how many players have asked.</summary>
public readonly record struct MasterJobStartStatusQuery(bool Start) : IMasterJobArgs<MasterJobStartStatusQueryCallback>;
public readonly record struct MasterJobStartStatusQueryCallback(bool Success, int NumberOfVotes) : IMasterJobCallback;
