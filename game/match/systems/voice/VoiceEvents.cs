namespace Tarnwick.Match.Systems;

/// <summary>The voice rooms of a match.</summary>
public static class VoiceRoomDatas
{
    public const string ROOM_GLOBAL = "Global";
    public const string ROOM_MAFIA = "Mafia";
}

public enum GameChannel { Day_Global, Night_Mafia }

/// <summary>How a player's voice stands. True switches off: he hears nobody, nobody hears him.</summary>
public sealed record CommunicationIoSetedEvent(IEntity Entity, bool Speaker, bool Microphone, string RoomName) : IMasterWorkerArgs;

/// <summary>The word by which the server knows a phone's voice connection.</summary>
public sealed record MapPlayerUniqIdEvent(string CommunicationId, string UniqId) : IMasterWorkerArgs;

/// <summary>
/// What a player said in a turn lies in a file, to which the encoder will give the named format. The reports are those made while he
/// spoke; a later one was answered with the file's name.
/// </summary>
public sealed record ReportDataSavedEvent(int[] ReportIds, string DataPath, string Name, string DataType, string DataFormat) : IMasterWorkerArgs;

public sealed record ChannelChangeEvent(string ControllerId, GameChannel GameChannel) : IMasterWorkerArgs;

/// <summary>A recording, or a folder of them, is to be made small. The match says how small.</summary>
public sealed record WAVtoOGGConvertEvent(int BitRate, int Resample, string SourceDataPath, string DestDataPath, bool DeleteSourceFileOnSuccess)
    : IMasterWorkerArgs;
public sealed record WAVstoOGGDirectoryConvertEvent(int BitRate, int Resample, string SourceDataPath, string DestDataPath, bool DeleteSourceFileOnSuccess)
    : IMasterWorkerArgs;
