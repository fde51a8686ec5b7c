namespace Tarnwick.Match.Systems;

/// <summary>Reads how many status requests the players have. Must run after the roles are dealt.</summary>
public readonly record struct MasterJobInitCalculator : IMasterJobArgs;

// The day.

/// <summary>Asks for the day's number, counted from 0.</summary>
public readonly record struct MasterJobGetDayNumber : IMasterJobArgs<MasterJobGetDayNumberCallback>;
public readonly record struct MasterJobGetDayNumberCallback(int DayNumber) : IMasterJobCallback;

public readonly record struct MasterJobChangeDay(int Count) : IMasterJobArgs<MasterJobChangeDayCallback>;
public readonly record struct MasterJobChangeDayCallback(bool Success) : IMasterJobCallback;

/// <summary>Asks for the first speaker's seat and the direction of the turns.</summary>
public readonly record struct MasterJobGetTurnAlgorithm(int NumberOfPlayers) : IMasterJobArgs<MasterJobGetTurnAlgorithmCallback>;
public readonly record struct MasterJobGetTurnAlgorithmCallback(int StartIndex, int Count) : IMasterJobCallback;

// Status requests.

public readonly record struct MasterJobSetStatusQueryPermision(bool Permision) : IMasterJobArgs;

public readonly record struct MasterJobGetStatusQueryPermision : IMasterJobArgs<MasterJobGetStatusQueryPermisionCallback>;
public readonly record struct MasterJobGetStatusQueryPermisionCallback(bool Permision, int CitizenDeadNumber, int MafiaDeadNumber)
    : IMasterJobCallback;

/// <summary>Asks whether a status request is allowed now and one is left.</summary>
public readonly record struct MasterJobHaveStatusQuery : IMasterJobArgs<MasterJobHaveStatusQueryCallback>;
public readonly record struct MasterJobHaveStatusQueryCallback(bool HaveStatusQuery) : IMasterJobCallback;

public readonly record struct MasterJobUseStatusQuery : IMasterJobArgs;

// Defence and elimination.

/// <summary>Asks whether the votes on a player send him to defence. Except in a second vote, this also makes him a candidate.</summary>
public readonly record struct MasterJobPlayerCalculateForDefense(Player Player, VotingTag VotingTag)
    : IMasterJobArgs<MasterJobPlayerCalculateForDefenseCallback>;
public readonly record struct MasterJobPlayerCalculateForDefenseCallback(bool HaveDefense) : IMasterJobCallback;

public readonly record struct MasterJobCheckForDefenseProcess : IMasterJobArgs<MasterJobCheckForDefenseProcessCallback>;
public readonly record struct MasterJobCheckForDefenseProcessCallback(bool ThereIsADefenseProcess, Player[] Players) : IMasterJobCallback;

/// <summary>Asks for today's candidates for defence.</summary>
public readonly record struct MasterJobCalculationForDefence : IMasterJobArgs<MasterJobCalculationForDefenceCallback>;
public readonly record struct MasterJobCalculationForDefenceCallback(Player[] Players) : IMasterJobCallback;

/// <summary>Asks who is voted out. The first call after a reset fixes the day's decision, so the second vote must be over.</summary>
public readonly record struct MasterJobThereIsPlayerWhoKickByVoting : IMasterJobArgs<MasterJobThereIsPlayerWhoKickByVotingCallback>;
public readonly record struct MasterJobThereIsPlayerWhoKickByVotingCallback(Player? Player) : IMasterJobCallback;

/// <summary>Asks how close the last decision was, without making one.</summary>
public readonly record struct MasterJobGetDetailsOfSecondVoting : IMasterJobArgs<MasterJobGetDetailsOfSecondVotingCallback>;
public readonly record struct MasterJobGetDetailsOfSecondVotingCallback(
    bool DefenseHistoryIsEqual, bool EqualVotingHappend, Player[] MaxVotedPlayers) : IMasterJobCallback;

/// <summary>Ends the day's defence.</summary>
public readonly record struct MasterJobResetCalculator : IMasterJobArgs;

// Deaths and winner.

public readonly record struct MasterJobSniperSuccessShot(string TargetControllerId) : IMasterJobArgs;

/// <summary>Withdraws a successful shot if its target was healed.</summary>
public readonly record struct MasterJobCheckSnipeTargetHeals(string TargetCID) : IMasterJobArgs;

/// <summary>Counts a death.</summary>
public readonly record struct MasterJobAddDeadPlayer(TeamNames Team) : IMasterJobArgs;

/// <summary>Asks who died tonight. A recorded shot is tonight's if its turn is the current day.</summary>
public readonly record struct MasterJobGetPlayersWhoDieInNight : IMasterJobArgs<MasterJobGetPlayersWhoDieInNightCallback>;
public readonly record struct MasterJobGetPlayersWhoDieInNightCallback(
    Player[] Players, bool SuccessSniperShot, string SniperShotTargetCID, int SniperShotTargetTurn) : IMasterJobCallback;

public readonly record struct MasterJobCheckIfGameEnded : IMasterJobArgs<MasterJobCheckIfGameEndedCallback>;
public readonly record struct MasterJobCheckIfGameEndedCallback(bool GameEnded, TeamNames Winner) : IMasterJobCallback;

/// <summary>Sets the winner regardless of who lives.</summary>
public readonly record struct MasterJobSetWinnerTeam(TeamNames TeamName) : IMasterJobArgs;
