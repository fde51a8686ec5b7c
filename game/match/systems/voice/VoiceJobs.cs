namespace Tarnwick.Match.Systems;

/// <summary>Lets a player hear the others, or no longer.</summary>
public readonly record struct MasterJobSetEnablePlayerSpeaker(int EntityId, bool Active)
    : IMasterJobArgs;

/// <summary>Lets a player, told by his entity's id, be heard, or no longer.</summary>
public readonly record struct MasterJobSetEnablePlayerMicrophone(int Entity, bool Active)
    : IMasterJobArgs;

public readonly record struct MasterJobMuteAllPlayers : IMasterJobArgs;

/// <summary>Asks whether a player's microphone has brought anything.</summary>
public readonly record struct MasterJobThereIsAudioDataForPlayer(string UniqueId)
    : IMasterJobArgs<MasterJobThereIsAudioDataForPlayerCallback>;
public readonly record struct MasterJobThereIsAudioDataForPlayerCallback(bool Result) : IMasterJobCallback;

public readonly record struct MasterJobStartRecord(string[] UniqueIds) : IMasterJobArgs<MasterJobStartRecordCallback>;
public readonly record struct MasterJobStartRecordCallback(bool Success) : IMasterJobCallback;

/// <summary>Ends recordings and keeps them as what was said in a turn.</summary>
public readonly record struct MasterJobStopRecord(string[] UniqueIds, int Turn, TurnTitle TurnTitle)
    : IMasterJobArgs;

/// <summary>Puts a player into a voice room: those in one hear each other.</summary>
public readonly record struct MasterJobSetPlayerRoomName(int EntityId, string RoomName) : IMasterJobArgs;
