namespace Tarnwick.Match.Systems;

/// <summary>Tells the phones concerned who asks what of whom.</summary>
public sealed class MasterWorkerLinkPlayerRequestNetwork : MasterWorkerLink<MasterWorkerNetworkManager>
{
    public void SetPlayerRequestCallback(SetPlayerRequestEvent told)
    {
        if (!Worker.IsServer) return;
        Worker.LinesHandler.SendSync(new MessageSetPlayerRequest
        {
            EntityId = told.Entity.EntityId,
            ControllerId = told.Entity.ControllerId,
            RequestId = told.Request?.RequestId ?? -1,
            RequestAcceptor = told.Request?.RequestAcceptor ?? "",
            SyncTargetType = told.SyncInfo.SyncTarget,
            RequestMakerControllerIds = told.SyncInfo.TargetIds,
            Data = told.Request is { } request ? [.. request.Handler.data] : null,
        }, told.SyncInfo);
    }

    /// <summary>Each other player learns how often he may still challenge.</summary>
    public void ActiveRequestCallback(StartActveRequestEvent told)
    {
        if (!Worker.IsServer || !told.ChallengePermision) return;
        foreach (var (id, left) in told.ChallengeData)
            if (id != told.ControllerId)
                Worker.LinesHandler.SendToPlayer(id, new MessageActiveChallengeRequest { ControllerId = id, NumberOfLegalChallenge = left, Active = told.Active });
    }

    public void DeActiveRequestCallback(EndActiveRequestEvent told)
    {
        if (Worker.IsServer) Worker.LinesHandler.SendToGlobal(new MessageActiveChallengeRequest());
    }

    public void AcceptRequestCallback(AcceptRequestEvent told)
    {
        if (!Worker.IsServer) return;
        Worker.LinesHandler.SendSync(new MessageRequestAcception { EntityId = told.EntityId, ControllerId = told.ControllerId }, told.SyncInfo);
    }
}
