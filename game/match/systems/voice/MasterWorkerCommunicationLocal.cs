namespace Tarnwick.Match.Systems;

/// <summary>Decides on the server who may speak, who hears, and in which room; a phone keeps what it is told of its own player.</summary>
public sealed class MasterWorkerCommunicationLocal : MasterWorkerNetworkAsync, IEntityHandlerMasterWorker
{
    public readonly MasterWorkerEvent<CommunicationIoSetedEvent> onCommunicateIOSetEvent = new();

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobSetEnablePlayerSpeaker job) => { Of(job.EntityId)?.Change(deaf: !job.Active); });
        MasterJobManager.SubscriptJob(this, (MasterJobSetEnablePlayerMicrophone job) => { Of(job.Entity)?.Change(mute: !job.Active); });
        MasterJobManager.SubscriptJob(this, (MasterJobSetPlayerRoomName job) => { Of(job.EntityId)?.Change(roomName: job.RoomName); });
        MasterJobManager.SubscriptJob(this, (MasterJobMutePlayer job) => { Of(job.EntityId)?.Change(mute: true); });
        MasterJobManager.SubscriptJob(this, (MasterJobUnMutePlayer job) => { Of(job.EntityId)?.Change(mute: false); });
        MasterJobManager.SubscriptJob(this, (MasterJobReverseMicStatus job) =>
        {
            if (Of(job.EntityId) is { } worker) worker.Change(mute: !worker.IsMute);
            else Process.Log.Error("Worker comm is NULLLL", $"{job.EntityId}");
        });
        MasterJobManager.SubscriptJob(this, (MasterJobMuteAllPlayers _) => { SetEnableAllIo(deaf: false, mute: true); });
        MasterJobManager.SubscriptJob(this, (MasterJobGetEntitiesMuteStatus _) =>
            new MasterJobGetEntitiesMuteStatusCallback(GetAllWorkers<WorkerCommunicate>()));
        return Task.CompletedTask;
    }

    public void AddEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerCommunicate>(entity, out var worker)) return;
        worker.OnSeted.Add(Announce);
        AddToWorkers(worker, entity.EntityId);
    }

    public void RemoveEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerCommunicate>(entity, out var worker)) return;
        worker.OnSeted.Remove(Announce);
        RemoveToWorkers(entity.EntityId);
    }

    void Announce(CommunicationIoSetedEvent told)
    {
        // On the server, only the player's own phone is told.
        if (IsServer) onCommunicateIOSetEvent.Raise(told);
        else onCommunicateIOSetEvent.Announce(told);
    }

    public WorkerCommunicate? Of(int entityId) => FindWorkerWithId<WorkerCommunicate>(entityId);

    public WorkerCommunicate? Of(string controllerId)
    {
        foreach (var worker in Workers.Values)
            if (worker.Entity.ControllerId == controllerId) return (WorkerCommunicate)worker;
        return null;
    }

    public void SetEnableAllIo(bool deaf, bool mute)
    {
        foreach (var worker in GetAllWorkers<WorkerCommunicate>()) worker.Set(deaf, mute);
    }

    public void SetEnableToIdsIo(int[] ids, bool deaf, bool mute)
    {
        foreach (var id in ids) Of(id)?.Set(deaf, mute);
    }

    /// <summary>Mutes or unmutes everybody regardless of buffs.</summary>
    public void SetPermanentAllMute(bool deaf, bool mute)
    {
        foreach (var worker in GetAllWorkers<WorkerCommunicate>()) worker.SetPermanent(deaf, mute);
    }
}

/// <summary>On the server, mutes players where a match always does; on a phone, follows the server.</summary>
public sealed class MasterWorkerLinkCommunicationLocal : MasterWorkerLink<MasterWorkerCommunicationLocal>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageSetCommunicationIo>(this, message =>
            Worker.Of(message.EntityId)?.Set(message.Speaker, message.Microphone, message.RoomName));
        if (!Worker.IsServer)
        {
            MasterBroadcast.SubscripBroadcast(this, (GameOveredEvent _) => { Worker.SetPermanentAllMute(deaf: false, mute: true); });
            return;
        }
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent turn) =>
        {
            // A moderator's penalty holds as long as everybody sees it.
            if (Worker.Of(turn.EntityId) is { } speaker)
                speaker.Set(deaf: false, mute: speaker.Entity.FindWorker<WorkerStatusEffect>()?.HaveStatusEffect(StatusEffectsData.MUTEPLAYER) == true);
        });
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerEndEvent turn) => { Worker.Of(turn.EntityId)?.Set(deaf: false, mute: true); });
        MasterBroadcast.SubscripBroadcast(this, (TimerEndsEvent timer) =>
        {
            if (timer.TimerTag is TimerTag.PreGame or TimerTag.Extra) Worker.SetEnableAllIo(deaf: false, mute: true);
        });
    }

    public void OnPlayerDeadCallback(PlayerDeadEvent dead) => Worker.Of(dead.EntityID)?.Set(deaf: false, mute: true);
}

/// <summary>Tells each phone about its own player. As this is repeated each second, a returning phone needs nothing more.</summary>
public sealed class MasterWorkerLinkCommunicationLocalNetwork : MatchNews
{
    public void OnCommunicateIOSetCallback(CommunicationIoSetedEvent told) => Tell(told.Entity.ControllerId, new MessageSetCommunicationIo
    {
        EntityId = told.Entity.EntityId, Speaker = told.Speaker, Microphone = told.Microphone, RoomName = told.RoomName,
    });
}
