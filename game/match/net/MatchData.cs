using System.Globalization;
using System.Text.Json;

namespace Tarnwick.Match.Net;

/// <summary>The load balancer's description of a match for its server: one JSON object on the command line, with texts as values.</summary>
public sealed record MatchData
{
    public required string MatchId { get; init; }
    public MatchType MatchType { get; init; }
    public string SetupName { get; init; } = "";

    /// <summary>The role deck as JSON.</summary>
    public string Deck { get; init; } = "{}";
    public int MapId { get; init; }
    public string DataBaseAddress { get; init; } = "";
    public string OriginIp { get; init; } = "";
    public int OriginPort { get; init; }
    public required int Port { get; init; }
    public int VoicePort { get; init; }
    public int MaxPlayer { get; init; }
    public int PlayersCount { get; init; }
    public string[] WatchMenUniqIds { get; init; } = [];

    /// <summary>Devices of the moderators, in the same order.</summary>
    public string[] WatchMenDeviceIds { get; init; } = [];
    public string[] deviceIds { get; init; } = [];
    public string[] UniqIds { get; init; } = [];
    public string[] DisplayNames { get; init; } = [];

    /// <summary>Players' looks by their ids, as far as the services know them. The phones of other players send theirs.</summary>
    public IReadOnlyDictionary<string, PlayerLook> Looks { get; init; } = new Dictionary<string, PlayerLook>();
    public string EncoderProgramName { get; init; } = "";
    public string EncoderSourceFormat { get; init; } = "";
    public string EncoderDestFormat { get; init; } = "";
    public string EncoderPathFile { get; init; } = "";
    public string Bitrate { get; init; } = "";
    public string Resample { get; init; } = "";

    /// <summary>Reads a description. An invalid one throws, with all its errors listed.</summary>
    public static MatchData Read(string json)
    {
        var values = new Dictionary<string, JsonElement>(StringComparer.OrdinalIgnoreCase);
        try
        {
            using var document = JsonDocument.Parse(json);
            if (document.RootElement.ValueKind != JsonValueKind.Object) throw new JsonException("it is no object");
            foreach (var member in document.RootElement.EnumerateObject()) values[member.Name] = member.Value.Clone();
        }
        catch (JsonException e) { throw new MatchDataException($"The match description is no JSON object: {e.Message}"); }

        var faults = new List<string>();

        string Text(string key)
        {
            if (values.TryGetValue(key, out var value) && value.ValueKind == JsonValueKind.String) return value.GetString()!;
            faults.Add($"\"{key}\" must be a text");
            return "";
        }

        string Spare(string key) => values.ContainsKey(key) ? Text(key) : "";

        int Number(string key, int least, int most)
        {
            if (int.TryParse(Text(key), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number)
                && number >= least && number <= most) return number;
            faults.Add($"\"{key}\" must be a number from {least} to {most}, as a text");
            return 0;
        }

        string[] Texts(string key) => Text(key).Split('/');

        var deck = values.GetValueOrDefault("Deck");
        if (deck.ValueKind != JsonValueKind.Object) faults.Add("\"Deck\" must be an object");
        var data = new MatchData
        {
            MatchId = Text("MatchId"),
            MatchType = (MatchType)Number("MatchType", 0, 2),
            SetupName = Text("SetupName"),
            Deck = deck.ValueKind == JsonValueKind.Object ? deck.GetRawText() : "{}",
            MapId = Number("MapId", int.MinValue, int.MaxValue),
            DataBaseAddress = Spare("DataBaseAddress"),
            OriginIp = Spare("OriginIp"),
            OriginPort = Number("OriginPort", 0, ushort.MaxValue),
            Port = Number("Port", 1, ushort.MaxValue),
            VoicePort = Number("VoicePort", 0, ushort.MaxValue),
            MaxPlayer = Number("MaxPlayer", 0, int.MaxValue),
            PlayersCount = Number("PlayersCount", 0, int.MaxValue),
            WatchMenUniqIds = Texts("WatchMenUniqIds"),
            WatchMenDeviceIds = values.ContainsKey("WatchMenDeviceIds") ? Texts("WatchMenDeviceIds") : [],
            deviceIds = Texts("deviceIds"),
            UniqIds = Texts("UniqIds"),
            DisplayNames = Texts("DisplayNames"),
            EncoderProgramName = Spare("EncoderProgramName"),
            EncoderSourceFormat = Spare("EncoderSourceFormat"),
            EncoderDestFormat = Spare("EncoderDestFormat"),
            EncoderPathFile = Spare("EncoderPathFile"),
            Bitrate = Spare("Bitrate"),
            Resample = Spare("Resample"),
        };
        if (faults.Count > 0) throw new MatchDataException($"The match description is wrong: {string.Join("; ", faults)}.");
        return data;
    }

