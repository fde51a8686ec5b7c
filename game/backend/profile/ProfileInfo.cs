using System.Globalization;

namespace Tarnwick.Backend;

/// <summary>A player's profile.</summary>
/// <param name="Statistics">Null for other players.</param>
public sealed record ProfileInfo([Key("display_profile")] ProfileDisplayInfos Display, ProfileStatisticsInfo? Statistics = null);

/// <summary>Statistics over the player's scored matches.</summary>
/// <param name="GlobalWinRate">In percent.</param>
public sealed record ProfileStatisticsInfo(int GlobalWinRate, int TotalMatch, int TotalWin, ProfilePlayerStatisticsInfo[] CharacterWinRates);

/// <summary>A kind of accuracy, over all scored matches.</summary>
/// <param name="CorrectCount">How often he was better than chance.</param>
/// <param name="TotalValue">Sum of his accuracies, which are at most 1 for each match.</param>
public sealed record ProfilePlayerStatisticsInfo(string Name, string Tag, int TotalCount, int CorrectCount, float TotalValue);

/// <summary>A player's data. For other players, those after the day of the last sign-in are missing.</summary>
/// <param name="BP">Points for good behaviour.</param>
/// <param name="Custom">The outfit of another player; empty until he has chosen one.</param>
/// <param name="SocialKey">Gives access to the social server, so it must never be logged.</param>
public sealed record ProfileDisplayInfos(
    string UniqId, string DisplayName, [Key("total_score")] int Score, [Key("total_random_play")] int TotalRandomMatch,
    [Key("total_party_play")] int TotalPartyMatch, int MedalId, int MedalLevel, int BP, [Key("created_at")] string RegisteredAt,
    [Key("last_login_at")] string LastLoginDate,
    [Key("notif_id")] string NotificationId = "", string SocialKey = "", string? Email = null, string? PhoneNumber = null, string Gender = "",
    int Age = 0, string AgeGroup = "", string BirthDate = "", [One] bool BirthDateConfirm = false, int Rank = 0, int Gold = 0, int Gem = 0,
    int Energy = 0, [One] bool Authenticate = false, [Key("warning_light")] int WarningLights = 0, [Key("group_max_count")] int MaxGroupCount = 0,
    int MinGroupLevelToCreateLobby = 0, bool FreeNameChange = false, [Key("store_score")] JsonObject? PlayerStoreScore = null,
    [Key("last_match_count_to_check_for_store_score")] int LastMatchCountForCheckToShowStoreScore = 0, int StoreScoreShowPeriod = 0, string Custom = "")
{
    static readonly PersianCalendar persian = new();

    public int Played => TotalRandomMatch + TotalPartyMatch;

    /// <summary>The day on which the account was made, in the Persian calendar.</summary>
    public string CreatedAt => Moment(RegisteredAt) is { } day
        ? string.Create(CultureInfo.InvariantCulture, $"{persian.GetYear(day)}/{persian.GetMonth(day)}/{persian.GetDayOfMonth(day)}")
        : "";

    public ProfileDisplayInfos AsOthersKnowHim() => new(
        UniqId, DisplayName, Score, TotalRandomMatch, TotalPartyMatch, MedalId, MedalLevel, BP, RegisteredAt, LastLoginDate, Gender: Gender,
        Rank: Rank, Custom: Custom);

    /// <summary>Whether he is a regular, who reads no messages.</summary>
    public bool IsRegular => UniqId.StartsWith("regular-", StringComparison.Ordinal);

    /// <summary>Whole years since the player's sign-up, shown by his name's colour.</summary>
    public int YearsInGame() =>
        Moment(RegisteredAt) is { } first && Moment(LastLoginDate) is { } last ? (int)Math.Floor((last - first.Date).TotalDays / 365) : 0;

    static DateTime? Moment(string text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, out var moment) ? moment : null;
}

/// <summary>A range of behaviour points.</summary>
public sealed record BpRangeDataApi(int Id, int Min, int Max);
