namespace Tarnwick.Match.Systems;

/// <summary>No mafioso died today.</summary>
public sealed class ConditionIsNoMafiaDiedToday : ICondition
{
    public string Name => "NoMafiaDiedToday";

    public async Task<bool> CheckCondition(IConditionTarget? iTarget, CustomDynamicDataHandler variableHandler)
    {
        var (count, day) = await MafiaDeaths.Get();
        return count < 1 || day != (await MasterJobManager.DoJob(new MasterJobGetDayNumber())).DayNumber;
    }
}

/// <summary>A mafioso died yesterday, and none since.</summary>
public sealed class ConditionIsOneOrMoreMafiaDiedToday : ICondition
{
    public string Name => "IsOneOrMoreMafiaDiedToday";

    public async Task<bool> CheckCondition(IConditionTarget? iTarget, CustomDynamicDataHandler variableHandler)
    {
        var (count, day) = await MafiaDeaths.Get();
        return count >= 1 && day + 1 == (await MasterJobManager.DoJob(new MasterJobDayDetail())).DayCount;
    }
}

static class MafiaDeaths
{
    public static async Task<PlayerDeadRelatedInfo> Get() =>
        (await MasterJobManager.DoJob(new MasterJobGetRelatedData())).DeadNumber.GetValueOrDefault(TeamNames.Mafia) ?? new(0, 0);
}
