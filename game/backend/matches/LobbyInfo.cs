namespace Tarnwick.Backend;

public static partial class VellApi
{
    /// <summary>The tables that players have laid for matches of their own.</summary>
    public static Task<VellGetLobbiesJobCallback> GetLobbies(int numberOfLobbies) => Ask(new VellGetLobbiesJob(numberOfLobbies));

    /// <summary>The backend's list of running matches as text; "Err" without an answer.</summary>
    public static async Task<string> GetInProgressMatches() => (await Ask(new MasterJobGetInProgressMatches())).Result;
}

/// <summary>A table of somebody's own, before the match: whose it is, what will be played there, who may sit down, and whether there is room.</summary>
/// <param name="Ip">Where the load balancer is that keeps it.</param>
/// <param name="Color">For how many years the owner has been coming.</param>
/// <param name="Deck">The roles as JSON. Players make decks, so it may be anything.</param>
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
    /// <summary>The tables, without those that can't be read.</summary>
    public LobbyInfo[] Lobbies => [.. Records.Readable<LobbyInfo>(Told ?? [])];
}
