using System.Globalization;
using System.Text.Json;

namespace Tarnwick.Services;

/// <summary>Reads what phones say about lobbies.</summary>
static class LobbyData
{
    const int MostPairs = 50, MostPlayers = 12, MostModerators = 2;

    /// <summary>The settings of a new lobby; null when its deck is none.</summary>
    public static LobbySetting? Setting(CustomDynamicDataHandler data)
    {
        var most = Math.Clamp(data.Int("MaxPlayer"), 1, MostPlayers);
        var moderators = Math.Clamp(data.Int("MaxWatchMan"), 0, MostModerators);
        var setting = new LobbySetting
        {
            // Matches of another type count for the ranking.
            Type = MatchType.Party,
            Setup = data.Text("SetupId") is { Length: > 0 } setup ? setup : data.Text("Setup"),
            Deck = data.Text("Deck") is { Length: > 0 } deck ? deck : "{}",
            Segment = data.Text("Segment"),
            MapId = data.Int("MapId"),
            MaxPlayer = most,
            MinPlayer = Math.Clamp(data.Int("MinPlayer"), 1, most),
            MaxWatchMan = moderators,
            MinWatchMan = Math.Clamp(data.Int("MinWatchMan"), 0, moderators),
            HavePassword = data.Bool("HavePassword"),
            Password = data.Text("Password"),
            HaveGroupLimit = data.Bool("HaveGroupLimit"),
            TargetGroupLimit = data.Text("TargetGroupLimit"),
            CanStart = data.Find("CanStart") is not { value.boolValue: false },
        };
        return CountRoles(setting.Deck) is null ? null : setting;
    }

    /// <summary>How many roles a deck deals; null when the text is no deck.</summary>
    public static int? CountRoles(string deck)
    {
        try { return DeckInformation.Read(deck).Roles.Length; }
        catch (JsonException) { return null; }
    }

    /// <summary>Numbered pairs of a key and a value, with whom they are about where that is told.</summary>
    public static IEnumerable<(string UniqId, string Key, DynamicVariable Value)> Pairs(CustomDynamicDataHandler data)
    {
        var count = Math.Min(data.Int("DataCount"), MostPairs);
        for (var i = 0; i < count; i++)
        {
            var number = i.ToString(CultureInfo.InvariantCulture);
            if (data.GetValue("Value" + number, out var value))
                yield return (data.Text("UniqId" + number), data.Text("Key" + number), value);
        }
    }

    /// <summary>Whether the social groups that a phone lists hold this one.</summary>
    public static bool Lists(string groups, string id) =>
        VellSimpleJson.TryDeserializeObject(groups, out var read)
        && (read as JsonObject)?.GetValueOrDefault("Groups") is JsonArray list
        && list.OfType<JsonObject>().Any(entry =>
            (entry.GetValueOrDefault("group") as JsonObject)?.GetValueOrDefault("id") as string == id);
}
