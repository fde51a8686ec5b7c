namespace Tarnwick.Services;

/// <summary>What a member may do. Phones know the numbers.</summary>
enum LobbyStatus { Owner, Helper, Guest }

sealed class LobbyMember(Guest guest, LobbyStatus status)
{
    public const string Players = "Player", Moderators = "WatchMan";

    // Of all that a phone tells, this is meant for the others.
    static readonly string[] shown =
        ["MedalId", "MedalLevel", "Color", "Groups", "SelectedGroupId", "CharacterCustom", "VoiceChat", "CanSpeak"];

    readonly CustomDynamicDataHandler data = new(guest.Data.data.Where(static entry => shown.Contains(entry.key)));

    public Guest Guest => guest;
    public string Id => guest.UniqId;
    public string Name => guest.DisplayName;
    public string Group { get; set; } = Players;
    public LobbyStatus Status { get; set; } = status;

    /// <summary>An owner says so by starting the match.</summary>
    public bool IsReady { get => field || Status == LobbyStatus.Owner; set; }

    public LobbyPlayerInfo Info => new(Id, Name, data);

    public void Show(string key, DynamicVariable value)
    {
        if (shown.Contains(key)) data.Add(key, value);
    }

    public bool Outranks(LobbyMember other) => Status < LobbyStatus.Guest && Status < other.Status;
}
