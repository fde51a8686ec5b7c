namespace Tarnwick.Match.Systems;

/// <summary>Knows what the match is doing, in a few words for every phone. A phone's copy repeats what the server's announces.</summary>
public sealed class MasterWorkerGameStatus : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<GameStatusChangedEvent> onGameStatusChangedEvent = new();
    public readonly MasterWorkerEvent<StatusMessageChangedEvent> onStatusMessageChangedEvent = new();
    public readonly MasterWorkerEvent<GameVisualEffectChangedEvent> onGameStatusVisualEffectChange = new();

    string message = "";

    /// <summary>What the present part of the match was called when it began. The morning has no words.</summary>
    public GameStatusChangedEvent? Part { get; private set; }

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobChangeStatus job) =>
        {
            OnGameStatusChangedCallback(job.Tag, job.Message);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobChangeStatusMessage job) =>
        {
            OnStatusMessageChangedCallback(job.Message);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobChangeStatusVisualEffect job) =>
        {
            OnGameStatusVisualEffectChange(job.Tag);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobGetCurrentGameSatus _) =>
            new MasterJobGetCurrentGameSatusCallback(Part?.Tag ?? GameStatusTag.None, message));
        return Task.CompletedTask;
    }

    public void OnGameStatusChangedCallback(GameStatusTag tag, string message)
    {
        (Part, this.message) = (new(tag, message), message);
        onGameStatusChangedEvent.RaiseAndBroadcast(Part).Detach(this);
    }

    public void OnStatusMessageChangedCallback(string message)
    {
        this.message = message;
        onStatusMessageChangedEvent.RaiseAndBroadcast(new(message)).Detach(this);
    }

    public void BeginDay() => (Part, message) = (null, "");

    /// <summary>Lets every screen do something once; nobody remembers it.</summary>
    public void OnGameStatusVisualEffectChange(GameVisualEffectTag tag) =>
        onGameStatusVisualEffectChange.RaiseAndBroadcast(new(tag)).Detach(this);
}
