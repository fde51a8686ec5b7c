namespace Tarnwick.Match.Systems;

/// <summary>How the match ended for one player. The steps of the game over fill it.</summary>
public sealed class PlayerDetails
{
    public string DisplayName = "", UniqId = "";

    /// <summary>His seat, counted from 1.</summary>
    public int Place;

    /// <summary>His place in the ranking, which players may share, and the one that is his alone.</summary>
    public int Rank, UniqueRank;
    public CharacterNames CharacterName = CharacterNames.Unknown;
    public TeamNames Team;
    public BaseScore[] Scores = [];
    public StatisticsData[] StatisticsData = [];
    public int Score, Gold, MedalId, MedalLevel;

    public bool Left;
    public int DayLeft, LeftReasonId;
}
