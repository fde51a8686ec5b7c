namespace Tarnwick.Match.Client;

/// <summary>Shows everybody that a moderator holds the match, and for how long. A phone that comes back meanwhile shows it with the next second.</summary>
public sealed class MasterWorkerPauseManager(PausePanel panel) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, async (TimerChangedEvent told) =>
        {
            if (panel.Active = told.TimerTag == TimerTag.Extra) (panel.Left, panel.IsModerators) = (told.Timer, await Moderators.IsModerator(OwnerId));
        });
        MasterBroadcast.SubscripBroadcast(this, (TimerEndsEvent _) => { panel.Active = false; });
        return Task.CompletedTask;
    }
}
