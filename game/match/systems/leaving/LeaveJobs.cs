namespace Tarnwick.Match.Systems;

/// <summary>Asks for the connections of all players.</summary>
public readonly record struct MasterJobGetPlayersDisconnectInfo : IMasterJobArgs<MasterJobGetPlayersDisconnectInfoCallback>;
public readonly record struct MasterJobGetPlayersDisconnectInfoCallback(PlayerDisconnectInfo[] PlayersDisconnectInfo) : IMasterJobCallback;

/// <summary>Asks for everybody who has left for good, with those already taken out of the game.</summary>
public readonly record struct MasterJobGetLeavedGames : IMasterJobArgs<MasterJobGetLeavedGamesCallback>;
public readonly record struct MasterJobGetLeavedGamesCallback(PlayerDisconnectInfo[] LeavedPlayers) : IMasterJobCallback;

/// <summary>Asks for everybody who has left for good, and for the history of all connections.</summary>
public readonly record struct MasterJobGetConnectionDatas : IMasterJobArgs<MasterJobGetConnectionDatasCallback>;
public readonly record struct MasterJobGetConnectionDatasCallback(PlayerDisconnectInfo[] LeavedPlayers, ConnectionStatusData[] ConnectionStatusDatas)
    : IMasterJobCallback;

/// <summary>Reports that everybody who left has been taken out of the game.</summary>
public readonly record struct MasterJobLeftPlayersKicked : IMasterJobArgs<MasterJobLeftPlayersKickedCallback>;
public readonly record struct MasterJobLeftPlayersKickedCallback(bool Success) : IMasterJobCallback;

/// <summary>Makes a player leave.</summary>
public readonly record struct MasterJobForceLeaveOnePlayer(string UniqueId, int ReasonId) : IMasterJobArgs;

/// <summary>Withdraws a moderator's kick while the player is still in the game.</summary>
public readonly record struct MasterJobUndoLeaveForOnePlayer(string UniqueId) : IMasterJobArgs;
