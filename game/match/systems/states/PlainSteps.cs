namespace Tarnwick.Match.Systems;

// States without work of their own. They name a moment of the match, or give the scenario a place to branch.

public sealed class FirstVoteCalculation : BaseState;
public sealed class StartDefenseProcess : BaseState;
public sealed class SecondVotingCalculation : BaseState;
public sealed class EndDefenseProcess : BaseState;
public sealed class CheckForEndGame_EndOfDay : BaseState;
public sealed class CheckForEndGame_BeginOfDay : BaseState;
public sealed class SleepAllPlayers_BeginOfDay : BaseState;
public sealed class WakeUpNightRoles : BaseState;
public sealed class SleepAllPlayers_EndOfNight : BaseState;
public sealed class Calculaiton_EndOfNight : BaseState;
public sealed class PrepareResult : BaseState;
public sealed class WakeUpAllAlivePlayersState : BaseState;
public sealed class SpeakingChallenge : BaseState;
public sealed class RFSCalculation : BaseState;
public sealed class ShowResult : BaseState;
public sealed class Update : BaseState;
