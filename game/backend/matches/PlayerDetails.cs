using System.Text.Json.Serialization;

namespace Tarnwick.Backend;

/// <summary>A player's part of a match's result, filled step by step when the match is over.</summary>
public sealed class PlayerDetails
{
    public string DisplayName = "";
    [Key("referral_id")] public string UniqId = "";

    /// <summary>The seat's number, from 1.</summary>
    public int Place;

    /// <summary>His place in the ranking, which players may share, and one that nobody shares.</summary>
    public int Rank, UniqueRank;
    [Key("role")] public CharacterNames CharacterName = CharacterNames.Unknown;
    public TeamNames Team;
    [Key("actions")] public BaseScore[] Scores = [];
    public StatisticsData[] StatisticsData = [];

    /// <summary>Sums by ability, where scripts limit how much counts.</summary>
    public HyBirdTotalScoreAbilityInfo[] AbilityTotals = [];
    public int Score, Gold, MedalId, MedalLevel;

    /// <summary>Years since his sign-up, shown by his name's colour.</summary>
    public int Color;

    // Only the match server's own business.

    /// <summary>The value by which players are ranked.</summary>
    [JsonIgnore] public int TempScore { get; set; }
    [JsonIgnore] public ScoreDataInfo[] ScoresDataInfo { get; set; } = [];

    [Key("leaved")] public bool Left;
    [Key("leave_day")] public int DayLeft;
    [Key("left_reason")] public int LeftReasonId;
}
