namespace Tarnwick.Match.Systems;

/// <summary>The match is over. Only random matches are scored.</summary>
public sealed record GameOveredEvent(
    TeamNames WinnerTeam, string Time, Dictionary<PlayerTypeEnum, PlayerDetails[]> PlayerDetails, bool Scored, bool Allocated)
    : IMasterWorkerArgs;

/// <summary>Everybody has been told that the match is over.</summary>
public sealed record PostGameProcessEvent(
    TeamNames WinnerTeam, string Time, Dictionary<PlayerTypeEnum, PlayerDetails[]> PlayerDetails, bool Scored, bool Allocated)
    : IMasterWorkerArgs;
