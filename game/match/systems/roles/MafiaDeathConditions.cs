namespace Tarnwick.Match.Systems;

/// <summary>No mafioso has died yet, or the last one did on another day than this.</summary>
public sealed class ConditionIsNoMafiaDiedToday : ICondition
{
    public string Name => "NoMafiaDiedToday";

    public async Task<bool> CheckCondition(IConditionTarget? iTarget, CustomDynamicDataHandler variableHandler)
    {
        var (count, day) = await MafiaDeaths.Get();
        return count < 1 || day != (await MasterJobManager.DoJob(new MasterJobGetDayNumber())).DayNumber;
    }
}

/// <summary>The last mafioso who died did so on the day before this one.</summary>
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
