namespace Tarnwick.Match.Systems;

/// <summary>Sends a player's request to another one. For an unknown kind the answer has no request.</summary>
public readonly record struct MasterJobSetPlayerRequest(
    int EntityId, int RequestId, string RequestExecutor, string RequestAcceptor, SyncInfo SyncInfo, CustomDynamicData[] Data)
    : IMasterJobArgs<MasterJobSetPlayerRequestCallback>;
public readonly record struct MasterJobSetPlayerRequestCallback(IPlayerRequest? PlayerRequest) : IMasterJobCallback;

/// <summary>Asks for an empty request of each kind.</summary>
public readonly record struct MasterJobGetAllRequests : IMasterJobArgs<MasterJobGetAllRequestsCallback>;
public readonly record struct MasterJobGetAllRequestsCallback(IPlayerRequest[] PlayerRequests) : IMasterJobCallback;

// Called when a request is answered.

public readonly record struct MasterJobPlayerRequestAccepted(IPlayerRequest PlayerRequest)
    : IMasterJobArgs;

public readonly record struct MasterJobPlayerRequestRejected(IPlayerRequest PlayerRequest)
    : IMasterJobArgs;

/// <summary>Answers a request for the player who was asked.</summary>
public readonly record struct MasterJobSetAnswerPlayerRequest(bool Accept, int EntityId, string ControllerId, string AcceptorId, CustomDynamicData[] Data)
    : IMasterJobArgs<MasterJobSetAnswerPlayerRequestCallback>;
public readonly record struct MasterJobSetAnswerPlayerRequestCallback(bool Success) : IMasterJobCallback;

/// <summary>Clears a player's request.</summary>
public readonly record struct MasterJobResetPlayerRequest(string ControllerId) : IMasterJobArgs;

/// <summary>Clears all requests.</summary>
public readonly record struct MasterJobResetPlayersRequests : IMasterJobArgs;
