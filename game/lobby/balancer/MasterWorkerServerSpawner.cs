namespace Tarnwick.Lobby.Balancer;

public sealed record ServerCreatedEvent(string MatchId) : IMasterWorkerArgs;

/// <param name="Data">What the match scene must know besides, all of it as texts: "MatchType", "SetupId" and more.</param>
public sealed record ServerReadyEvent(string MatchId, string Ip, int Port, int VoicePort, CustomDynamicData[] Data) : IMasterWorkerArgs;

/// <summary>Tells the lobby about the match server that the load balancer starts for this player.</summary>
public sealed class MasterWorkerServerSpawner : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<ServerCreatedEvent> onServerCreatedEvent = new();
    public readonly MasterWorkerEvent<ServerReadyEvent> onServerReadyEvent = new();

    public override Task ActiveMasterWorker() => Task.CompletedTask;
}

public sealed class MasterWorkerLinkServerSpawner : MasterWorkerLink<MasterWorkerServerSpawner>
{
    public required INetworkTransportIp Origin { get; init; }

    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageSessionCreated>(this, created => Worker.onServerCreatedEvent.Raise(new(created.MatchId)));
        MessageManager.SubscribeReusable<MessageServerReady>(this, ready =>
            Worker.onServerReadyEvent.Raise(new(ready.MatchId, ready.Ip.Length > 0 ? ready.Ip : Origin.Ip, ready.Port, ready.VoicePort, ready.Datas)));
    }
}
