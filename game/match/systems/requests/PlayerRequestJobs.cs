namespace Tarnwick.Match.Systems;

/// <summary>Lets one player ask something of another; no request comes back when its kind is unknown.</summary>
public readonly record struct MasterJobSetPlayerRequest(
    int EntityId, int RequestId, string RequestExecutor, string RequestAcceptor, SyncInfo SyncInfo, CustomDynamicData[] Data)
    : IMasterJobArgs<MasterJobSetPlayerRequestCallback>;
public readonly record struct MasterJobSetPlayerRequestCallback(IPlayerRequest? PlayerRequest) : IMasterJobCallback;

/// <summary>Asks for one blank request of each kind.</summary>
public readonly record struct MasterJobGetAllRequests : IMasterJobArgs<MasterJobGetAllRequestsCallback>;
public readonly record struct MasterJobGetAllRequestsCallback(IPlayerRequest[] PlayerRequests) : IMasterJobCallback;

// What a request does beyond itself when it is answered.

public readonly record struct MasterJobPlayerRequestAccepted(IPlayerRequest PlayerRequest)
    : IMasterJobArgs;

public readonly record struct MasterJobPlayerRequestRejected(IPlayerRequest PlayerRequest)
    : IMasterJobArgs;

/// <summary>Answers a request in the name of whoever is asked.</summary>
public readonly record struct MasterJobSetAnswerPlayerRequest(bool Accept, int EntityId, string ControllerId, string AcceptorId, CustomDynamicData[] Data)
    : IMasterJobArgs<MasterJobSetAnswerPlayerRequestCallback>;
public readonly record struct MasterJobSetAnswerPlayerRequestCallback(bool Success) : IMasterJobCallback;

/// <summary>A player no longer asks for anything.</summary>
public readonly record struct MasterJobResetPlayerRequest(string ControllerId) : IMasterJobArgs;

/// <summary>Nobody does.</summary>
public readonly record struct MasterJobResetPlayersRequests : IMasterJobArgs;
