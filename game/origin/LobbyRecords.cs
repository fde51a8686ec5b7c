namespace Tarnwick.Origin;

/// <summary>Why the load balancer refuses something in a custom lobby.</summary>
public enum CustomMatchErrors
{
    None, JoinLobbyWrongPassword, LobbyIsFull, JoinLobbyNotAllowed, LobbyIsInactive, JoinLobbyDuplicate, CantFindPlayer, CantFindLobby,
    PlayerIsInLobby, WrongGroup, NotAllowed, GroupNotValid, LobbyMinPlayersNotFill, PlayersAreLessThatDeckRoles,
    AllTablesAreTaken,
}

/// <summary>A lobby's settings.</summary>
public sealed record LobbySetting
{
    public MatchType Type;
    public string Setup = "";

    /// <summary>The roles that are dealt, as JSON.</summary>
    public string Deck = "";
    public string Segment = "";
    public int MapId, MaxPlayer, MinPlayer, MinWatchMan, MaxWatchMan;
    public bool HavePassword;

    /// <summary>Members know it, for their invitations: it must never be logged.</summary>
    public string Password = "";
    public bool HaveGroupLimit;

    /// <summary>The social group whose members may join, where there is a limit.</summary>
    public string TargetGroupLimit = "";
    public bool CanStart;

    // The compiler would print the password too.
    public override string ToString() => $"{Type} {Setup}";
}

/// <param name="Data">What the others are shown of him: his medal, his figure, whether he can be heard.</param>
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

/// <summary>The members of a lobby who sit together, such as "Player" or "WatchMan".</summary>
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
