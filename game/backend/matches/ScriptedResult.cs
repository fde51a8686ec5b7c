namespace Tarnwick.Backend;

// How a scripted match ended, as its server tells the phones and the history keeps it.

/// <summary>What one ability earned a player at one time.</summary>
public sealed class HyBirdScoreInfo
{
    public string AbilityId = "", ScoreId = "";
    public float Score;
}

/// <summary>All that one ability earned a player, and how much of it may count.</summary>
public sealed class HyBirdTotalScoreAbilityInfo
{
    public string AbilityId = "";
    public float TotalLimit, TotalScore;
}

/// <summary>How the match ended for one player or moderator.</summary>
public sealed class PlayerHyBirdData
{
    public int EntityId;
    public string ControllerId = "", DisplayName = "";

    /// <summary>The name of his role, and of the side that he was on.</summary>
    public string RoleId = "", GroupId = "";
    public float TotalScore;

    /// <summary>1 for the best, -1 for moderators.</summary>
    public float Rank;

    /// <summary>His seat, counted from 1.</summary>
    public int SitNumber;
    public int TableScoreRank, Gold, MedalId, MedalLevel, Color;

    public bool Left;
    public int DayLeft, LeftReasonId;

    /// <summary>"Win" or "Lose"; whether nobody reported him, and whether he was away, as "1" or "0". All are empty for moderators.</summary>
    public string WinStatus = "", GoodPlayer = "", AFK = "";
    public HyBirdScoreInfo[] ScoreInfos = [];
    public HyBirdTotalScoreAbilityInfo[] TotalScoreAbilityInfos = [];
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

    /// <summary>Only the history knows these.</summary>
    public string StartedAt = "", EndedAt = "", SessionLength = "";
}

/// <summary>The sides by the names that scripts give them.</summary>
public static class ScriptedSides
{
    public static TeamNames Of(string group) => Enum.TryParse<TeamNames>(group, out var side) ? side : TeamNames.Unknown;
}

/// <summary>One match of a player's history.</summary>
public sealed class MatchInformation
{
    public GameOverHyBirdData MatchData = new();
    public PlayerHyBirdData[] PlayersData = [], WatchMenData = [];
}
