namespace Tarnwick.Match.Systems;

/// <summary>Opens a room for a hidden vote. The room key is for voting; the box key is for reading the result and closing the room.</summary>
public readonly record struct MasterJobOpenNewRoom : IMasterJobArgs<MasterJobOpenNewRoomCallback>;
public readonly record struct MasterJobOpenNewRoomCallback(int RoomNumber, string RoomKey, string VotingBoxKey) : IMasterJobCallback;

public readonly record struct MasterJobAddVoteOnPlayer(int RoomNumber, int TargetEntityId, int VoteValue, string RoomKey)
    : IMasterJobArgs<MasterJobAddVoteOnPlayerCallback>;
public readonly record struct MasterJobAddVoteOnPlayerCallback(bool Success) : IMasterJobCallback;

/// <summary>Asks who has the most votes, drawn by lot in a tie; -1 for nobody.</summary>
public readonly record struct MasterJobGetVotingResult(int RoomNumber, string AccessKey) : IMasterJobArgs<MasterJobGetVotingResultCallback>;
public readonly record struct MasterJobGetVotingResultCallback(bool Success, int EntityId) : IMasterJobCallback;

public readonly record struct MasterJobCloseRoom(int RoomNumber, string VotingBoxKey) : IMasterJobArgs<MasterJobCloseRoomCallback>;
public readonly record struct MasterJobCloseRoomCallback(bool Success) : IMasterJobCallback;

/// <summary>Has no effect: the result is carried out by whoever reads it.</summary>
public readonly record struct MasterJobExecuteMafiasVotingResult : IMasterJobArgs;
