using System.Text.Json.Serialization;

namespace Tarnwick.Backend;

/// <summary>A player's part of a match's result. It is filled step by step at the end of the match.</summary>
public sealed class PlayerDetails
{
    public string DisplayName = "";
    [Key("referral_id")] public string UniqId = "";

    /// <summary>Seat number, starting with 1.</summary>
    public int Place;

    /// <summary>His rank, which several players can share, and a rank that is unique.</summary>
    public int Rank, UniqueRank;
    [Key("role")] public CharacterNames CharacterName = CharacterNames.Unknown;
    public TeamNames Team;
    [Key("actions")] public BaseScore[] Scores = [];
    public StatisticsData[] StatisticsData = [];

    /// <summary>Totals for each ability, where scripts limit them.</summary>
    public HyBirdTotalScoreAbilityInfo[] AbilityTotals = [];
    public int Score, Gold, MedalId, MedalLevel;

    /// <summary>Years since his sign-up, shown by his name's colour.</summary>
    public int Color;

    // Only used on the match server.

    /// <summary>The value by which players are ranked.</summary>
    [JsonIgnore] public int TempScore { get; set; }
    [JsonIgnore] public ScoreDataInfo[] ScoresDataInfo { get; set; } = [];

    [Key("leaved")] public bool Left;
    [Key("leave_day")] public int DayLeft;
    [Key("left_reason")] public int LeftReasonId;
}
