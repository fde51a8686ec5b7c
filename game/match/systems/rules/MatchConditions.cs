namespace Tarnwick.Match.Systems;

public sealed class IsNightCondition : ICondition
{
    public string Name => "IsNightCondition";

    public async Task<bool> CheckCondition(IConditionTarget? iTarget, CustomDynamicDataHandler variableHandler) =>
        (await MasterJobManager.DoJob(new MasterJobIsNight())).IsNight;
}

public sealed class IsNotAnyPlayerDeadCondition : ICondition
{
    public string Name => "IsNotAnyPlayerDead";

    public async Task<bool> CheckCondition(IConditionTarget? iTarget, CustomDynamicDataHandler variableHandler) =>
        (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players.Length
        == (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(true))).Players.Length;
}

public sealed class ConditionIsOneOrMoreMafiaDead : ICondition
{
    public string Name => "IsOneOrMoreMafiaDead";

    public async Task<bool> CheckCondition(IConditionTarget? iTarget, CustomDynamicDataHandler variableHandler) =>
        (await MasterJobManager.DoJob(new MasterJobGetRelatedData())).DeadNumber[TeamNames.Mafia].Count > 0;
}
