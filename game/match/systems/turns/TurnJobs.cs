namespace Tarnwick.Match.Systems;

/// <summary>Lets players speak one after another; the answer comes when all have spoken. It fails when there is nobody.</summary>
public readonly record struct MasterJobTurnToPlayer(
    TurnTitle Title, Player[] Players, float Time, int NightCount, string Text, bool ChallengePermision,
    bool ShowDirection, bool CommunicationAction)
    : IMasterJobArgs<MasterJobTurnToPlayerCallback>;
public readonly record struct MasterJobTurnToPlayerCallback(bool Success) : IMasterJobCallback;

/// <summary>Lets the others vote on one player after another; the answer comes after the last. It fails when there is nobody.</summary>
public readonly record struct MasterJobTurnForVoting(
    TurnTitle Title, Player[] Players, float TurnTime, int NightCount, VotingTag Tag, bool ShowDirection)
    : IMasterJobArgs<MasterJobTurnForVotingCallback>;
public readonly record struct MasterJobTurnForVotingCallback(bool Success) : IMasterJobCallback;

/// <summary>Stops the running round after the current turn, if it is of this kind.</summary>
public readonly record struct MasterJobBreakTurning(TurnTag Tag) : IMasterJobArgs;

/// <summary>Lets a player speak before the next turn; the callback hears his entity's id and his controller id after it.</summary>
public readonly record struct MasterJobAddToInterruptList(
    int EntityId, string ControllerId, float Time, InterruptType InterruptType, Action<int, string>? OnTurnEndCallback = null)
    : IMasterJobArgs;

/// <summary>Lets whoever waits to speak out of turn do so now, and answers when all have spoken.</summary>
public readonly record struct MasterJobCheckInterruptList : IMasterJobArgs;

/// <summary>From now on everybody speaks at once.</summary>
public readonly record struct MasterJobGoToLastDay(Player[] Players) : IMasterJobArgs;

/// <summary>Asks who has the floor.</summary>
public readonly record struct MasterJobGetTurnedPlayerData : IMasterJobArgs<MasterJobGetTurnedPlayerDataCallback>;
public readonly record struct MasterJobGetTurnedPlayerDataCallback(
    Player? Player, TurnTag TurnTag, TurnTitle Title, bool ChallengePermission, IReadOnlyDictionary<string, int> ChallengePermissionNumber,
    bool CommunicationActive, bool IsLastDay) : IMasterJobCallback;

public readonly record struct MasterJobGetPlayerLastSpeakingTurnData(string ControllerId)
    : IMasterJobArgs<MasterJobGetPlayerLastSpeakingTurnDataCallback>;
public readonly record struct MasterJobGetPlayerLastSpeakingTurnDataCallback(PlayerLastSpeakingTurnData? Data, bool CurrentRunning)
    : IMasterJobCallback;

/// <summary>Asks what the turns are about now, and were before.</summary>
public readonly record struct MasterJobGetTurnDetail : IMasterJobArgs<MasterJobGetTurnDetailCallback>;
public readonly record struct MasterJobGetTurnDetailCallback(
    TurnTag LastTurnTag, TurnTitle LastTurnTitle, TurnTag CurrentTurnTag, TurnTitle CurrenTurnTitle, bool IsLastDay, bool CommunicationActive,
    bool IsInInterrupt, MasterJobAddToInterruptList? CurrentInterruptData) : IMasterJobCallback;

// Turns one by one, for whoever runs a round himself.

public readonly record struct MasterJobInitTurnData(TurnTag Tag, string StarterControllerId, int Direction, bool IsLastDay, bool ShowDirection) : IMasterJobArgs;

/// <summary>Gives one player the floor; the answer comes when his turn is over.</summary>
public readonly record struct MasterJobGiveTurnToPlayer(Player Player, float Time, TurnTag Tag, int NightCount, string Message) : IMasterJobArgs;
public readonly record struct MasterJobEndTurnCycle : IMasterJobArgs;
