namespace Tarnwick.Match.Systems;

/// <summary>Asks how well each player judged the others, by unique id.</summary>
public readonly record struct MasterJobCalculateScores : IMasterJobArgs<MasterJobCalculateScoresCallback>;
public readonly record struct MasterJobCalculateScoresCallback(Dictionary<string, List<PlayerAccuracy>> PlayersAccuracies)
    : IMasterJobCallback;

/// <summary>Asks for the scores recorded so far, by unique id.</summary>
public readonly record struct MasterJobGetScores : IMasterJobArgs<MasterJobGetScoresCallback>;
public readonly record struct MasterJobGetScoresCallback(Dictionary<string, BaseScore[]> Scores) : IMasterJobCallback;
