namespace Tarnwick.Backend;

/// <summary>A match in the history of older backends.</summary>
public sealed record MatchHistoryInfo(
    string MatchId, string MatchType, [Key("setup_id")] string? Setup, [Key("win_status")] string WinStatus, [Key("session_length")] string SessionTime,
    string Role, [Key("score")] int Cup, int Gold, [Key("actions")] JsonArray Actions, [Key("created_at")] string InterNationalDate)
{
    public string SetupId => string.IsNullOrEmpty(Setup) ? "Classic" : Setup;
    public bool Winner => WinStatus == "Win";
    public CharacterNames Character { get; } = Role == "None" ? CharacterNames.Unknown : Enum.Parse<CharacterNames>(Role);
    public string ActionsJson => VellSimpleJson.SerializeObject(Actions);
    public string? PersianDate { get; init; }
}
