namespace Tarnwick.Match.Systems;

/// <summary>Asks for the connections of all players.</summary>
public readonly record struct MasterJobGetPlayersDisconnectInfo : IMasterJobArgs<MasterJobGetPlayersDisconnectInfoCallback>;
public readonly record struct MasterJobGetPlayersDisconnectInfoCallback(PlayerDisconnectInfo[] PlayersDisconnectInfo) : IMasterJobCallback;

/// <summary>Asks for everybody who has left for good, also for those who are out of the game already.</summary>
public readonly record struct MasterJobGetLeavedGames : IMasterJobArgs<MasterJobGetLeavedGamesCallback>;
public readonly record struct MasterJobGetLeavedGamesCallback(PlayerDisconnectInfo[] LeavedPlayers) : IMasterJobCallback;

/// <summary>Asks for the same, and for the history of all connections.</summary>
public readonly record struct MasterJobGetConnectionDatas : IMasterJobArgs<MasterJobGetConnectionDatasCallback>;
public readonly record struct MasterJobGetConnectionDatasCallback(PlayerDisconnectInfo[] LeavedPlayers, ConnectionStatusData[] ConnectionStatusDatas)
    : IMasterJobCallback;

/// <summary>Everybody who has left is out of the game now.</summary>
public readonly record struct MasterJobLeftPlayersKicked : IMasterJobArgs<MasterJobLeftPlayersKickedCallback>;
public readonly record struct MasterJobLeftPlayersKickedCallback(bool Success) : IMasterJobCallback;

/// <summary>Makes a player leave.</summary>
public readonly record struct MasterJobForceLeaveOnePlayer(string UniqueId, int ReasonId) : IMasterJobArgs;

/// <summary>Takes a moderator's kick back, as long as the player is still in the game.</summary>
public readonly record struct MasterJobUndoLeaveForOnePlayer(string UniqueId) : IMasterJobArgs;
