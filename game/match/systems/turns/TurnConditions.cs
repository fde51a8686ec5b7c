namespace Tarnwick.Match.Systems;

public sealed class ConditionIsMySpeakTurn : ICondition
{
    public string Name => "IsMySpeakTurn";

    public async Task<bool> CheckCondition(IConditionTarget? iTarget, CustomDynamicDataHandler variableHandler) =>
        await MasterJobManager.DoJob(new MasterJobGetTurnedPlayerData()) is { IsLastDay: false, TurnTag: TurnTag.Speaking, Player: { } speaker }
        && speaker.Entity == (iTarget as EntityConditionTarget)?.Entity;
}

/// <summary>Not the opposite of <see cref="ConditionIsMySpeakTurn"/>: holds only while another player speaks, or everybody does.</summary>
public sealed class ConditionIsNotMySpeakTurn : ICondition
{
    public string Name => "IsNotMySpeakTurn";

    public async Task<bool> CheckCondition(IConditionTarget? iTarget, CustomDynamicDataHandler variableHandler) =>
        await MasterJobManager.DoJob(new MasterJobGetTurnedPlayerData()) is var turn
        && (turn.IsLastDay || turn is { TurnTag: TurnTag.Speaking, Player: { } speaker } && speaker.Entity != (iTarget as EntityConditionTarget)?.Entity);
}
