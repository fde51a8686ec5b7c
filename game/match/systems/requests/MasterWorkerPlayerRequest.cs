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

    /// <summary>Sets a player's request. An unknown kind clears those that he has.</summary>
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
        if (TakeAnswered(entityId, acceptorControllerId) is not { Status: not RequestStatus.Accepted } request) return;
        // Only one challenge is granted in a speech, and its player has already been told.
        if (request is ChallengeRequest && (await MasterJobManager.DoJob(new MasterJobGetSpeakChallenger())).Player is not null) return;
        await request.Accept(
        [
            .. data, new("EntityId", entityId), new("ControllerId", request.RequestMakerControllerId), new("AcceptorId", acceptorControllerId),
        ]);
        await TellAcceptance(FindWorkerWithId<WorkerPlayerRequest>(entityId)!.Entity, request);
    }

    /// <summary>Names the player who holds the request. That needn't be the one who made it: an offer by night doesn't say from whom it comes.</summary>
    Task TellAcceptance(IEntity holder, IPlayerRequest request) =>
        onPlayerRequestAcceptEvent.RaiseAndBroadcast(new(holder.ControllerId, holder.EntityId, request.RequestId, true, request.SyncInfo));

    public async Task RejectPlayerRequest(int entityId, string acceptorControllerId, params CustomDynamicData[] data)
    {
        if (TakeAnswered(entityId, acceptorControllerId) is { } request) await request.Reject(data);
    }

    /// <summary>Finds the request that a player answers. A popup covers the others, and closes with its answer.</summary>
    IPlayerRequest? TakeAnswered(int entityId, string acceptorControllerId)
    {
        var requests = FindWorkerWithId<WorkerPlayerRequest>(entityId)?.Requests;
        var answered = requests?.Where(request => request.RequestAcceptor == acceptorControllerId)
            .OrderBy(static request => request.RequestType).LastOrDefault();
        if (answered?.RequestType == RequestType.Popup) requests!.Remove(answered);
        return answered;
    }

    public Task StartToSpeak(int entityId, string controllerId, bool challengePermision, IReadOnlyDictionary<string, int> challengeData) =>
        onStartActiveRequestEvent.RaiseAndBroadcast(new(entityId, controllerId, true, challengePermision, challengeData));

    /// <summary>Clears the challenges of the last speech. Other requests wait on for their answers, as the next speech may be short.</summary>
    public async Task EndSpeech()
    {
        await onPlayerRequestsResetEvent.RaiseAndBroadcast(new());
        foreach (var worker in GetAllWorkers<WorkerPlayerRequest>())
        {
            // A challenge took the place of the other request on phones. Where there was none, they still show that.
            if (worker.Requests.RemoveAll(static request => request is ChallengeRequest) == 0 && worker.Request is not null) continue;
            worker.SetRequest(worker.Request, worker.CurrentSync);
            if (worker.Request is { Status: RequestStatus.Accepted } promised) await TellAcceptance(worker.Entity, promised);
        }
    }

    public async Task ResetAllRequests()
    {
        await onPlayerRequestsResetEvent.RaiseAndBroadcast(new());
        foreach (var worker in GetAllWorkers<WorkerPlayerRequest>())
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
