using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tarnwick.Backend;

/// <summary>A match's result as its server writes it to its standard output: one line of ASCII.</summary>
/// <param name="Scored">Whether it is scored. In others, scores aren't booked.</param>
/// <param name="Players">All players with a role, and the moderators, who have none.</param>
public sealed record MatchOutcome(
    string MatchId, TeamNames Winner, int Seconds, int Nights, bool Scored, PlayerDetails[] Players, MatchReport[] Reports)
{
    static readonly JsonSerializerOptions format = new() { IncludeFields = true, Converters = { new JsonStringEnumConverter() } };

    /// <summary>Writes it as one line of ASCII, whatever players' names contain.</summary>
    public string Write() => JsonSerializer.Serialize(this, format);

    /// <summary>Null for any other line of a server's output.</summary>
    public static MatchOutcome? Read(string line)
    {
        if (!line.StartsWith("{\"MatchId\":", StringComparison.Ordinal)) return null;
        try { return JsonSerializer.Deserialize<MatchOutcome>(line, format); }
        catch (JsonException) { return null; }
    }
}

/// <summary>A report of a player during a match.</summary>
/// <param name="Turn">The day of the speech that was reported.</param>
/// <param name="Clips">Paths of the recordings.</param>
public sealed record MatchReport(int ReasonId, string ReportedId, string[] AccuserIds, int Turn, CharacterNames Role, string[] Clips);
