namespace Tarnwick.Match.Client;

/// <summary>This phone's moderator can't pause the match any longer.</summary>
public sealed record PauseEndedEvent : IMasterWorkerArgs;

/// <summary>Shows everybody that a moderator has paused the match, and for how long. A returning phone shows it within a second.</summary>
public sealed class MasterWorkerPauseManager(PausePanel panel) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    public readonly MasterWorkerEvent<PauseEndedEvent> onPauseEndedEvent = new();

    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, async (TimerChangedEvent told) =>
        {
            if (panel.Active = told.TimerTag == TimerTag.Extra) (panel.Left, panel.IsModerators) = (told.Timer, await Moderators.IsModerator(OwnerId));
        });
        MasterBroadcast.SubscripBroadcast(this, async (TimerEndsEvent told) =>
        {
            panel.Active = false;
            if (told.TimerTag == TimerTag.Extra && await Moderators.IsModerator(OwnerId)) await onPauseEndedEvent.RaiseAndBroadcast(new());
        });
        return Task.CompletedTask;
    }
}
