namespace Tarnwick.Match.Net;

public readonly record struct GetEnvironmentDataMasterJob : IMasterJobArgs<GetEnvironmentDataMasterJobCallback>;

/// <summary>The match description, and the time of day at which its server started.</summary>
public readonly record struct GetEnvironmentDataMasterJobCallback(MatchData Data, TimeSpan CreationTime) : IMasterJobCallback;

public readonly record struct GetMatchIdMasterJob : IMasterJobArgs<GetMatchIdMasterJobCallback>;
public readonly record struct GetMatchIdMasterJobCallback(string MatchId) : IMasterJobCallback;

/// <summary>The server knows its match.</summary>
public sealed record GetDataEvent(MatchData Data) : IMasterWorkerArgs;

/// <summary>Tells the systems of a match server what the load balancer said about the match. It comes before everything that asks.</summary>
public sealed class MasterWorkerEnvironmentData : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<GetDataEvent> onGetDataEvent = new();

    public override Task ActiveMasterWorker()
    {
        if (!Process.Has<MatchData>(out var data)) return Task.CompletedTask;
        var created = Process.Date.TimeOfDay;
        ErrorLogger.Setup(data.MatchId);
        PublicData.Instance.dataHandler.Add(PublicDataKeys.Port, data.Port);
        MasterJobManager.SubscriptJob(this, (GetEnvironmentDataMasterJob _) => new GetEnvironmentDataMasterJobCallback(data, created));
        MasterJobManager.SubscriptJob(this, (GetMatchIdMasterJob _) => new GetMatchIdMasterJobCallback(data.MatchId));
        Announce(data).Detach(this);
        return Task.CompletedTask;
    }

    async Task Announce(MatchData data)
    {
        await Wait.Milliseconds(100);
        await onGetDataEvent.RaiseAndBroadcast(new(data));
    }
}
