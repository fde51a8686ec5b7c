namespace Tarnwick.Match.Net;

public readonly record struct GetEnvironmentDataMasterJob : IMasterJobArgs<GetEnvironmentDataMasterJobCallback>;

/// <summary>The match description, which only the match server has, and the time of day at which the server started.</summary>
public readonly record struct GetEnvironmentDataMasterJobCallback(MatchData? Data, TimeSpan CreationTime) : IMasterJobCallback;

public readonly record struct GetMatchIdMasterJob : IMasterJobArgs<GetMatchIdMasterJobCallback>;
public readonly record struct GetMatchIdMasterJobCallback(string MatchId) : IMasterJobCallback;

/// <summary>The match server has read its match description.</summary>
public sealed record GetDataEvent(MatchData Data) : IOptionalEvent;

/// <summary>Gives the match server's systems the load balancer's description of the match. Comes before everything that asks for it.</summary>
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
        PublicData.Instance.dataHandler.Add(PublicDataKeys.Port, data.Port);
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
