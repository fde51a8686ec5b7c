namespace Tarnwick.Match.Systems;

/// <summary>Keeps the requests that players send each other. A phone repeats what the server announces.</summary>
public sealed class MasterWorkerPlayerRequest : MasterWorkerNetworkAsync, IEntityHandlerMasterWorker
{
    public readonly MasterWorkerEvent<StartActveRequestEvent> onStartActiveRequestEvent = new();
    public readonly MasterWorkerEvent<SetPlayerRequestEvent> onPlayerRequestSetEvent = new();
    public readonly MasterWorkerEvent<EndActiveRequestEvent> onPlayerRequestsResetEvent = new();
    public readonly MasterWorkerEvent<AcceptRequestEvent> onPlayerRequestAcceptEvent = new();

    // Scripts that run after an answer. The player who asked is self, the one who answered is the target.

    public BranchList m_PlayerVoteRequestAccepted { get; set; } = [];
    public BranchList m_PlayerChallengeAccepted { get; set; } = [];
    public BranchList m_PlayerDualAccepted { get; set; } = [];
    public BranchList m_PlayerDualRejected { get; set; } = [];

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobSetPlayerRequest job) => new MasterJobSetPlayerRequestCallback(
            await SetPlayerRequest(job.EntityId, job.RequestExecutor, job.RequestAcceptor, job.RequestId, job.SyncInfo, job.Data)));
        MasterJobManager.SubscriptJob(this, (MasterJobGetAllRequests _) => new MasterJobGetAllRequestsCallback(
            [new ChallengeRequest(), new NegotiateRequest(), new PlayerVoteRequest(), new PlayerDualRequest()]));
        MasterJobManager.SubscriptJob(this, async (MasterJobSetAnswerPlayerRequest job) =>
        {
            if (job.Accept) await AcceptPlayerRequest(job.EntityId, job.AcceptorId, job.Data);
            else await RejectPlayerRequest(job.EntityId, job.AcceptorId, job.Data);
            return new MasterJobSetAnswerPlayerRequestCallback(true);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobResetPlayerRequest job) => RemoveRequest(job.ControllerId));
        MasterJobManager.SubscriptJob(this, async (MasterJobResetPlayersRequests _) => await ResetAllRequests());
        MasterJobManager.SubscriptJob(this, async (MasterJobPlayerRequestAccepted job) =>
        {
            await RunReaction(job.PlayerRequest, job.PlayerRequest switch
            {
                PlayerVoteRequest => m_PlayerVoteRequestAccepted,
                ChallengeRequest => m_PlayerChallengeAccepted,
                PlayerDualRequest => m_PlayerDualAccepted,
                _ => [],
            });
        });
        MasterJobManager.SubscriptJob(this, async (MasterJobPlayerRequestRejected job) =>
        {
            if (job.PlayerRequest is PlayerDualRequest) await RunReaction(job.PlayerRequest, m_PlayerDualRejected);
        });
        return Task.CompletedTask;
    }

    async Task RunReaction(IPlayerRequest request, BranchList reaction)
    {
        var maker = (await MasterJobManager.DoJob(new MasterJobGetPlayer(request.RequestMakerControllerId))).Player;
        var acceptor = (await MasterJobManager.DoJob(new MasterJobGetPlayer(request.RequestAcceptor))).Player;
        if (maker is not null && acceptor is not null) await reaction.Run(new(maker.Entity.TargetObject, acceptor.Entity.TargetObject), this).IgnoreErrors();
    }

    public void AddEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerPlayerRequest>(entity, out var worker)) return;
        worker.OnRequestSet.Add(onPlayerRequestSetEvent.Announce);
        AddToWorkers(worker, entity.EntityId);
    }

    public void RemoveEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerPlayerRequest>(entity, out var worker)) return;
        worker.OnRequestSet.Remove(onPlayerRequestSetEvent.Announce);
        RemoveToWorkers(entity.EntityId);
    }

    /// <summary>Sets a player's request in place of his previous one. An unknown kind only clears that.</summary>
    public Task<IPlayerRequest?> SetPlayerRequest(
        int entityId, string makerControllerId, string acceptorControllerId, int requestId, SyncInfo syncInfo, CustomDynamicData[] data)
    {
        var request = PlayerRequest.Create(requestId);
        request?.Init(entityId, makerControllerId, acceptorControllerId, syncInfo, data);
        FindWorkerWithId<WorkerPlayerRequest>(entityId)?.SetRequest(request, syncInfo);
        return Task.FromResult(request);
    }

    /// <summary>Accepts a request for the player whose answer counts. Everybody who was told of the request learns of it.</summary>
    public async Task AcceptPlayerRequest(int entityId, string acceptorControllerId, params CustomDynamicData[] data)
    {
        if (Asked(entityId, acceptorControllerId) is not { Status: not RequestStatus.Accepted } request) return;
        // Only one challenge is granted in a speech, and its player has already been told.
        if (request is ChallengeRequest && (await MasterJobManager.DoJob(new MasterJobGetSpeakChallenger())).Player is not null) return;
        await request.Accept(
        [
            .. data, new("EntityId", entityId), new("ControllerId", request.RequestMakerControllerId), new("AcceptorId", acceptorControllerId),
        ]);
        // The player who holds the request. That needn't be the one who made it: an offer by night doesn't say from whom it comes.
        var holder = FindWorkerWithId<WorkerPlayerRequest>(entityId)!.Entity.ControllerId;
        await onPlayerRequestAcceptEvent.RaiseAndBroadcast(new(holder, entityId, true, request.SyncInfo));
    }

    public async Task RejectPlayerRequest(int entityId, string acceptorControllerId, params CustomDynamicData[] data)
    {
        if (Asked(entityId, acceptorControllerId) is { } request) await request.Reject(data);
    }

    IPlayerRequest? Asked(int entityId, string acceptorControllerId) =>
        FindWorkerWithId<WorkerPlayerRequest>(entityId)?.Request is { } request && request.RequestAcceptor == acceptorControllerId ? request : null;

    public Task StartToSpeak(int entityId, string controllerId, bool challengePermision, IReadOnlyDictionary<string, int> challengeData) =>
        onStartActiveRequestEvent.RaiseAndBroadcast(new(entityId, controllerId, true, challengePermision, challengeData));

    public Task ResetAllRequests() => Reset(static _ => true);

    /// <summary>Clears the challenges of the last speech. Other requests wait on for their answers, as the next speech may be short.</summary>
    public Task EndSpeech() => Reset(static request => request is not (PlayerVoteRequest or PlayerDualRequest));

    async Task Reset(Func<IPlayerRequest?, bool> which)
    {
        await onPlayerRequestsResetEvent.RaiseAndBroadcast(new());
        foreach (var worker in GetAllWorkers<WorkerPlayerRequest>().Where(worker => which(worker.Request)))
        {
            worker.OnRequestsReset.Raise();
            // Sent to everybody, because the request may have replaced one that others knew of.
            worker.SetRequest(null, SyncInfo.Everybody);
        }
    }

    /// <summary>Clears offers by night, which end with it.</summary>
    public void EndOffers()
    {
        foreach (var worker in GetAllWorkers<WorkerPlayerRequest>())
            if (worker.Request is NegotiateRequest) worker.SetRequest(null, worker.CurrentSync);
    }

    public void RemoveRequest(string makerControllerId)
    {
        if (GetAllWorkers<WorkerPlayerRequest>().FirstOrDefault(worker => worker.Request?.RequestMakerControllerId == makerControllerId) is { } worker)
            worker.SetRequest(null, worker.CurrentSync);
    }
}
