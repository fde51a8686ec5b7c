namespace Tarnwick.Match.Systems;

/// <summary>A player's present requests: a challenge to the speaker, and one that outlasts the speech. Phones show the latest.</summary>
public sealed class WorkerPlayerRequest(IEntity entity) : BaseEntityWorker(entity)
{
    /// <summary>The request was set or cleared.</summary>
    public readonly Signal<SetPlayerRequestEvent> OnRequestSet = new();

    public readonly Signal OnRequestsReset = new();

    /// <summary>The latest comes last.</summary>
    public List<IPlayerRequest> Requests { get; } = [];
    public IPlayerRequest? Request => Requests.LastOrDefault();

    /// <summary>The players who were told of the latest request.</summary>
    public SyncInfo CurrentSync => Request?.SyncInfo ?? SyncInfo.Everybody;

    /// <summary>Sets a request in place of the previous one of its sort; null clears both.</summary>
    public void SetRequest(IPlayerRequest? request, SyncInfo syncInfo)
    {
        Requests.RemoveAll(old => request is null || old is ChallengeRequest == request is ChallengeRequest);
        if (request is not null) Requests.Add(request);
        OnRequestSet.Raise(new(Entity, request, syncInfo));
    }
}
