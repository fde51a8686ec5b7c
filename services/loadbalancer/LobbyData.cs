using System.Globalization;

namespace Tarnwick.Services;

/// <summary>Reads what phones send about lobbies.</summary>
static class LobbyData
{
    const int MostPairs = 50, LongestName = 40;

    /// <summary>The lobby's own data: whether its players may speak, and their voice connection.</summary>
    static readonly string[] table = ["MutePlayers", "VoiceLine"];

    /// <summary>The settings of a new lobby.</summary>
    public static LobbySetting Setting(CustomDynamicDataHandler data)
    {
        var most = Math.Clamp(data.Int("MaxPlayer"), 1, DeckRules.MostRoles);
        var moderators = Math.Clamp(data.Int("MaxWatchMan"), 0, LobbySetting.MostModerators);
        return new()
        {
            // Other types of match count for the ranking.
            Type = MatchType.Party,
            Setup = Short(data, "SetupId") is { Length: > 0 } setup ? setup : Short(data, "Setup"),
            Deck = data.Text("Deck"),
            Segment = Short(data, "Segment"),
            MapId = data.Int("MapId"),
            MaxPlayer = most,
            MinPlayer = Math.Clamp(data.Int("MinPlayer"), 1, most),
            MaxWatchMan = moderators,
            MinWatchMan = Math.Clamp(data.Int("MinWatchMan"), 0, moderators),
            HavePassword = data.Bool("HavePassword"),
            Password = Short(data, "Password"),
            HaveGroupLimit = data.Bool("HaveGroupLimit"),
            TargetGroupLimit = Short(data, "TargetGroupLimit"),
            CanStart = data.Find("CanStart") is not { value.boolValue: false },
        };
    }

    /// <summary>A name or id with limited length, because everybody in the lobby is sent it.</summary>
    public static string Short(CustomDynamicDataHandler data, string key) =>
        data.Text(key) is var text && text.Length > LongestName ? text[..LongestName] : text;

    /// <summary>Changes to the lobby's own data that a phone sent.</summary>
    public static IEnumerable<(string, string Key, DynamicVariable Value)> Table(CustomDynamicDataHandler data) =>
        Pairs(data).Where(static pair => table.Contains(pair.Key) && pair.Value.type is DynamicVariableType.Bool or DynamicVariableType.Int);

    /// <summary>Numbered pairs of key and value, each with the player concerned, if any.</summary>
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

    /// <summary>Whether a player's social groups include this one.</summary>
    public static bool Includes(string groups, string id) => Find(groups, id) is not null;

    /// <summary>Whether the player may reserve the lobby for the group that he names, if any: the group needs a certain level.</summary>
    public static bool MayLimit(string groups, CustomDynamicDataHandler data) =>
        !data.Bool("HaveGroupLimit") || Short(data, "TargetGroupLimit") is ""
            || Find(groups, Short(data, "TargetGroupLimit"))?.GetValueOrDefault("own_tables") is true;

    static JsonObject? Find(string groups, string id) =>
        VellSimpleJson.TryDeserializeObject(groups, out var read) && (read as JsonObject)?.GetValueOrDefault("Groups") is JsonArray list
            ? list.OfType<JsonObject>().Select(static entry => entry.GetValueOrDefault("group")).OfType<JsonObject>()
                .FirstOrDefault(group => group.GetValueOrDefault("id") as string == id)
            : null;
}
