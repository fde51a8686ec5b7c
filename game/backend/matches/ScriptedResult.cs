namespace Tarnwick.Backend;

// Result of a scripted match, as it is sent to phones and stored in the history.

/// <summary>Points for one use of an ability.</summary>
public sealed class HyBirdScoreInfo
{
    public string AbilityId = "", ScoreId = "";
    public float Score;
}

/// <summary>A player's total for one ability, with its limit.</summary>
public sealed class HyBirdTotalScoreAbilityInfo
{
    public string AbilityId = "";
    public float TotalLimit, TotalScore;
}

/// <summary>A player's or moderator's part of a scripted match's result.</summary>
public sealed class PlayerHyBirdData
{
    public int EntityId;
    public string ControllerId = "", DisplayName = "";

    /// <summary>Name of his role, and of his group.</summary>
    public string RoleId = "", GroupId = "";
    public float TotalScore;

    /// <summary>1 for the best, -1 for moderators.</summary>
    public float Rank;

    /// <summary>His seat number, starting with 1.</summary>
    public int SitNumber;
    public int TableScoreRank, Gold, MedalId, MedalLevel, Color;

    public bool Left;
    public int DayLeft, LeftReasonId;

    /// <summary>"Win" or "Lose"; then "1" or "0" for whether nobody reported him, and for whether he was away. All are empty for moderators.</summary>
    public string WinStatus = "", GoodPlayer = "", AFK = "";
    public HyBirdScoreInfo[] ScoreInfos = [];
    public HyBirdTotalScoreAbilityInfo[] TotalScoreAbilityInfos = [];

    /// <summary>The points that the match brought him: in a scored one those for his rank, which go to his account, else the sum of his deeds.</summary>
    public int Worth(bool isScored) => isScored ? TableScoreRank : (int)MathF.Round(TotalScore);
}

/// <summary>The match itself.</summary>
public sealed class GameOverHyBirdData
{
    public string MatchId = "";
    public MatchType MatchType;
    public string SetupId = "", Deck = "";
    public int MapId;
    public string Ip = "";
    public int Port;
    public string WinnerGroup = "";
    public float GameTimer;
    public int NightCount;

    /// <summary>Friends' matches aren't scored, nor those without a winner.</summary>
    public bool IsScored() => MatchType == MatchType.Random && ScriptedSides.Of(WinnerGroup) != TeamNames.Unknown;

    /// <summary>Only set in the history.</summary>
    public string StartedAt = "", EndedAt = "", SessionLength = "";
}

/// <summary>Names that scripts use for the groups.</summary>
public static class ScriptedSides
{
    public static TeamNames Of(string group) => Enum.TryParse<TeamNames>(group, out var side) ? side : TeamNames.Unknown;
}

/// <summary>A match of the player's history.</summary>
public sealed class MatchInformation
{
    public GameOverHyBirdData MatchData = new();
    public PlayerHyBirdData[] PlayersData = [], WatchMenData = [];
}
