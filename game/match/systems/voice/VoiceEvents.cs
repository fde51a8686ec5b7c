namespace Tarnwick.Match.Systems;

public static class VoiceRoomDatas
{
    public const string ROOM_GLOBAL = "Global";
    public const string ROOM_MAFIA = "Mafia";
}

public enum GameChannel { Day_Global, Night_Mafia }

/// <summary>A player's voice settings. True mutes: with Speaker he hears nobody, with Microphone nobody hears him.</summary>
public sealed record CommunicationIoSetedEvent(IEntity Entity, bool Speaker, bool Microphone, string RoomName) : IMasterWorkerArgs;

/// <summary>The key by which the server recognises a phone's voice connection.</summary>
public sealed record MapPlayerUniqIdEvent(string CommunicationId, string UniqId) : IMasterWorkerArgs;

/// <summary>
/// A turn's recording was saved, for the encoder to bring into the named format. Carries the reports made during the turn; later ones got the file's name as
/// their answer.
/// </summary>
public sealed record ReportDataSavedEvent(int[] ReportIds, string DataPath, string Name, string DataType, string DataFormat) : IMasterWorkerArgs;

public sealed record ChannelChangeEvent(string ControllerId, GameChannel GameChannel) : IMasterWorkerArgs;

/// <summary>A recording, or a folder of them, is to be compressed with the match's settings.</summary>
public sealed record WAVtoOGGConvertEvent(int BitRate, int Resample, string SourceDataPath, string DestDataPath, bool DeleteSourceFileOnSuccess)
    : IMasterWorkerArgs;
public sealed record WAVstoOGGDirectoryConvertEvent(int BitRate, int Resample, string SourceDataPath, string DestDataPath, bool DeleteSourceFileOnSuccess)
    : IMasterWorkerArgs;
