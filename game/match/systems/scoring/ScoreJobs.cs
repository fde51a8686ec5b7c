namespace Tarnwick.Match.Systems;

/// <summary>Asks how well each player judged the others, by unique id.</summary>
public readonly record struct MasterJobCalculateScores : IMasterJobArgs<MasterJobCalculateScoresCallback>;
public readonly record struct MasterJobCalculateScoresCallback(Dictionary<string, List<PlayerAccuracy>> PlayersAccuracies)
    : IMasterJobCallback;

/// <summary>Adds a score line for the player with this entity.</summary>
public readonly record struct MasterJobAddScoreToPlayer(int EntityId, BaseScore Score) : IMasterJobArgs;

/// <summary>Asks for the limits that the backend sets for scores. There are none, so the answer is always empty.</summary>
public readonly record struct MasterJobGetGameOverScoresData : IMasterJobArgs<MasterJobGetGameOverScoresDataCallback>;
public readonly record struct MasterJobGetGameOverScoresDataCallback(ScoreDataInfo[] ScoresData) : IMasterJobCallback;

/// <summary>Asks the backend for the score line of this name.</summary>
public readonly record struct VellGetScoreDataJob(string Name) : IMasterJobArgs<VellGetScoreDataJobCallback>;
public readonly record struct VellGetScoreDataJobCallback(ScoreDataInfo? ScoreDataInfo) : IMasterJobCallback;

/// <summary>Asks for the scores recorded so far, by unique id.</summary>
public readonly record struct MasterJobGetScores : IMasterJobArgs<MasterJobGetScoresCallback>;
public readonly record struct MasterJobGetScoresCallback(Dictionary<string, BaseScore[]> Scores) : IMasterJobCallback;
