using System.Text;

namespace Tarnwick.Services;

/// <summary>A member's rank. Phones know the numbers.</summary>
enum LobbyStatus { Owner, Helper, Guest }

sealed class LobbyMember
{
    public const string Players = "Player", Moderators = "WatchMan";

    /// <summary>
    /// The member's data that others are sent, with the most bytes of each: all members are sent in one message, which must not become too long.
    /// </summary>
    static readonly Dictionary<string, int> shown = new()
    {
        ["MedalId"] = 0, ["MedalLevel"] = 0, ["Color"] = 0, ["VoiceChat"] = 0, ["CanSpeak"] = 0,
        ["Groups"] = 8000, ["SelectedGroupId"] = 100, ["CharacterCustom"] = MessageUserConnectionData.LongestCustom,
    };

    /// <summary>Entries that a phone may change while its player is in the lobby.</summary>
    static readonly string[] changing = ["VoiceChat", "CanSpeak", "CharacterCustom"];

    readonly CustomDynamicDataHandler data;

    public LobbyMember(Guest guest, LobbyStatus status) : this(guest.UniqId, guest.DisplayName, guest.Data.data) => (Guest, Status) = (guest, status);

    /// <param name="outfit">The regular's clothes, as JSON.</param>
    public LobbyMember(Regular regular, string outfit) : this(regular.UniqId, regular.DisplayName, [new("VoiceChat", true), new("CharacterCustom", outfit)]) =>
        (Regular, IsReady) = (regular, true);

    LobbyMember(string id, string name, IEnumerable<CustomDynamicData> told)
    {
        Id = id;
        Name = name;
        data = new(told.Where(static entry => IsShown(entry.key, entry.value)).DistinctBy(static entry => entry.key));
    }

    /// <summary>Null for a regular, who has no phone.</summary>
    public Guest? Guest { get; }
    public Regular? Regular { get; }
    public string Id { get; }
    public string Name { get; }
    public string Group { get; set; } = Players;
    public LobbyStatus Status { get; set; } = LobbyStatus.Guest;

    /// <summary>The owner counts as ready: he starts the match.</summary>
    public bool IsReady { get => field || Status == LobbyStatus.Owner; set; }

    public LobbyPlayerInfo Info => new(Id, Name, data);

    static bool IsShown(string key, DynamicVariable value) => shown.TryGetValue(key, out var most) && Encoding.UTF8.GetByteCount(value.stringValue) <= most;

    public void Show(string key, DynamicVariable value)
    {
        // Only what he owns counts, whatever his phone says.
        if (key == "CharacterCustom" && Guest?.Look is { } look) value = look.Outfit;
        if (changing.Contains(key) && IsShown(key, value)) data.Add(key, value);
    }

    public bool Outranks(LobbyMember other) => Status < LobbyStatus.Guest && Status < other.Status;
}