    /// <summary>Writes the description as the load balancer does.</summary>
    public string Write()
    {
        static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);
        static string List(string[] texts) => string.Join('/', texts);
        using var memory = new MemoryStream();
        using (var json = new Utf8JsonWriter(memory))
        {
            json.WriteStartObject();
            json.WriteString("MatchId", MatchId);
            json.WriteString("MatchType", Number((int)MatchType));
            json.WriteString("SetupName", SetupName);
            json.WritePropertyName("Deck");
            json.WriteRawValue(Deck);
            json.WriteString("MapId", Number(MapId));
            json.WriteString("DataBaseAddress", DataBaseAddress);
            json.WriteString("OriginIp", OriginIp);
            json.WriteString("OriginPort", Number(OriginPort));
            json.WriteString("Port", Number(Port));
            json.WriteString("VoicePort", Number(VoicePort));
            json.WriteString("MaxPlayer", Number(MaxPlayer));
            json.WriteString("PlayersCount", Number(PlayersCount));
            json.WriteString("WatchMenUniqIds", List(WatchMenUniqIds));
            json.WriteString("WatchMenDeviceIds", List(WatchMenDeviceIds));
            json.WriteString("deviceIds", List(deviceIds));
            json.WriteString("UniqIds", List(UniqIds));
            json.WriteString("DisplayNames", List(DisplayNames));
            json.WriteString("EncoderProgramName", EncoderProgramName);
            json.WriteString("EncoderSourceFormat", EncoderSourceFormat);
            json.WriteString("EncoderDestFormat", EncoderDestFormat);
            json.WriteString("EncoderPathFile", EncoderPathFile);
            json.WriteString("Bitrate", Bitrate);
            json.WriteString("Resample", Resample);
            json.WriteEndObject();
        }
        return System.Text.Encoding.UTF8.GetString(memory.ToArray());
    }

    /// <summary>
    /// A password for moderators, sent in place of a device id. It is set on the server, not by the load balancer; without one, nobody can join this way.
    /// </summary>
    public string WatchManPass { get; init; } = "";

    /// <summary>
    /// Lets moderators stop the match between two states and continue it by hand, to examine it. Set on the server, and not for real matches.
    /// </summary>
    public bool MayBeHeld { get; init; }

    /// <summary>Whether a phone may join: its player or moderator is named, and its device matches if one is listed for him.</summary>
    public bool Admits(string uniqId, string deviceId)
    {
        // A moderator with the password can choose any id, and the server's program writes it into a line of its output for the services.
        if (uniqId.Length is 0 or > MessageUserConnectionData.LongestId || uniqId.Any(char.IsControl)) return false;
        return UniqIds.Contains(uniqId) ? IsListed(uniqId, deviceId, UniqIds, deviceIds) : IsWatchMan(uniqId, deviceId);
    }

    static bool IsListed(string uniqId, string deviceId, string[] ids, string[] devices)
    {
        var place = Array.IndexOf(ids, uniqId);
        // If the lists differ in length, their positions don't correspond.
        return place >= 0 && (devices.Length != ids.Length || devices[place].Length == 0 || devices[place] == deviceId);
    }

    /// <summary>The player's display name, if the description has one.</summary>
    public string? NameOf(string uniqId) =>
        // Names are separated by slashes: one with a slash in it would have shifted the others.
        DisplayNames.Length == UniqIds.Length && DisplayNames.ElementAtOrDefault(Array.IndexOf(UniqIds, uniqId)) is { Length: > 0 } name ? name : null;

    /// <summary>A player's look in the form in which phones send it; null if only his phone knows it.</summary>
    public CustomDynamicData[]? LookOf(string uniqId) => Looks.GetValueOrDefault(uniqId) is { } look
        ?
        [
            new(PublicDataKeys.Custom, look.Outfit), new(PublicDataKeys.MedalId, look.MedalId), new(PublicDataKeys.MedalLevel, look.MedalLevel),
            new(PublicDataKeys.DisplayNameColor, look.Years),
        ]
        : null;

    /// <summary>Whether a phone's player may moderate. Matches between strangers have no moderators of their own.</summary>
    public bool IsWatchMan(string uniqId, string deviceId) =>
        WatchManPass.Length > 0 && deviceId == WatchManPass || MatchType != MatchType.Random && IsListed(uniqId, deviceId, WatchMenUniqIds, WatchMenDeviceIds);

    /// <summary>Keeps the other values out of logs.</summary>
    public override string ToString() => $"match {MatchId}";
}

/// <param name="Years">Years since he joined the game, which decide the colour of his name.</param>
public sealed record PlayerLook(string Outfit, int MedalId = 0, int MedalLevel = 0, int Years = 0);

public sealed class MatchDataException(string message) : Exception(message);
