namespace Tarnwick.Lobby.Balancer;

/// <summary>Leads the player from the lobby to his match. Everything that the match scene needs is put on the blackboard.</summary>
public sealed class MasterWorkerMatchMaker : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<BeforeLoadMatchEvent> onBeforeLoadMatchEvent = new();
    public readonly MasterWorkerEvent<LoadMatchEvent> onLoadMatchEvent = new();

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobConnectToGame job) =>
        {
            LoadMatchCallback(job.Port, job.VoicePort, job.Ip, job.MatchId, job.Datas);
        });
        return Task.CompletedTask;
    }

    public void LoadMatchCallback(int serverPort, int voicePort, string serverIp, string matchId, CustomDynamicData[] datas) =>
        LoadMatch(serverPort, voicePort, serverIp, matchId, datas).Detach(this);

    async Task LoadMatch(int serverPort, int voicePort, string serverIp, string matchId, CustomDynamicData[] datas)
    {
        var known = PublicData.Instance.dataHandler;
        known.Add(PublicDataKeys.WatchManPass, "");
        // Added first, so that no entry from the server can replace the address.
        foreach (var entry in datas) known.Add(entry.key, entry.value.stringValue);
        known.Add(PublicDataKeys.Ip, serverIp);
        known.Add(PublicDataKeys.Port, serverPort);
        known.Add(PublicDataKeys.VoicePort, voicePort);
        known.Add(PublicDataKeys.MatchId, matchId);
        known.Add(PublicDataKeys.Channel, matchId);
        await onBeforeLoadMatchEvent.RaiseAndBroadcast(new());
        await onLoadMatchEvent.RaiseAndBroadcast(new());
        Count(known.Find(PublicDataKeys.MatchMakerTypeConnection) is { } way ? (EnumConnectMatchType)way.value.intValue : null,
            known.Float(PublicDataKeys.RandomMatchMakeTime));
    }

    /// <param name="way">Null if the player didn't come by the load balancer. Returning to a match isn't counted.</param>
    /// <param name="since">When the player joined the queue.</param>
    static void Count(EnumConnectMatchType? way, float since)
    {
        if (way is EnumConnectMatchType.Random) EventTracerExtensions.AddEvent("ScoreMatch Found", "Queue Time", (float)GameProcess.Current.Time - since);
        else if (way is EnumConnectMatchType.Custom) EventTracerExtensions.AddEvent("ScoreMatch Found");
        else if (way is null) EventTracerExtensions.AddEvent("Reconnect a Match");
    }
}

/// <summary>Hears that the match server is ready.</summary>
public sealed class MasterWorkerLinkMatchMaker : MasterWorkerLink<MasterWorkerMatchMaker>
{
    public void ServerReadyCallback(ServerReadyEvent ready) =>
        Worker.LoadMatchCallback(ready.Port, ready.VoicePort, ready.Ip, ready.MatchId, ready.Data);
}
