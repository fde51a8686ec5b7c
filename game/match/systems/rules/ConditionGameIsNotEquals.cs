namespace Tarnwick.Match.Systems;

/// <summary>Despite its name, whether the match is over and the Mafia has won.</summary>
public sealed class ConditionGameIsNotEquals : ICondition
{
    public string Name => "GameIsNotEquals";

    public async Task<bool> CheckCondition(IConditionTarget? iTarget, CustomDynamicDataHandler variableHandler) =>
        await MasterJobManager.DoJob(new MasterJobCheckIfGameEnded()) is { GameEnded: true, Winner: TeamNames.Mafia };
}
