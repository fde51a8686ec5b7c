namespace Tarnwick.Match.Systems;

/// <summary>Shows the match's announcements to the players. A phone repeats the server's.</summary>
public sealed class MasterWorkerPopup : MasterWorkerNetworkAsync
{
    public readonly MasterWorkerEvent<CreateCustomPopupEvent> onCreateCustomPopupEvent = new();
    public readonly MasterWorkerEvent<CreateCustomPopupForPlayerEvent> onCreateCustomPopupForPlayerEvent = new();

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobCreateCustomPopup job) =>
        {
            await CreateCustomPopup(job.Title, job.Info);
        });
        MasterJobManager.SubscriptJob(this, async (MasterJobCreateCustomPopupForSpecificPlayer job) =>
        {
            await onCreateCustomPopupForPlayerEvent.RaiseAndBroadcast(new(job.ControllerId, job.Info, job.Title));
        });
        return Task.CompletedTask;
    }

    public Task CreateCustomPopup(string title, string info) => onCreateCustomPopupEvent.RaiseAndBroadcast(new(info, title));
}
