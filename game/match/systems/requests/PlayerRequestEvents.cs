namespace Tarnwick.Match.Systems;

/// <summary>A player has made a request, or cleared it.</summary>
public sealed record SetPlayerRequestEvent(IEntity Entity, IPlayerRequest? Request, SyncInfo SyncInfo) : IMasterWorkerArgs;

/// <summary>A player starts to speak. The challenge data holds each player's remaining challenges.</summary>
public sealed record StartActveRequestEvent(
    int EntityId, string ControllerId, bool Active, bool ChallengePermision, IReadOnlyDictionary<string, int> ChallengeData)
    : IMasterWorkerArgs;

/// <summary>Requests are no longer allowed.</summary>
public sealed record EndActiveRequestEvent : IMasterWorkerArgs;

/// <summary>A request was accepted. The ids are those of whoever holds it, usually the player who asked. Sent to everybody who was told of it.</summary>
public sealed record AcceptRequestEvent(string ControllerId, int EntityId, int RequestId, bool Active, SyncInfo SyncInfo) : IMasterWorkerArgs;

/// <summary>Tells this phone's player whether he can challenge the speaker, and how often.</summary>
public sealed record ActiveChallengeRequestEvent(string ControllerId, int NumberOfLegalChallenge, bool Active) : IMasterWorkerArgs;
