namespace Tarnwick.Match.Systems;

/// <summary>Knows where players stand when a script has moved them from their seats.</summary>
public sealed class MasterWorkerMovement : MasterWorkerNetworkAsync, IEntityHandlerMasterWorker
{
    public readonly MasterWorkerEvent<EventEntityPositionChanged> EventEntityPositionChanged = new();

    public void AddEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerMovement>(entity, out var worker)) return;
        worker.OnPositionChanged.Add(EventEntityPositionChanged.Announce);
        AddToWorkers(worker, entity.EntityId);
    }

    public void RemoveEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerMovement>(entity, out var worker)) return;
        worker.OnPositionChanged.Remove(EventEntityPositionChanged.Announce);
        RemoveToWorkers(entity.EntityId);
    }

    public void UpdatePositions(params EntityMovementInfo[] infos)
    {
        foreach (var info in infos) FindWorkerWithId<WorkerMovement>(info.EntityId)?.UpdatePosition(info.Position, info.Rotation, info.Scale);
    }
}

/// <summary>Takes positions from the server on a phone.</summary>
public sealed class MasterWorkerLinkMovement : MasterWorkerLink<MasterWorkerMovement>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageEntityPositionChanged>(this, told => Worker.UpdatePositions(told.Info));
        MessageManager.SubscribeReusable<MessageEntityPositionSync>(this, told => Worker.UpdatePositions(told.Infos));
    }
}

/// <summary>Tells every phone where the players stand.</summary>
public sealed class MasterWorkerLinkMovementNetwork : MatchNews
{
    public void OnEntityPositionChanged(EventEntityPositionChanged moved) => TellAll(new MessageEntityPositionChanged { Info = Of(moved.Entity) });

    public override async Task BringUpToDate(Player player)
    {
        var players = (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(true))).Players;
        Tell(player.ConnectionId, new MessageEntityPositionSync { Infos = [.. players.Select(static other => Of(other.Entity))] });
    }

    static EntityMovementInfo Of(IEntity entity) => new()
    {
        EntityId = entity.EntityId, Position = entity.PlayerPosition(), Rotation = entity.PlayerRotation(), Scale = entity.PlayerScale(),
    };
}
