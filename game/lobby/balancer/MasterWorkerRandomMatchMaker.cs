namespace Tarnwick.Lobby.Balancer;

/// <summary>A phone's view of the random queue that the load balancer keeps.</summary>
public sealed class MasterWorkerRandomMatchMaker : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<PlayerAddedToMatchMakerSuccessEvent> onAddToMatchMakerSuccessEvent = new();
    public readonly MasterWorkerEvent<PlayerAddedToMatchMakerFailedEvent> onAddToMatchMakerFailedEvent = new();
    public readonly MasterWorkerEvent<PlayerRemovedToMatchMakerSuccessEvent> onRemoveToMatchMakerSuccessEvent = new();
    public readonly MasterWorkerEvent<PlayerRemovedToMatchMakerFailedEvent> onRemoveToMatchMakerFailedEvent = new();
    public readonly MasterWorkerEvent<QueueMessageReceivedEvent> onReceivedMessageInQueue = new();
    public readonly MasterWorkerEvent<QueuePlayerCountChangedEvent> onQueuePlayerCountChangedEvent = new();

    public readonly MasterWorkerEvent<QueueCompanyChangedEvent> onQueueCompanyChangedEvent = new();

    bool inQueue;

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobIsPlayerInMatchQueue _) => new MasterJobIsPlayerInMatchQueueCallback(inQueue));
        MasterJobManager.SubscriptJob(this, (MasterJobSendMessageToQueue job) =>
        {
            SendMessageToQueue(job).Detach(this);
        });
        return Task.CompletedTask;
    }

    // Listeners may still ask for the previous state.

    public void AddToMatchMakerSuccess(PlayerAddedToMatchMakerSuccessEvent added)
    {
        onAddToMatchMakerSuccessEvent.Raise(added);
        inQueue = true;
    }

    public void RemoveToMatchMakerSuccess()
    {
        onRemoveToMatchMakerSuccessEvent.Raise(new());
        inQueue = false;
    }

    static async Task SendMessageToQueue(MasterJobSendMessageToQueue line)
    {
        var judged = await MasterJobManager.DoJob(new MasterJobFilter(FilterType.Text, new TextFilterArgs(line.Message)));
        if (judged.Result is not TextFilterCallback text) throw new InvalidOperationException("Without a text filter no text can be sent.");
        await MasterJobManager.DoJob(new MasterJobSendCustomCommand(line.UniqId, CustomCommandNames.SendMessageToRandom,
            new("MapId", line.MapId), new("DisplayName", line.DisplayName), new("Message", text.FilteredStatement)));
    }
}

public sealed class MasterWorkerLinkRandomMatchMaker : MasterWorkerLink<MasterWorkerRandomMatchMaker>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessagePlayerAddedToMatchMakerSuccess>(this, added =>
            Worker.AddToMatchMakerSuccess(new(added.Id, added.Deck, added.QueuePrediction, added.FastQueuePrediction)));
        MessageManager.SubscribeReusable<MessagePlayerAddedToMatchMakerFailed>(this, _ =>
            Worker.onAddToMatchMakerFailedEvent.Raise(new()));
        MessageManager.SubscribeReusable<MessagePlayerRemovedToMatchMakerSuccess>(this, _ => Worker.RemoveToMatchMakerSuccess());
        MessageManager.SubscribeReusable<MessagePlayerRemovedToMatchMakerFailed>(this, _ =>
            Worker.onRemoveToMatchMakerFailedEvent.Raise(new()));
        MessageManager.SubscribeReusable<MessageReceivedMessageFromRandomMatch>(this, said =>
            Worker.onReceivedMessageInQueue.Raise(new(said.UniqId, said.DisplayName, said.MapId, said.Message)));
        MessageManager.SubscribeReusable<MessageQueuePlayerCountChangedEvent>(this, changed =>
            Worker.onQueuePlayerCountChangedEvent.Raise(new(changed.MapId, changed.Count)));
        MessageManager.SubscribeReusable<MessageQueueCompany>(this, company => Worker.onQueueCompanyChangedEvent.Raise(new(company.Outfits)));
    }

    /// <summary>A lost connection also ends the waiting.</summary>
    public void DisconnectCallback(NetworkConnectionDisconnected _) => Worker.RemoveToMatchMakerSuccess();
}
