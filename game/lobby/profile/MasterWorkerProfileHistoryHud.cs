namespace Tarnwick.Lobby;

/// <summary>Shows other players' profiles.</summary>
public sealed class MasterWorkerProfileHistoryHud(UiContentProfileHistory otherProfileHistory) : MasterWorkerAsync
{
    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobShowOtherProfileHistory job) =>
        {
            await otherProfileHistory.Setup(job.ProfileInfo.Display);
            otherProfileHistory.Show();
        });
        MasterBroadcast.SubscripBroadcast(this, (SocialChangedEvent _) => otherProfileHistory.Relation.Refresh());
        return Task.CompletedTask;
    }
}
