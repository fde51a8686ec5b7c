namespace Tarnwick.Match.Client;

public sealed record SyncDataEvent : IMasterWorkerArgs;

/// <summary>After it was started, regularly asks others to compare their data with the backend.</summary>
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
