namespace Tarnwick.Match.Systems;

/// <summary>A player asks something, or no longer.</summary>
public sealed record SetPlayerRequestEvent(IEntity Entity, IPlayerRequest? Request, SyncInfo SyncInfo) : IMasterWorkerArgs;

/// <summary>A speaking turn begins; the challenge data tells how many challenges each player has left.</summary>
public sealed record StartActveRequestEvent(
    int EntityId, string ControllerId, bool Active, bool ChallengePermision, IReadOnlyDictionary<string, int> ChallengeData)
    : IMasterWorkerArgs;

/// <summary>Nobody may ask any more.</summary>
public sealed record EndActiveRequestEvent : IMasterWorkerArgs;

/// <summary>A request was accepted; the ids are those of the player who asked. Whoever was told of it hears this too.</summary>
public sealed record AcceptRequestEvent(string ControllerId, int EntityId, bool Active, SyncInfo SyncInfo) : IMasterWorkerArgs;

/// <summary>This phone's player may challenge the speaker so many times, or not at all.</summary>
public sealed record ActiveChallengeRequestEvent(string ControllerId, int NumberOfLegalChallenge, bool Active) : IMasterWorkerArgs;
