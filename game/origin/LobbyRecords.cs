namespace Tarnwick.Origin;

/// <summary>Reasons for which the load balancer refuses requests about friends' tables.</summary>
public enum CustomMatchErrors
{
    None, JoinLobbyWrongPassword, LobbyIsFull, JoinLobbyNotAllowed, LobbyIsInactive, JoinLobbyDuplicate, CantFindPlayer, CantFindLobby,
    PlayerIsInLobby, WrongGroup, NotAllowed, GroupNotValid, LobbyMinPlayersNotFill, PlayersAreLessThatDeckRoles,
    AllTablesAreTaken,
}

/// <summary>A lobby's settings.</summary>
public sealed record LobbySetting
{
    public const int MostModerators = 2;

    public MatchType Type;
    public string Setup = "";

    /// <summary>The deck as JSON.</summary>
    public string Deck = "";
    public string Segment = "";
    public int MapId, MaxPlayer, MinPlayer, MinWatchMan, MaxWatchMan;
    public bool HavePassword;

    /// <summary>Members know it, to invite others. It must never be logged.</summary>
    public string Password = "";
    public bool HaveGroupLimit;

    /// <summary>The social group whose members may join, if there is a limit.</summary>
    public string TargetGroupLimit = "";
    public bool CanStart;

    // The generated text would contain the password.
    public override string ToString() => $"{Type} {Setup}";
}

/// <param name="Data">What the other members see of him, such as his medal and figure.</param>
public readonly record struct LobbyPlayerInfo(string UniqId, string DisplayName, CustomDynamicDataHandler Data)
{
    public static void Travel(Wire wire, ref LobbyPlayerInfo player)
    {
        var (id, name, data) = wire.IsReading ? new("", "", new()) : player;
        wire.Text(ref id);
        wire.Text(ref name);
        wire.Data(data);
        player = new(id, name, data);
    }
}

/// <summary>A group of members with the same function, such as "Player" or "WatchMan".</summary>
public readonly record struct LobbyPlayerGroupInfo(string GroupName, LobbyPlayerInfo[] PlayerInfos, int MinCount, int MaxCount)
{
    internal static void Travel(Wire wire, ref LobbyPlayerGroupInfo group)
    {
        var (name, players, least, most) = wire.IsReading ? new("", [], 0, 0) : group;
        wire.Text(ref name);
        wire.Int(ref least);
        wire.Int(ref most);
        wire.List(ref players, 12, LobbyPlayerInfo.Travel);
        group = new(name, players, least, most);
    }
}
