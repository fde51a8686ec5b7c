namespace Tarnwick.Match.Systems;

/// <summary>Opens a room for a hidden vote. The room key lets vote; the box key lets read the result and close the room.</summary>
public readonly record struct MasterJobOpenNewRoom : IMasterJobArgs<MasterJobOpenNewRoomCallback>;
public readonly record struct MasterJobOpenNewRoomCallback(int RoomNumber, string RoomKey, string VotingBoxKey) : IMasterJobCallback;

public readonly record struct MasterJobAddVoteOnPlayer(int RoomNumber, int TargetEntityId, int VoteValue, string RoomKey)
    : IMasterJobArgs<MasterJobAddVoteOnPlayerCallback>;
public readonly record struct MasterJobAddVoteOnPlayerCallback(bool Success) : IMasterJobCallback;

/// <summary>Asks who has the most votes; of several the lot decides. Nobody is -1.</summary>
public readonly record struct MasterJobGetVotingResult(int RoomNumber, string AccessKey) : IMasterJobArgs<MasterJobGetVotingResultCallback>;
public readonly record struct MasterJobGetVotingResultCallback(bool Success, int EntityId) : IMasterJobCallback;

public readonly record struct MasterJobCloseRoom(int RoomNumber, string VotingBoxKey) : IMasterJobArgs<MasterJobCloseRoomCallback>;
public readonly record struct MasterJobCloseRoomCallback(bool Success) : IMasterJobCallback;
