namespace Tarnwick.Match.Systems;

public readonly record struct MasterJobGameIsOver : IMasterJobArgs<MasterJobGameIsOverCallback>;
public readonly record struct MasterJobGameIsOverCallback(bool GameIsOver) : IMasterJobCallback;

/// <summary>Ends the match for everybody.</summary>
public readonly record struct MasterJobGameOver(TeamNames WinnerTeam, bool Allocated) : IMasterJobArgs;
