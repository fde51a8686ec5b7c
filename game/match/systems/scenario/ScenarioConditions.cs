namespace Tarnwick.Match.Systems;

public sealed class IsFirstDay : ScenarioCondition
{
    protected override async Task<bool> Ask() => (await DoJob(new MasterJobGetDayNumber())).DayNumber == 0;
}

/// <summary>Whether three players are left.</summary>
public sealed class IsLastDay : ScenarioCondition
{
    protected override async Task<bool> Ask() => (await DoJob(new MasterJobGetAllPlayers(false))).Players.Length == 3;
}

public class IsGameEnded : ScenarioCondition
{
    internal override object Question => typeof(IsGameEnded);
    protected override async Task<bool> Ask() => (await DoJob(new MasterJobCheckIfGameEnded())).GameEnded;
}

public sealed class IsGameContinued : IsGameEnded
{
    internal override bool Answer => !base.Answer;
}

/// <summary>Whether a player has left for good but still counts as living.</summary>
public sealed class HaveLeftPlayers : ScenarioCondition
{
    protected override async Task<bool> Ask() =>
        (await DoJob(new MasterJobGetLeavedGames())).LeavedPlayers?.Any(static player => !player.Kicked) ?? false;
}

/// <summary>Whether players may ask for the state of the game.</summary>
public sealed class HaveStatusQuery : ScenarioCondition
{
    protected override async Task<bool> Ask() => (await DoJob(new MasterJobHaveStatusQuery())).HaveStatusQuery;
}

public class IsThereDefenseProcess : ScenarioCondition
{
    internal override object Question => typeof(IsThereDefenseProcess);
    protected override async Task<bool> Ask() =>
        (await DoJob(new MasterJobCheckForDefenseProcess())).ThereIsADefenseProcess;
}

public sealed class IsntTherDefenceProcess : IsThereDefenseProcess
{
    internal override bool Answer => !base.Answer;
}

/// <summary>The first call fixes the day's decision, so the second vote must be over.</summary>
public class IsAnyBodyKickByVoting : ScenarioCondition
{
    internal override object Question => typeof(IsAnyBodyKickByVoting);
    protected override async Task<bool> Ask() => (await DoJob(new MasterJobThereIsPlayerWhoKickByVoting())).Player is not null;
}

public sealed class IsntAnyBodyKickByVoting : IsAnyBodyKickByVoting
{
    internal override bool Answer => !base.Answer;
}

// These two only read the day's decision, so a condition that makes it has to come before them.

public sealed class IsVoteEqual : ScenarioCondition
{
    protected override async Task<bool> Ask() => (await DoJob(new MasterJobGetDetailsOfSecondVoting())).EqualVotingHappend;
}

public sealed class IsDefenseHistoryEqual : ScenarioCondition
{
    protected override async Task<bool> Ask() => (await DoJob(new MasterJobGetDetailsOfSecondVoting())).DefenseHistoryIsEqual;
}
