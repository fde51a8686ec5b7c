namespace Tarnwick.Match.Net;

/// <summary>A phone has been accepted.</summary>
public sealed record NetworkConnectionConnected(int ConnectedPeer, string DeviceId, string UniqId, string DisplayName, CustomDynamicData[] CustomData)
    : IMasterWorkerArgs;

/// <summary>A connection has ended; -1 on a phone that has lost the server.</summary>
public sealed record NetworkConnectionDisconnected(int DisconnectedPeer) : IMasterWorkerArgs;

/// <summary>Raised after every listener has handled a lost connection.</summary>
public sealed record NetworkAfterConnectionDisconnected(int Peer) : IMasterWorkerArgs;

/// <summary>The phone knows which variant is played, and can join the match server.</summary>
public sealed record SetupReadyEvent(string SetupId) : IMasterWorkerArgs;

/// <summary>The player has joined from another window, so this one has to leave the match.</summary>
public sealed record SeatTakenEvent : IMasterWorkerArgs;
