namespace Tarnwick.Origin;

// Messages of the load balancer's protocol that this program never sends. Phones ignore them.

[Message("LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkers.Network.Messages.MessageServerDisconnectData", Direction.ToServer)]
public sealed class MessageServerDisconnectData : Message
{
    public string UniqId = "";

    public override void Travel(Wire wire) => wire.Text(ref UniqId);
}

[Message("LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkerMessages.ServerNetwork.MessageCloseSession", Direction.ToServer)]
public sealed class MessageCloseSession : Message
{
    public string MatchId = "";

    public override void Travel(Wire wire) => wire.Text(ref MatchId);
}

[Message("Assets.LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkers.Ping.Messages.MessagePingRequest", Direction.ToServer)]
public sealed class MessagePingRequest : Message
{
    public string Ping = "";

    public override void Travel(Wire wire) => wire.Text(ref Ping);
}

[Message("Assets.LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkers.Ping.Messages.MessagePingAnswer", Direction.ToServer)]
public sealed class MessagePingAnswer : Message
{
    public string MatchId = "";
    public bool GameStarted;
    public int PeersCount;

    public override void Travel(Wire wire)
    {
        wire.Text(ref MatchId);
        wire.Bool(ref GameStarted);
        wire.Int(ref PeersCount);
    }
}

[Message("ServerSide.LoadBalancing_Server.Scripts.MasterWorkers.NetworkClient.Messages.MessageServerConnectionData", Direction.ToServer)]
public sealed class MessageServerConnectionData : Message
{
    public string UniqId = "", DisplayName = "";

    public override void Travel(Wire wire)
    {
        wire.Text(ref UniqId);
        wire.Text(ref DisplayName);
    }
}

[Message("ServerSide.LoadBalancing_Player.Scripts.SyncFolder.MasterWorkers.Network.Messages.MessageClientPing", Direction.ToServer)]
public sealed class MessageClientPing : Message
{
    public bool Alive;

    public override void Travel(Wire wire) => wire.Bool(ref Alive);
}

[Message("ServerSide.LoadBalancing_Player.Scripts.SyncFolder.MasterWorkers.Network.Messages.MessageServerPing", Direction.ToPhone)]
public sealed class MessageServerPing : Message
{
    public bool Alive;

    public override void Travel(Wire wire) => wire.Bool(ref Alive);
}

/// <summary>A group of a lobby with its number of members.</summary>
public readonly record struct LobbyPlayerGroupNetworkInfo(string GroupName, int Min, int Max, int Cur)
{
    internal static void Travel(Wire wire, ref LobbyPlayerGroupNetworkInfo group)
    {
        var (name, least, most, present) = wire.IsReading ? new("", 0, 0, 0) : group;
        wire.Text(ref name);
        wire.Int(ref least);
        wire.Int(ref most);
        wire.Int(ref present);
        group = new(name, least, most, present);
    }
}

[Message("LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkerMessages.CustomMatch.MessageMatchPlayersChangedStart", Direction.ToPhone)]
public sealed class MessageMatchPlayersChangedStart : Message
{
    public LobbyPlayerGroupNetworkInfo[] Groups = [];

    public override void Travel(Wire wire) => wire.List(ref Groups, 16, LobbyPlayerGroupNetworkInfo.Travel);
}

[Message("LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkerMessages.CustomMatch.MessageMatchPlayersChangedEnd", Direction.ToPhone)]
public sealed class MessageMatchPlayersChangedEnd : Message
{
    public Dictionary<string, string> Joined = [], Leaved = [];
    public bool Kicked;

    public override void Travel(Wire wire)
    {
        wire.Map(ref Joined, 8, LobbyFields.Text, LobbyFields.Text);
        wire.Map(ref Leaved, 8, LobbyFields.Text, LobbyFields.Text);
        wire.Bool(ref Kicked);
    }
}

[Message("LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkers.InProgressMatches.Messages.MessageAgentLeavedMatch", Direction.ToPhone)]
public sealed class MessageAgentLeavedMatch : Message
{
    public string UniqId = "", MatchId = "";

    public override void Travel(Wire wire)
    {
        wire.Text(ref UniqId);
        wire.Text(ref MatchId);
    }
}
