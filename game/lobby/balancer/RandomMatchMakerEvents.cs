namespace Tarnwick.Lobby.Balancer;

/// <param name="Deck">The match's deck as JSON.</param>
/// <param name="QueuePrediction">Seconds that the player will probably wait.</param>
public sealed record PlayerAddedToMatchMakerSuccessEvent(int MapId, string Deck, float QueuePrediction, float FastQueuePrediction)
    : IMasterWorkerArgs;
public sealed record PlayerAddedToMatchMakerFailedEvent : IMasterWorkerArgs;
public sealed record PlayerRemovedToMatchMakerSuccessEvent : IMasterWorkerArgs;
public sealed record PlayerRemovedToMatchMakerFailedEvent : IMasterWorkerArgs;
public sealed record QueueMessageReceivedEvent(string UniqId, string DisplayName, int MapId, string Message) : IMasterWorkerArgs;
public sealed record QueuePlayerCountChangedEvent(int MapId, int Count) : IMasterWorkerArgs;

/// <param name="Outfits">The outfits of the waiting players.</param>
public sealed record QueueCompanyChangedEvent(string[] Outfits) : IMasterWorkerArgs;
