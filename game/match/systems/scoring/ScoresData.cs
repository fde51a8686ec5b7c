namespace Tarnwick.Match.Systems;

/// <summary>Score lines: what players are scored for, and how much.</summary>
public static class ScoresData
{
    public const string SCORE_TYPE_TEAM = "Team";
    public const string SCORE_TYPE_PLAYER_0 = "Player - 0";
    public const string SCORE_TYPE_PLAYER_1 = "Player - 1";
    public const string SCORE_TYPE_PLAYER_2 = "Player - 2";
    public const string SCORE_TYPE_PLAYER_3 = "Player - 3";
    public const string SCORE_TYPE_CHARACTER = "Character";

    public const string SCORE_TYPE_WATCHMAN = "WatchMan";

    public const string GIVE_REAL_GUN_NAME = "GiveRealGun";
    public const string HOSTAGE_NAME = "Hostage";
    public const string GUARD_NAME = "Guard";
    public const string COMMANDO_SHOT_NAME = "CommandoShot";
    public const string SHOT_REAL_GUN_NAME = "ShotRealGun";
    public const string INQUIRY_NAME = "Inquiry";
    public const string REPORTER_INQUIRY_NAME = "ReporterInquiry";
    public const string HEAL_NAME = "Health";
    public const string SNIPE_NAME = "Snip";
    public const string NATO_NAME = "Nato";
    public const string NEGOTIATE_SUCCESS_NAME = "NegotiateSuccess";

    static readonly Dictionary<string, (string Type, int Score, int Gold)> worth = new()
    {
        ["CitizenWin"] = (SCORE_TYPE_TEAM, 20, 100),
        ["MafiaWin"] = (SCORE_TYPE_TEAM, 30, 100),
        ["CitizenLoss"] = (SCORE_TYPE_TEAM, -20, 0),
        ["MafiaLoss"] = (SCORE_TYPE_TEAM, -30, 0),
        ["CitizenTarget"] = (SCORE_TYPE_PLAYER_0, 10, 0),
        ["CitizenCover"] = (SCORE_TYPE_PLAYER_1, 10, 0),
        ["CitizenFirstVote"] = (SCORE_TYPE_PLAYER_2, 10, 0),
        ["CitizenSecondVote"] = (SCORE_TYPE_PLAYER_3, 15, 0),
        ["MafiaTargetEscape"] = (SCORE_TYPE_PLAYER_0, 10, 0),
        ["MafiaCoverAttract"] = (SCORE_TYPE_PLAYER_1, 10, 0),
        ["MafiaFirstVoteEscape"] = (SCORE_TYPE_PLAYER_2, 10, 0),
        ["MafiaSecondVoteEscape"] = (SCORE_TYPE_PLAYER_3, 15, 0),
        [COMMANDO_SHOT_NAME] = (SCORE_TYPE_CHARACTER, 15, 0),
        [GUARD_NAME] = (SCORE_TYPE_CHARACTER, 5, 0),
        [HEAL_NAME] = (SCORE_TYPE_CHARACTER, 7, 0),
        [HOSTAGE_NAME] = (SCORE_TYPE_CHARACTER, 5, 0),
        [INQUIRY_NAME] = (SCORE_TYPE_CHARACTER, 5, 0),
        [NATO_NAME] = (SCORE_TYPE_CHARACTER, 15, 0),
        [NEGOTIATE_SUCCESS_NAME] = (SCORE_TYPE_CHARACTER, 15, 0),
        [REPORTER_INQUIRY_NAME] = (SCORE_TYPE_CHARACTER, 15, 0),
        [SNIPE_NAME] = (SCORE_TYPE_CHARACTER, 15, 0),
        [GIVE_REAL_GUN_NAME] = (SCORE_TYPE_CHARACTER, 8, 0),
        [SHOT_REAL_GUN_NAME] = (SCORE_TYPE_CHARACTER, 10, 0),
        ["Negotiate"] = (SCORE_TYPE_CHARACTER, 15, 0),
        ["NegotiateFailure"] = (SCORE_TYPE_CHARACTER, 15, 0),
        ["WatchManBan"] = (SCORE_TYPE_WATCHMAN, 0, 0),
        ["WatchManKick"] = (SCORE_TYPE_WATCHMAN, 0, 0),
        ["WatchManMutePlayer"] = (SCORE_TYPE_WATCHMAN, 0, 0),
        ["WatchManUnMutePlayer"] = (SCORE_TYPE_WATCHMAN, 0, 0),
        ["WatchManPause"] = (SCORE_TYPE_WATCHMAN, 0, 0),
        ["WatchManUnPause"] = (SCORE_TYPE_WATCHMAN, 0, 0),
        ["WatchManReport"] = (SCORE_TYPE_WATCHMAN, 0, 0),
        ["WatchManShowRoles"] = (SCORE_TYPE_WATCHMAN, 0, 0),
        ["WatchManUnKick"] = (SCORE_TYPE_WATCHMAN, 0, 0),
    };

