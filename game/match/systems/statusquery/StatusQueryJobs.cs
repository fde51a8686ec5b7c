namespace Tarnwick.Match.Systems;

/// <summary>Lets the players ask for the state of the game, or closes the asking and tells how many did.</summary>
public readonly record struct MasterJobStartStatusQuery(bool Start) : IMasterJobArgs<MasterJobStartStatusQueryCallback>;
public readonly record struct MasterJobStartStatusQueryCallback(bool Success, int NumberOfVotes) : IMasterJobCallback;
