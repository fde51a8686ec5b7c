namespace Tarnwick.Match.Systems;

// Players are told by their entity's id.

/// <summary>Lets a player hear the others, or no longer.</summary>
public readonly record struct MasterJobSetEnablePlayerSpeaker(int EntityId, bool Active) : IMasterJobArgs;

/// <summary>Lets a player be heard, or no longer.</summary>
public readonly record struct MasterJobSetEnablePlayerMicrophone(int Entity, bool Active) : IMasterJobArgs;

/// <summary>Only players in the same room hear each other; see <see cref="VoiceRoomDatas"/>.</summary>
public readonly record struct MasterJobSetPlayerRoomName(int EntityId, string RoomName) : IMasterJobArgs;

public readonly record struct MasterJobMutePlayer(int EntityId) : IMasterJobArgs;
public readonly record struct MasterJobUnMutePlayer(int EntityId) : IMasterJobArgs;
public readonly record struct MasterJobReverseMicStatus(int EntityId, string ControllerId) : IMasterJobArgs;
public readonly record struct MasterJobMuteAllPlayers : IMasterJobArgs;

public readonly record struct MasterJobGetEntitiesMuteStatus : IMasterJobArgs<MasterJobGetEntitiesMuteStatusCallback>;
public readonly record struct MasterJobGetEntitiesMuteStatusCallback(WorkerCommunicate[] Workers) : IMasterJobCallback;

/// <summary>Moves a player to a channel of the match, if his team may use it.</summary>
public readonly record struct MasterJobChangeChannel(string ControllerId, GameChannel GameChannel) : IMasterJobArgs<MasterJobChangeChannelCallback>;
public readonly record struct MasterJobChangeChannelCallback(bool Success) : IMasterJobCallback;

/// <summary>Asks whether a player's microphone has brought anything in his last turn.</summary>
public readonly record struct MasterJobThereIsAudioDataForPlayer(string UniqueId)
    : IMasterJobArgs<MasterJobThereIsAudioDataForPlayerCallback>;
public readonly record struct MasterJobThereIsAudioDataForPlayerCallback(bool Result) : IMasterJobCallback;

/// <summary>
/// Saves what a player said last for a report: at once, or when his turn ends if he speaks now. All texts are empty unless it is saved.
/// </summary>
public readonly record struct MasterJobSavePlayerLastVoice(string UniqueId, int ReportId) : IMasterJobArgs<MasterJobSavePlayerLastVoiceCallback>;
public readonly record struct MasterJobSavePlayerLastVoiceCallback(string DataPath, string Name, string Type, string Format) : IMasterJobCallback;

public readonly record struct MasterJobGetAudioBaseDataPath : IMasterJobArgs<MasterJobGetAudioBaseDataPathCallback>;
public readonly record struct MasterJobGetAudioBaseDataPathCallback(string BaseDataPath) : IMasterJobCallback;

public readonly record struct MasterJobStartRecord(string[] UniqueIds) : IMasterJobArgs<MasterJobStartRecordCallback>;
public readonly record struct MasterJobStartRecordCallback(bool Success, int SuccessStartRecord, int FailedStartRecord) : IMasterJobCallback;

/// <summary>Ends recordings and keeps them as what was said in a turn.</summary>
public readonly record struct MasterJobStopRecord(string[] UniqueIds, int Turn, TurnTitle TurnTitle)
    : IMasterJobArgs;

/// <summary>Turns a recording into a small file beside it. The answer names the new file.</summary>
public readonly record struct MasterJobEncode(string SourceDataPath, string DestDataPath, bool DeleteSourceFileOnSuccess)
    : IMasterJobArgs<MasterJobEncodeCallback>;
public readonly record struct MasterJobEncodeCallback(bool Success, string DestDataPath) : IMasterJobCallback;

/// <summary>Does the same with every recording in a folder and those below it.</summary>
public readonly record struct MasterJobEncodeDirectory(string SourceDataPath, string DestDataPath, bool DeleteSourceFileOnSuccess)
    : IMasterJobArgs<MasterJobEncodeDirectoryCallback>;
public readonly record struct MasterJobEncodeDirectoryCallback(bool Success, int Total, int Converted) : IMasterJobCallback;
