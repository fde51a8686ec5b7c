namespace Tarnwick.Backend;

public static partial class VellApi
{
    /// <summary>Loads the open friends' tables.</summary>
    public static Task<VellGetLobbiesJobCallback> GetLobbies(int numberOfLobbies) => Ask(new VellGetLobbiesJob(numberOfLobbies));

    /// <summary>The backend's list of running matches as text; "Err" after a failure.</summary>
    public static async Task<string> GetInProgressMatches() => (await Ask(new MasterJobGetInProgressMatches())).Result;
}

/// <summary>A friends' table before the match: its owner, its deck, who may join, and whether there is room.</summary>
/// <param name="Ip">Address of its load balancer.</param>
/// <param name="Color">Years since the owner joined the game.</param>
/// <param name="Deck">The deck as JSON. Players make decks, so the text can contain anything.</param>
/// <param name="Groups">The owner's social groups as JSON.</param>
public sealed record LobbyInfo(
    string LobbyName, string LobbyId, [Key("match_maker_ip")] string Ip, [Key("match_maker_player_port")] int Port, string OwnerId, string OwnerName,
    [Key("owner_medal_id")] int MedalId, [Key("owner_medal_level")] int MedalLevel, [Key("owner_color")] int Color, [Key("min_players")] int MinPlayer,
    [Key("max_players")] int MaxPlayer, [Key("current_players_number")] int CurrentPlayer, [Key("max_watchman")] int MaxWatchMan,
    [Key("current_watchman_number")] int CurrentWatchMan, bool HavePassword, bool HaveGroupLimit, string TargetGroupLimit, string SetupId,
    [Key("custom_deck")] string Deck, string Groups = "", string SelectedGroupId = "");

public readonly record struct MasterJobGetInProgressMatches : IMasterJobArgs<MasterJobGetInProgressMatchesCallback>;
public readonly record struct MasterJobGetInProgressMatchesCallback(string Result) : IMasterJobCallback;

public readonly record struct VellGetLobbiesJob(int NumberOfLobbies) : IMasterJobArgs<VellGetLobbiesJobCallback>;
public readonly record struct VellGetLobbiesJobCallback(bool Success, VellErrorCode ErrorCode, [Key("lobbies")] JsonArray Told) : IVellAnswer
{
    /// <summary>The tables, without unreadable ones.</summary>
    public LobbyInfo[] Lobbies => [.. Records.Readable<LobbyInfo>(Told ?? [])];
}
