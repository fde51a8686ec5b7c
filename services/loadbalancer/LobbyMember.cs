using System.Text;

namespace Tarnwick.Services;

/// <summary>What a member may do. Phones know the numbers.</summary>
enum LobbyStatus { Owner, Helper, Guest }

sealed class LobbyMember(Guest guest, LobbyStatus status)
{
    public const string Players = "Player", Moderators = "WatchMan";

    /// <summary>
    /// Of all that a phone tells, this is meant for the others, and up to so many bytes: everybody is told of all members at once, and what
    /// can't be sent would keep all of them from hearing who is there.
    /// </summary>
    static readonly Dictionary<string, int> shown = new()
    {
        ["MedalId"] = 0, ["MedalLevel"] = 0, ["Color"] = 0, ["VoiceChat"] = 0, ["CanSpeak"] = 0,
        ["Groups"] = 8000, ["SelectedGroupId"] = 100, ["CharacterCustom"] = MessageUserConnectionData.LongestCustom,
    };

    readonly CustomDynamicDataHandler data = new(guest.Data.data.Where(static entry => IsShown(entry.key, entry.value)).DistinctBy(static entry => entry.key));

    public Guest Guest => guest;
    public string Id => guest.UniqId;
    public string Name => guest.DisplayName;
    public string Group { get; set; } = Players;
    public LobbyStatus Status { get; set; } = status;

    /// <summary>An owner says so by starting the match.</summary>
    public bool IsReady { get => field || Status == LobbyStatus.Owner; set; }

    public LobbyPlayerInfo Info => new(Id, Name, data);

    static bool IsShown(string key, DynamicVariable value) => shown.TryGetValue(key, out var most) && Encoding.UTF8.GetByteCount(value.stringValue) <= most;

    public void Show(string key, DynamicVariable value)
    {
        if (IsShown(key, value)) data.Add(key, value);
    }

    public bool Outranks(LobbyMember other) => Status < LobbyStatus.Guest && Status < other.Status;
}
