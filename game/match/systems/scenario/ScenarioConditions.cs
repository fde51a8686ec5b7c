namespace Tarnwick.Match.Systems;

public sealed class IsFirstDay : ScenarioCondition
{
    protected override async Task<bool> Ask() => (await DoJob(new MasterJobGetDayNumber())).DayNumber == 0;
}

/// <summary>Three are left.</summary>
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

/// <summary>Somebody has left for good and still counts as a living player.</summary>
public sealed class HaveLeftPlayers : ScenarioCondition
{
    protected override async Task<bool> Ask() =>
        (await DoJob(new MasterJobGetLeavedGames())).LeavedPlayers?.Any(static player => !player.Kicked) ?? false;
}

/// <summary>The players may ask for the state of the game.</summary>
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

/// <summary>Takes the day's decision if it is the first to ask, so the second vote must be over.</summary>
public class IsAnyBodyKickByVoting : ScenarioCondition
{
    internal override object Question => typeof(IsAnyBodyKickByVoting);
    protected override async Task<bool> Ask() => (await DoJob(new MasterJobThereIsPlayerWhoKickByVoting())).Player is not null;
}

public sealed class IsntAnyBodyKickByVoting : IsAnyBodyKickByVoting
{
    internal override bool Answer => !base.Answer;
}

// These two look at the day's decision and take none: they come after one that does.

public sealed class IsVoteEqual : ScenarioCondition
{
    protected override async Task<bool> Ask() => (await DoJob(new MasterJobGetDetailsOfSecondVoting())).EqualVotingHappend;
}

public sealed class IsDefenseHistoryEqual : ScenarioCondition
{
    protected override async Task<bool> Ask() => (await DoJob(new MasterJobGetDetailsOfSecondVoting())).DefenseHistoryIsEqual;
}
