namespace Tarnwick.Match.Client;

public sealed record SyncDataEvent : IMasterWorkerArgs;

/// <summary>Reminds others of its scene to compare what they know with the backend, once it was begun.</summary>
public sealed class MasterWorkerSyncData : MasterWorkerAsync
{
    const double Interval = 30;

    public readonly MasterWorkerEvent<SyncDataEvent> onSyncDataEvent = new();

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    public void SyncDataWithDataBase() => onSyncDataEvent.Raise(new());

    public void Begin() => Run(async me =>
    {
        while (true)
        {
            await me.Seconds(Interval);
            SyncDataWithDataBase();
        }
    });
}
