namespace Tarnwick.Origin;

/// <summary>A running match that can be watched.</summary>
/// <param name="Ip">Empty if it is the load balancer that sends this.</param>
/// <param name="AgentDisplayNames">Agents who are already watching.</param>
public sealed record InProgressMatchInfo(string MatchId, MatchType Type, string Ip, int Port, string[] AgentDisplayNames);

/// <summary>Tells a player that he may watch matches.</summary>
[Message("LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkers.InProgressMatches.Messages.MessageAgentAdded", Direction.ToPhone)]
public sealed class MessageAgentAdded : Message
{
    public string UniqId = "";
    public int Level;

    public override void Travel(Wire wire)
    {
        wire.Text(ref UniqId);
        wire.Int(ref Level);
    }
}

[Message("LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkers.InProgressMatches.Messages.MessageAgentRemoved", Direction.ToPhone)]
public sealed class MessageAgentRemoved : Message
{
    public string UniqId = "";

    public override void Travel(Wire wire) => wire.Text(ref UniqId);
}

[Message("LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkers.InProgressMatches.Messages.MessageAgentRefreshMatches", Direction.ToPhone)]
public sealed class MessageAgentRefreshMatches : Message
{
    public InProgressMatchInfo[] Infos = [];

    public override void Travel(Wire wire) => wire.List(ref Infos, 18, static (Wire wire, ref InProgressMatchInfo info) =>
    {
        var (id, type, ip, port, agents) = wire.IsReading ? new("", default, "", 0, []) : info;
        wire.Text(ref id);
        wire.Enum(ref type);
        wire.Text(ref ip);
        wire.Int(ref port);
        wire.Texts(ref agents);
        if (wire.IsReading) info = new(id, type, ip, port, agents);
    });
}
