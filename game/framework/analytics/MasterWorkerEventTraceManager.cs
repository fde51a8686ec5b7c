namespace Tarnwick.Framework;

/// <summary>Sends all events for the analytics service.</summary>
public sealed class MasterWorkerEventTraceManager : MasterWorkerAsync
{
    public AnalyticsClient client { get; init; } = new();

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobAddEventTracer job) => client.ReportEvent(job.EventName, job.Custom));
        Run(async me =>
        {
            await me.Seconds(1);
            EventTracerExtensions.AddEvent("OpenApp");
        });
        Process.Ended.Add(Close);
        return Task.CompletedTask;
    }

    protected override void OnDestroyed()
    {
        Process.Ended.Remove(Close);
        base.OnDestroyed();
    }

    void Close()
    {
        EventTracerExtensions.AddEvent("CloseApp");
        client.Finish();
    }
}
