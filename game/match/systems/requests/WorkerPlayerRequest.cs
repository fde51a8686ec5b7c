namespace Tarnwick.Match.Systems;

/// <summary>What a player asks of another at the moment.</summary>
public sealed class WorkerPlayerRequest(IEntity entity) : BaseEntityWorker(entity)
{
    /// <summary>His request was set, or cleared.</summary>
    public readonly Signal<SetPlayerRequestEvent> OnRequestSet = new();

    /// <summary>All requests are being cleared.</summary>
    public readonly Signal OnRequestsReset = new();

    public IPlayerRequest? Request { get; private set; }

    /// <summary>Who was told of it.</summary>
    public SyncInfo CurrentSync { get; private set; } = SyncInfo.Everybody;

    public void SetRequest(IPlayerRequest? request, SyncInfo syncInfo)
    {
        (Request, CurrentSync) = (request, syncInfo);
        OnRequestSet.Raise(new(Entity, request, syncInfo));
    }
}
