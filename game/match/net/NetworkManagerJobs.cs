namespace Tarnwick.Match.Net;

public readonly record struct MasterJobGetLineHandler : IMasterJobArgs<MasterJobGetLineHandlerCallback>;
public readonly record struct MasterJobGetLineHandlerCallback(LinesHandler LinesHandler) : IMasterJobCallback;

/// <summary>Puts a player on the mafia line.</summary>
public readonly record struct MasterJobSetLineForPlayer(string ControllerId) : IMasterJobArgs;

public readonly record struct MasterJobGetConnectedPeers : IMasterJobArgs<MasterJobGetConnectedPeersCallback>;

/// <param name="Awaited">Number of players who lost their connection recently and may return.</param>
public readonly record struct MasterJobGetConnectedPeersCallback(int[] PeerList, int PeersCount, int Awaited) : IMasterJobCallback;

/// <summary>Puts everybody with a role on another line.</summary>
public readonly record struct MasterJobChangeAllPlayersLine(LineName Line) : IMasterJobArgs<MasterJobChangeAllPlayersLineCallback>;
public readonly record struct MasterJobChangeAllPlayersLineCallback(bool Success) : IMasterJobCallback;
