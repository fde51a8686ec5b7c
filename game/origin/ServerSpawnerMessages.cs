namespace Tarnwick.Origin;

/// <summary>A server for the player's match is starting.</summary>
[Message("LoadBalancing_Origin.Scripts.MasterWorkers.ServerSpawner.Messages.MessageSessionCreated", Direction.ToPhone)]
public sealed class MessageSessionCreated : Message
{
    public string MatchId = "";

    public override void Travel(Wire wire) => wire.Text(ref MatchId);
}

/// <summary>The server of the player's match is ready.</summary>
[Message("LoadBalancing_Origin.Scripts.MasterWorkers.ServerSpawner.Messages.MessageServerReady", Direction.ToPhone)]
public sealed class MessageServerReady : Message
{
    public string MatchId = "";

    /// <summary>Empty for a server on the same machine as the load balancer, whose address the phone already knows.</summary>
    public string Ip = "";

    public int Port, VoicePort;

    /// <summary>Only texts are sent.</summary>
    public CustomDynamicData[] Datas = [];

    public override void Travel(Wire wire)
    {
        wire.Text(ref MatchId);
        wire.Text(ref Ip);
        wire.Int(ref Port);
        wire.Int(ref VoicePort);
        wire.List(ref Datas, 8, static (Wire wire, ref CustomDynamicData entry) =>
        {
            var (key, value) = wire.IsReading ? ("", "") : (entry.key, entry.value.stringValue);
            wire.Text(ref key);
            wire.Text(ref value);
            if (wire.IsReading) entry = new(key, value);
        });
    }
}

[Message("Assets.LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkerMessages.ServerSpawner.MessageFailedToJoinMatch", Direction.ToPhone)]
public sealed class MessageFailedToJoinMatch : Message
{
    public string UniqId = "", MatchId = "";

    public override void Travel(Wire wire)
    {
        wire.Text(ref UniqId);
        wire.Text(ref MatchId);
    }
}

/// <summary>Asks the phone to close the connection.</summary>
[Message("LoadBalancing_Origin.Scripts.SyncFolder.MasterWorkers.Network.Messages.MessageClientDisconnectData", Direction.ToPhone)]
public sealed class MessageClientDisconnectData : Message
{
    /// <summary>Reason: the same player has connected from another window.</summary>
    public const int OtherWindow = 1;

    public int Reason;

    public override void Travel(Wire wire) => wire.Int(ref Reason);
}
