namespace Tarnwick.Match.Systems;

public readonly record struct MasterJobGameIsOver : IMasterJobArgs<MasterJobGameIsOverCallback>;
public readonly record struct MasterJobGameIsOverCallback(bool GameIsOver) : IMasterJobCallback;

public readonly record struct MasterJobGameOver(TeamNames WinnerTeam, bool Allocated) : IMasterJobArgs;
