using System.Text.Json.Serialization;

namespace Tarnwick.Backend;

/// <summary>How the match ended for one player. The steps of the game over fill it.</summary>
public sealed class PlayerDetails
{
    public string DisplayName = "";
    [Key("referral_id")] public string UniqId = "";

    /// <summary>His seat, counted from 1.</summary>
    public int Place;

    /// <summary>His place in the ranking, which players may share, and the one that is his alone.</summary>
    public int Rank, UniqueRank;
    [Key("role")] public CharacterNames CharacterName = CharacterNames.Unknown;
    public TeamNames Team;
    [Key("actions")] public BaseScore[] Scores = [];
    public StatisticsData[] StatisticsData = [];

    /// <summary>How much of the lines counts, where scripts set limits.</summary>
    public HyBirdTotalScoreAbilityInfo[] AbilityTotals = [];
    public int Score, Gold, MedalId, MedalLevel;

    /// <summary>For how many years he has been coming; his name's colour tells it.</summary>
    public int Color;

    // Only the match server's own business.

    /// <summary>By what the ranking is made.</summary>
    [JsonIgnore] public int TempScore { get; set; }
    [JsonIgnore] public ScoreDataInfo[] ScoresDataInfo { get; set; } = [];

    [Key("leaved")] public bool Left;
    [Key("leave_day")] public int DayLeft;
    [Key("left_reason")] public int LeftReasonId;
}
