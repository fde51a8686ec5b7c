namespace Tarnwick.Lobby.Balancer;

public sealed record ServerCreatedEvent(string MatchId) : IMasterWorkerArgs;

/// <param name="Data">Further entries for the match scene, all as texts, such as "MatchType" and "SetupId".</param>
public sealed record ServerReadyEvent(string MatchId, string Ip, int Port, int VoicePort, CustomDynamicData[] Data) : IMasterWorkerArgs;

/// <summary>Announces the match server that the load balancer starts for this player.</summary>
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
