namespace Tarnwick.Framework;

/// <summary>Takes popups from anywhere in the program, and keeps them until a scene can show them. It outlives all scenes.</summary>
public sealed class MasterWorkerPopupMaster : MasterWorkerAsync
{
    readonly List<PopupMasterRequest> popups = [];

    /// <summary>Title and text for popups that blame the player's internet; empty if that is the only possible reason.</summary>
    public Func<string[]> Silence { get; init; } = static () => [];

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobAddPopupMaster job) =>
        {
            var blamesInternet = job is { PopupName: nameof(VellErrorCode.PostFailed) or nameof(VellErrorCode.ErrorInAccess), RTexts: null or [] };
            var request = new PopupMasterRequest(blamesInternet ? job with { RTexts = Silence() } : job);
            popups.Add(request);
            await MasterJobManager.DoJob(new MasterJobCheckPopupQueue());
            return new MasterJobAddPopupMasterCallback(request);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobCatchPopupMasters _) =>
        {
            PopupMasterRequest[] caught = [.. popups];
            popups.Clear();
            return new MasterJobCatchPopupMastersCallback(caught);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobRemovePopupMaster job) => Remove(new(job.Names)));
        MasterJobManager.SubscriptJob(this, (MasterJobWithdrawPopup job) =>
            Remove(new(request => request == job.Request, AlsoShown: true)));
        return Task.CompletedTask;
    }

    /// <summary>A popup waits either here or, once a scene has taken it, there.</summary>
    Task Remove(MasterJobRemoveQueuedPopups job)
    {
        popups.RemoveAll(job.Which);
        return MasterJobManager.DoJob(job);
    }
}
