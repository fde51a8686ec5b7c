namespace Tarnwick.Lobby;

/// <summary>A friends' table as the load balancer last described it. Each change creates a new record, and everything is shown again.</summary>
public sealed record FriendsTable(string Id, string Name, LobbySetting Setting)
{
    public const string Players = "Player", Moderators = "WatchMan";

    /// <summary>Ranks of members. Regulars have none.</summary>
    public const int Owner = 0, Helper = 1, Guest = 2;

    public LobbyPlayerGroupInfo[] Groups { get; init; } = [];
    public CustomDynamicDataHandler Data { get; init; } = new();
    public IReadOnlyDictionary<string, int> Statuses { get; init; } = new Dictionary<string, int>();
    public IReadOnlyDictionary<string, bool> Ready { get; init; } = new Dictionary<string, bool>();

    /// <summary>Must be sent with commands that need a rank.</summary>
    public string Key { get; init; } = "";

    /// <summary>Whether its match is starting.</summary>
    public bool IsStarted { get; init; }

    public bool IsMuted => Data.Bool("MutePlayers");
    public bool IsForTalk => Setting.Setup == "JustChatting";
    public bool IsReady => Ready.Values.All(static ready => ready);
    public int PlayerCount => In(Players).Length;

    /// <summary>Id of the owner; empty until it is known.</summary>
    public string OwnerId => Statuses.FirstOrDefault(static member => member.Value == Owner).Key ?? "";

    /// <summary>The table's deck; null if it can't be read, because a player may have made it.</summary>
    public DeckInformation? Deck { get; private init; } = DeckInformation.TryRead(Setting.Deck);

    public LobbyPlayerInfo[] In(string group) => Array.Find(Groups, one => one.GroupName == group).PlayerInfos ?? [];

    public string GroupOf(string id) => Array.Find(Groups, group => Array.Exists(group.PlayerInfos, player => player.UniqId == id)).GroupName ?? Players;

    public string NameOf(string id) => Groups.SelectMany(static group => group.PlayerInfos).FirstOrDefault(player => player.UniqId == id).DisplayName ?? "";

    /// <summary>A member's rank; guest until it is known.</summary>
    public int StatusOf(string id) => Statuses.GetValueOrDefault(id, Guest);

    public FriendsTable With(LobbySetting changed) => this with { Setting = changed, Deck = DeckInformation.TryRead(changed.Deck) };

    public FriendsTable With(LobbyPlayerInfo[] changed) => this with
    {
        Groups =
        [
            .. Groups.Select(group => group with
            {
                PlayerInfos = [.. group.PlayerInfos.Select(player =>
                    Array.Find(changed, one => one.UniqId == player.UniqId) is { UniqId: not null } news ? news : player)],
            }),
        ],
    };
}
