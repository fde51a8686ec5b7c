namespace Tarnwick.Match.Systems;

/// <summary>Lets players speak one after another. The answer comes at the end; it is a failure if there are no players.</summary>
public readonly record struct MasterJobTurnToPlayer(
    TurnTitle Title, Player[] Players, float Time, int NightCount, string Text, bool ChallengePermision,
    bool ShowDirection, bool CommunicationAction)
    : IMasterJobArgs<MasterJobTurnToPlayerCallback>;
public readonly record struct MasterJobTurnToPlayerCallback(bool Success) : IMasterJobCallback;

/// <summary>Holds a vote on one player after another. The answer comes at the end; it is a failure if there are no players.</summary>
public readonly record struct MasterJobTurnForVoting(
    TurnTitle Title, Player[] Players, float TurnTime, int NightCount, VotingTag Tag, bool ShowDirection)
    : IMasterJobArgs<MasterJobTurnForVotingCallback>;
public readonly record struct MasterJobTurnForVotingCallback(bool Success) : IMasterJobCallback;

/// <summary>Ends the running round after the present turn, if it is of this kind.</summary>
public readonly record struct MasterJobBreakTurning(TurnTag Tag) : IMasterJobArgs;

/// <summary>Lets a player speak before the next turn. Afterwards, calls back with his entity's id and his controller id.</summary>
public readonly record struct MasterJobAddToInterruptList(
    int EntityId, string ControllerId, float Time, InterruptType InterruptType, Action<int, string>? OnTurnEndCallback = null)
    : IMasterJobArgs;

/// <summary>Lets those waiting to speak out of turn do so now. The answer comes at the end.</summary>
public readonly record struct MasterJobCheckInterruptList : IMasterJobArgs;

/// <summary>From now on everybody can speak at the same time.</summary>
public readonly record struct MasterJobGoToLastDay(Player[] Players) : IMasterJobArgs;

/// <summary>Says who is to speak by a challenge.</summary>
public readonly record struct MasterJobSetChallengePlayer(int EntityId, string ControllerId) : IMasterJobArgs;

/// <summary>Asks whose turn it is.</summary>
public readonly record struct MasterJobGetTurnedPlayerData : IMasterJobArgs<MasterJobGetTurnedPlayerDataCallback>;
public readonly record struct MasterJobGetTurnedPlayerDataCallback(
    Player? Player, TurnTag TurnTag, TurnTitle Title, bool ChallengePermission, IReadOnlyDictionary<string, int> ChallengePermissionNumber,
    bool CommunicationActive, bool IsLastDay) : IMasterJobCallback;

public readonly record struct MasterJobGetPlayerLastSpeakingTurnData(string ControllerId)
    : IMasterJobArgs<MasterJobGetPlayerLastSpeakingTurnDataCallback>;
public readonly record struct MasterJobGetPlayerLastSpeakingTurnDataCallback(PlayerLastSpeakingTurnData? Data, bool CurrentRunning)
    : IMasterJobCallback;

/// <summary>Asks for the kind of the present and the previous turns.</summary>
public readonly record struct MasterJobGetTurnDetail : IMasterJobArgs<MasterJobGetTurnDetailCallback>;
public readonly record struct MasterJobGetTurnDetailCallback(
    TurnTag LastTurnTag, TurnTitle LastTurnTitle, TurnTag CurrentTurnTag, TurnTitle CurrenTurnTitle, bool IsLastDay, bool CommunicationActive,
    bool IsInInterrupt, MasterJobAddToInterruptList? CurrentInterruptData) : IMasterJobCallback;

// For systems that run a round by themselves, turn by turn.

public readonly record struct MasterJobInitTurnData(TurnTag Tag, string StarterControllerId, int Direction, bool IsLastDay,
    bool ShowDirection) : IMasterJobArgs;

/// <summary>Gives a player his turn. The answer comes when it is over.</summary>
public readonly record struct MasterJobGiveTurnToPlayer(Player Player, float Time, TurnTag Tag, int NightCount, string Message) : IMasterJobArgs;
public readonly record struct MasterJobEndTurnCycle : IMasterJobArgs;
