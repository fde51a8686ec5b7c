namespace Tarnwick.Match.Systems;

/// <summary>Asks for everybody who has left for good, also for those who are out of the game already.</summary>
public readonly record struct MasterJobGetLeavedGames : IMasterJobArgs<MasterJobGetLeavedGamesCallback>;
public readonly record struct MasterJobGetLeavedGamesCallback(PlayerDisconnectInfo[] LeavedPlayers) : IMasterJobCallback;

/// <summary>Everybody who has left is out of the game now.</summary>
public readonly record struct MasterJobLeftPlayersKicked : IMasterJobArgs<MasterJobLeftPlayersKickedCallback>;
public readonly record struct MasterJobLeftPlayersKickedCallback(bool Success) : IMasterJobCallback;
