namespace Tarnwick.Match.Systems;

/// <summary>Tells players about the requests that concern them.</summary>
public sealed class MasterWorkerLinkPlayerRequestNetwork : MatchNews
{
    public void SetPlayerRequestCallback(SetPlayerRequestEvent told)
    {
        Tell(told.SyncInfo, new MessageSetPlayerRequest
        {
            EntityId = told.Entity.EntityId,
            ControllerId = told.Entity.ControllerId,
            RequestId = told.Request?.RequestId ?? -1,
            RequestAcceptor = told.Request?.RequestAcceptor ?? "",
            SyncTargetType = told.SyncInfo.SyncTarget,
            RequestMakerControllerIds = told.SyncInfo.TargetIds,
            Data = told.Request is { } request ? [.. request.Handler.data] : null,
        });
    }

    /// <summary>Tells each of the other players how many challenges he has left.</summary>
    public void ActiveRequestCallback(StartActveRequestEvent told)
    {
        if (!told.ChallengePermision) return;
        foreach (var (id, left) in told.ChallengeData)
            if (id != told.ControllerId)
                Tell(id, new MessageActiveChallengeRequest { ControllerId = id, NumberOfLegalChallenge = left, Active = told.Active });
    }

    public void DeActiveRequestCallback(EndActiveRequestEvent told)
    {
        TellAll(new MessageActiveChallengeRequest());
    }

    public void AcceptRequestCallback(AcceptRequestEvent told)
    {
        Tell(told.SyncInfo, new MessageRequestAcception { EntityId = told.EntityId, ControllerId = told.ControllerId, RequestId = told.RequestId });
    }

    public override async Task BringUpToDate(Player player)
    {
        MessageRequestAcception? accepted = null;
        foreach (var other in (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players)
        {
            if (other.Entity.FindWorker<WorkerPlayerRequest>() is not { Request: { } request, CurrentSync: var told }) continue;
            if (told.SyncTarget != SyncTargetType.Global && !told.TargetIds.Contains(player.ConnectionId)) continue;
            Tell(player.ConnectionId, new MessageSetPlayerRequest
            {
                EntityId = request.RequestTargetEntityId,
                ControllerId = other.ConnectionId,
                RequestId = request.RequestId,
                RequestAcceptor = request.RequestAcceptor,
                Data = [.. request.Handler.data],
            });
            if (request.Status == RequestStatus.Accepted)
                accepted = new() { EntityId = request.RequestTargetEntityId, ControllerId = other.ConnectionId, RequestId = request.RequestId };
        }
        // Accepting a request cancels the others.
        if (accepted is not null) Tell(player.ConnectionId, accepted);
    }
}