    /// <summary>Name of each judgement in a player's result, by his team.</summary>
    static readonly Dictionary<(TeamNames, string), string> judgements = new()
    {
        [(TeamNames.Citizen, "Cover")] = "CitizenCover",
        [(TeamNames.Citizen, "Target")] = "CitizenTarget",
        [(TeamNames.Citizen, "FirstVote")] = "CitizenFirstVote",
        [(TeamNames.Citizen, "SecondVote")] = "CitizenSecondVote",
        [(TeamNames.Mafia, "Cover")] = "MafiaCoverAttract",
        [(TeamNames.Mafia, "Target")] = "MafiaTargetEscape",
        [(TeamNames.Mafia, "FirstVote")] = "MafiaFirstVoteEscape",
        [(TeamNames.Mafia, "SecondVote")] = "MafiaSecondVoteEscape",
    };

    /// <summary>The line for a side's win or loss; every side but the city counts as the Mafia.</summary>
    public static BaseScore ForTeam(TeamNames team, bool won) => Of((team == TeamNames.Citizen, won) switch
    {
        (true, true) => "CitizenWin",
        (true, false) => "CitizenLoss",
        (false, true) => "MafiaWin",
        (false, false) => "MafiaLoss",
    });

    /// <summary>The line for a role's action.</summary>
    public static BaseScore ForDeed(string name, string targetControllerId) => Of(name) with { TargetControllerId = targetControllerId };

    /// <summary>
    /// The line for how well a player judged the others: full score for 1, the same loss for 0, nothing for a half. Only city and Mafia are judged.
    /// </summary>
    /// <param name="row">What the backend sets for this line.</param>
    public static BaseScore? ForAccuracy(TeamNames team, PlayerAccuracy judged, ScoreDataInfo? row = null)
    {
        if (!judgements.TryGetValue((team, judged.Name), out var name)) return null;
        var line = Of(name);
        var accuracy = judged.AverageAccuracy;
        return line with { Score = (int)((accuracy - 0.5f) * 2f * (row?.Score ?? line.Score)), Gold = row?.Gold ?? line.Gold, Accuracy = accuracy };
    }

    /// <summary>The same line, with what the backend sets for it.</summary>
    public static async Task<BaseScore?> Judge(TeamNames team, PlayerAccuracy judged) =>
        judgements.TryGetValue((team, judged.Name), out var name) ? ForAccuracy(team, judged, await RowOf(name)) : null;

    /// <summary>The backend's values for a line, which replace the built-in ones. Null if it has none.</summary>
    public static async Task<ScoreDataInfo?> RowOf(string name) => (await MasterJobManager.DoJob(new VellGetScoreDataJob(name))).ScoreDataInfo;

    public static BaseScore Of(string name)
    {
        var (type, score, gold) = worth[name];
        return new(name, type == SCORE_TYPE_WATCHMAN ? 10_000 : 1, score, gold, type, 0.5f);
    }
}
