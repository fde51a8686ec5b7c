namespace Tarnwick.Match.Systems;

/// <summary>Asks for a player or moderator; an entity id of -1 means any.</summary>
public readonly record struct MasterJobGetPlayer(string ControllerId, int EntityId = -1) : IMasterJobArgs<MasterJobGetPlayerCallback>;
public readonly record struct MasterJobGetPlayerCallback(Player? Player, PlayerTypeEnum PlayerType) : IMasterJobCallback;

/// <summary>Asks for those who play, with or without the dead; never for moderators.</summary>
public readonly record struct MasterJobGetAllPlayers(bool AllPlayers) : IMasterJobArgs<MasterJobGetAllPlayersCallback>;
public readonly record struct MasterJobGetAllPlayersCallback(Player[] Players) : IMasterJobCallback;

/// <summary>Reports that a player has died or left for good.</summary>
public readonly record struct MasterJobRemovePlayer(string ControllerId, int EntityId = -1) : IMasterJobArgs<MasterJobRemovePlayerCallback>;
public readonly record struct MasterJobRemovePlayerCallback(bool Success) : IMasterJobCallback;

/// <summary>Starts to seat a player who has no phone connected.</summary>
public readonly record struct MasterJobAddPlayer(string DeviceId, string UniqId, string DisplayName, bool Force)
    : IMasterJobArgs;

/// <summary>True also for anybody who isn't playing.</summary>
public readonly record struct MasterJobIsPlayerDead(string ControllerId) : IMasterJobArgs<MasterJobIsPlayerDeadCallback>;
public readonly record struct MasterJobIsPlayerDeadCallback(bool IsDead) : IMasterJobCallback;

public readonly record struct MasterJobGetPlayerWithNetPeer(int Peer) : IMasterJobArgs<MasterJobGetPlayerWithNetPeerCallback>;
public readonly record struct MasterJobGetPlayerWithNetPeerCallback(Player? Player) : IMasterJobCallback;

/// <summary>Asks how many of each team are dead.</summary>
public readonly record struct MasterJobGetRelatedData : IMasterJobArgs<MasterJobGetRelatedDataCallback>;
public readonly record struct MasterJobGetRelatedDataCallback(Dictionary<TeamNames, PlayerDeadRelatedInfo> DeadNumber) : IMasterJobCallback;

public readonly record struct MasterJobGetPlayerGroups : IMasterJobArgs<MasterJobGetPlayerGroupsCallback>;
public readonly record struct MasterJobGetPlayerGroupsCallback(Dictionary<PlayerTypeEnum, Player[]> Players) : IMasterJobCallback;

/// <summary>Asks for the number of seats.</summary>
public readonly record struct MasterJobGetPlayerSortSequences : IMasterJobArgs<MasterJobGetPlayerSortSequencesCallback>;
public readonly record struct MasterJobGetPlayerSortSequencesCallback(int PlayerSortSequence, int WatchmanSortSequence)
    : IMasterJobCallback;

public readonly record struct MasterJobGetGroupPlayers(PlayerTypeEnum Group) : IMasterJobArgs<MasterJobGetGroupPlayersCallback>;
public readonly record struct MasterJobGetGroupPlayersCallback(PlayerTypeEnum Group, Player[] Players) : IMasterJobCallback;
