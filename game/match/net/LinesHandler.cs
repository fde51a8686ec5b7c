namespace Tarnwick.Match.Net;

public enum LineName { Global, Mafia, Self }

/// <summary>A group of connections that get the same messages.</summary>
public sealed class Line(LineName tag)
{
    readonly List<int> peers = [];

    public LineName Tag => tag;
    public IReadOnlyList<int> PeerList => peers;

    public void AddPeer(int peer)
    {
        if (!peers.Contains(peer)) peers.Add(peer);
    }

    public void RemovePeer(int peer) => peers.Remove(peer);
    public bool Contains(int peer) => peers.Contains(peer);
}

/// <summary>A player's connection, and the line for messages to his side.</summary>
public sealed class PlayerLine
{
    public PlayerLine(string ownerId, int peer, Line primaryLine)
    {
        OwnerId = ownerId;
        Peer = peer;
        PrimaryLine = primaryLine;
        SecondaryLine.AddPeer(peer);
    }

    public string OwnerId { get; }
    public int Peer { get; }
    public Line PrimaryLine { get; set; }

    /// <summary>The line for messages to this player alone.</summary>
    public Line SecondaryLine { get; } = new(LineName.Self);
}

public enum SyncTargetType { Global, Player }

/// <summary>The audience of a piece of news.</summary>
public sealed record SyncInfo(SyncTargetType SyncTarget, string[] TargetIds)
{
    public static readonly SyncInfo Everybody = new(SyncTargetType.Global, []);

    public static SyncInfo Only(params string[] ids) => new(SyncTargetType.Player, ids);

    /// <summary>The audience that a phone asks for: one player, or everybody. Any other wish means nobody.</summary>
    public static SyncInfo Of(CustomDynamicDataHandler wish) =>
        (SyncTargetType)wish.Int("SyncType") is var target and not SyncTargetType.Player ? new(target, []) : Only(wish.Text("SyncTarget"));
}

/// <summary>Sends messages to players by controller id: to one, to a side or to all. On a phone the server is the only member.</summary>
public sealed class LinesHandler(IEndpoint? netManager = null)
{
    readonly Line globalLine = new(LineName.Global);
    readonly Line mafiaLine = new(LineName.Mafia);
    readonly Dictionary<string, PlayerLine> players = [];

    public Line GlobalLine => globalLine;

    /// <summary>Puts a player on the global line, and removes his earlier connection from all lines.</summary>
    public void SetupPlayer(string controllerId, int peer)
    {
        if (players.Remove(controllerId, out var before)) Leave(before.Peer);
        players[controllerId] = new(controllerId, peer, globalLine);
        globalLine.AddPeer(peer);
    }

    public void DropPlayer(int peer)
    {
        if (FindPlayerLine(peer) is { } gone) players.Remove(gone.OwnerId);
        Leave(peer);
    }

    void Leave(int peer)
    {
        globalLine.RemovePeer(peer);
        mafiaLine.RemovePeer(peer);
    }

    public void AddMafia(string controllerId)
    {
        if (Known(controllerId) is { } player) mafiaLine.AddPeer(player.Peer);
    }

    public void RemoveMafia(string controllerId)
    {
        if (Known(controllerId) is { } player) mafiaLine.RemovePeer(player.Peer);
    }

    PlayerLine? Known(string controllerId)
    {
        var player = FindPlayerLine(controllerId);
        if (player is null) GameProcess.Current.Log.Warning("Line Null", controllerId);
        return player;
    }

    public void ChangePlayerLine(string ownerId, LineName line)
    {
        if (FindPlayerLine(ownerId) is not { } player) return;
        player.PrimaryLine = line switch
        {
            LineName.Global => globalLine,
            LineName.Mafia => mafiaLine,
            LineName.Self => player.SecondaryLine,
            _ => player.PrimaryLine,
        };
    }

    public PlayerLine? FindPlayerLine(string controllerId) => players.GetValueOrDefault(controllerId);

    public PlayerLine? FindPlayerLine(int peer) => players.Values.FirstOrDefault(player => player.Peer == peer);

    public void SendToGlobal(Message packet) => Send(packet, globalLine);

    public void SendToPlayer(string ownerId, Message packet)
    {
        if (FindPlayerLine(ownerId) is { } player) Send(packet, player.SecondaryLine);
    }

    public void SendToPlayers(string[] ids, Message packet)
    {
        foreach (var id in ids) SendToPlayer(id, packet);
    }

    public void SendToPrimaryLine(string ownerId, Message packet)
    {
        if (FindPlayerLine(ownerId) is { } player) Send(packet, player.PrimaryLine);
        else GameProcess.Current.Log.Warning("Player Line is null", ownerId);
    }

    public void SendSync(Message packet, SyncInfo syncInfo)
    {
        if (syncInfo.SyncTarget == SyncTargetType.Global) SendToGlobal(packet);
        else if (syncInfo.SyncTarget == SyncTargetType.Player) SendToPlayers(syncInfo.TargetIds, packet);
    }

    void Send(Message packet, Line line)
    {
        if (netManager is null) return;
        foreach (var peer in line.PeerList.ToArray()) MessageManager.SendPacketToTarget(packet, peer, netManager);
    }
}
