namespace Tarnwick.Match.Client;

/// <summary>
/// Takes what any part of the phone wants to tell the player, and keeps it until a scene can show it. It outlives all scenes.
/// </summary>
public sealed class MasterWorkerPopupMaster : MasterWorkerAsync
{
    readonly List<PopupMasterRequest> popups = [];

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobAddPopupMaster job) =>
        {
            var request = new PopupMasterRequest(job);
            popups.Add(request);
            await MasterJobManager.DoJob(new MasterJobCheckPopupQueue());
            return new MasterJobAddPopupMasterCallback(request);
        }, hardLink: true);
        MasterJobManager.SubscriptJob(this, (MasterJobCatchPopupMasters _) =>
        {
            PopupMasterRequest[] caught = [.. popups];
            popups.Clear();
            return new MasterJobCatchPopupMastersCallback(caught);
        }, hardLink: true);
        MasterJobManager.SubscriptJob(this, async (MasterJobRemovePopupMaster job) =>
        {
            popups.RemoveAll(job.Names);
            await MasterJobManager.DoJob(new MasterJobRemoveQueuedPopups(job.Names));
            return new PopupJobCallback();
        }, hardLink: true);
        return Task.CompletedTask;
    }
}
