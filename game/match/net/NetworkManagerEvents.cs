namespace Tarnwick.Match.Net;

/// <summary>A phone has been accepted.</summary>
public sealed record NetworkConnectionConnected(int ConnectedPeer, string DeviceId, string UniqId, string DisplayName, CustomDynamicData[] CustomData) : IMasterWorkerArgs;

/// <summary>A connection has ended; -1 on a phone that lost the server.</summary>
public sealed record NetworkConnectionDisconnected(int DisconnectedPeer) : IMasterWorkerArgs;

/// <summary>Everybody has heard of a lost connection.</summary>
public sealed record NetworkAfterConnectionDisconnected(int Peer) : IMasterWorkerArgs;

/// <summary>The phone knows what is played: it may join the match server.</summary>
public sealed record SetupReadyEvent(string SetupId) : IMasterWorkerArgs;

/// <summary>The player has sat down with another window, and this phone has lost the match.</summary>
public sealed record SeatTakenEvent : IMasterWorkerArgs;
