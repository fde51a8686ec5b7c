namespace Tarnwick.Match.Systems;

// Players are named by their entity's id.

/// <summary>Sets whether a player hears the others.</summary>
public readonly record struct MasterJobSetEnablePlayerSpeaker(int EntityId, bool Active) : IMasterJobArgs;

/// <summary>Sets whether the others hear a player.</summary>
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

/// <summary>Asks whether anything was recorded in a player's last turn.</summary>
public readonly record struct MasterJobThereIsAudioDataForPlayer(string UniqueId)
    : IMasterJobArgs<MasterJobThereIsAudioDataForPlayerCallback>;
public readonly record struct MasterJobThereIsAudioDataForPlayerCallback(bool Result) : IMasterJobCallback;

/// <summary>Saves a player's last turn for a report: at once, or at the end of a running turn. All texts of the answer are empty unless it was saved.</summary>
public readonly record struct MasterJobSavePlayerLastVoice(string UniqueId, int ReportId) : IMasterJobArgs<MasterJobSavePlayerLastVoiceCallback>;
public readonly record struct MasterJobSavePlayerLastVoiceCallback(string DataPath, string Name, string Type, string Format) : IMasterJobCallback;

public readonly record struct MasterJobGetAudioBaseDataPath : IMasterJobArgs<MasterJobGetAudioBaseDataPathCallback>;
public readonly record struct MasterJobGetAudioBaseDataPathCallback(string BaseDataPath) : IMasterJobCallback;

public readonly record struct MasterJobStartRecord(string[] UniqueIds) : IMasterJobArgs<MasterJobStartRecordCallback>;
public readonly record struct MasterJobStartRecordCallback(bool Success, int SuccessStartRecord, int FailedStartRecord) : IMasterJobCallback;

/// <summary>Ends these players' recordings and names them after the turn.</summary>
public readonly record struct MasterJobStopRecord(string[] UniqueIds, int Turn, TurnTitle TurnTitle)
    : IMasterJobArgs;

/// <summary>Compresses a recording. The answer names the new file.</summary>
public readonly record struct MasterJobEncode(string SourceDataPath, string DestDataPath, bool DeleteSourceFileOnSuccess)
    : IMasterJobArgs<MasterJobEncodeCallback>;
public readonly record struct MasterJobEncodeCallback(bool Success, string DestDataPath) : IMasterJobCallback;

/// <summary>Compresses every recording in a folder and its subfolders.</summary>
public readonly record struct MasterJobEncodeDirectory(string SourceDataPath, string DestDataPath, bool DeleteSourceFileOnSuccess)
    : IMasterJobArgs<MasterJobEncodeDirectoryCallback>;
public readonly record struct MasterJobEncodeDirectoryCallback(bool Success, int Total, int Converted) : IMasterJobCallback;
