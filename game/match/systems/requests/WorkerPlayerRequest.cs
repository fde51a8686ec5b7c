namespace Tarnwick.Match.Systems;

/// <summary>A player's present request.</summary>
public sealed class WorkerPlayerRequest(IEntity entity) : BaseEntityWorker(entity)
{
    /// <summary>The request was set or cleared.</summary>
    public readonly Signal<SetPlayerRequestEvent> OnRequestSet = new();

    public readonly Signal OnRequestsReset = new();

    public IPlayerRequest? Request { get; private set; }

    /// <summary>The players who were told of the request.</summary>
    public SyncInfo CurrentSync { get; private set; } = SyncInfo.Everybody;

    public void SetRequest(IPlayerRequest? request, SyncInfo syncInfo)
    {
        (Request, CurrentSync) = (request, syncInfo);
        OnRequestSet.Raise(new(Entity, request, syncInfo));
    }
}
