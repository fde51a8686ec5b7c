namespace Tarnwick.Match.Net;

public readonly record struct GetEnvironmentDataMasterJob : IMasterJobArgs<GetEnvironmentDataMasterJobCallback>;

/// <summary>The match description, which only its server has, and the time of day at which that started.</summary>
public readonly record struct GetEnvironmentDataMasterJobCallback(MatchData? Data, TimeSpan CreationTime) : IMasterJobCallback;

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
        var created = Process.Date.TimeOfDay;
        Process.Has<MatchData>(out var data);
        MasterJobManager.SubscriptJob(this, (GetEnvironmentDataMasterJob _) => new GetEnvironmentDataMasterJobCallback(data, created));
        if (data is null) return Task.CompletedTask;
        ErrorLogger.Setup(data.MatchId);
        PublicData.Instance.dataHandler.Add("Port", data.Port);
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
