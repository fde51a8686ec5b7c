namespace Tarnwick.Match.Systems;

/// <summary>Data of the match that several rules need and that belong to no player.</summary>
public sealed class MasterWorkerInGameData : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<InGameDataChangedEvent> dataChangedEvent = new();

    public CustomDynamicDataHandler dataHandler { get; } = new();

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobAddInGameData job) =>
        {
            dataHandler.Add(job.Key, job.Value);
            dataChangedEvent.Raise(new([.. dataHandler.data]));
        });
        MasterJobManager.SubscriptJob(this, (MasterJobGetInGameData job) => new MasterJobGetInGameDataCallback(dataHandler.Find(job.Key)?.value));
        return Task.CompletedTask;
    }

    /// <summary>Replaces all data on a phone.</summary>
    public void SetData(CustomDynamicData[] data)
    {
        dataHandler.Replace(data);
        dataChangedEvent.Announce(new([.. dataHandler.data]));
    }
}

public sealed record InGameDataChangedEvent(CustomDynamicData[] Data) : IMasterWorkerArgs;

/// <summary>A player who has joined was told these data.</summary>
public sealed record InGameDataSyncForPlayerEvent(string UniqueId, CustomDynamicData[] Data) : IOptionalEvent;

/// <summary>Takes data from the server on a phone.</summary>
public sealed class MasterWorkerLinkInGameData : MasterWorkerLink<MasterWorkerInGameData>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageInGameDataChanged>(this, message => Worker.SetData(message.Data));
        MessageManager.SubscribeReusable<MessageInGameDataSyncForPlayer>(this, message => Worker.SetData(message.Data));
    }
}

/// <summary>Tells phones only whether the Mafia has negotiated. The rest would show who has shot, and whose gun was real.</summary>
public sealed class MasterWorkerLinkInGameDataNetwork : MatchNews
{
    CustomDynamicData[] told = [];

    public void InGameDataChangedCallback(InGameDataChangedEvent changed)
    {
        if (told.Length > 0 || changed.Data.GetData(InGameDataData.NEGOTIATED) is not { } negotiated) return;
        told = [negotiated];
        TellAll(new MessageInGameDataChanged { Data = told });
    }

    public override Task BringUpToDate(Player player)
    {
        if (told.Length == 0) return Task.CompletedTask;
        Tell(player.ConnectionId, new MessageInGameDataSyncForPlayer { Data = told });
        return MasterBroadcast.Broadcast(new InGameDataSyncForPlayerEvent(player.ConnectionId, told));
    }
}
