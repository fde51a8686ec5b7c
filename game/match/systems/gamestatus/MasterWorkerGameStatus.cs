namespace Tarnwick.Match.Systems;

/// <summary>A short text that tells every phone what is happening in the match. A phone repeats the server's.</summary>
public sealed class MasterWorkerGameStatus : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<GameStatusChangedEvent> onGameStatusChangedEvent = new();
    public readonly MasterWorkerEvent<StatusMessageChangedEvent> onStatusMessageChangedEvent = new();
    public readonly MasterWorkerEvent<GameVisualEffectChangedEvent> onGameStatusVisualEffectChange = new();

    string message = "";

    /// <summary>The text with which the present part of the match began. The morning has none.</summary>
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

    /// <summary>Shows an effect once on every screen. Returning phones don't get it.</summary>
    public void OnGameStatusVisualEffectChange(GameVisualEffectTag tag) =>
        onGameStatusVisualEffectChange.RaiseAndBroadcast(new(tag)).Detach(this);
}
