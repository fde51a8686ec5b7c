namespace Tarnwick.Match.Systems;

public readonly record struct CalculationForDefenseModuleArgs(Player TargetPlayer, int MinLimitVote)
    : IModuleArgs<CalculationForDefenseModuleCallback>;
public readonly record struct CalculationForDefenseModuleCallback(bool Success, bool HaveDefense) : IModuleCallback;

/// <summary>Whether a player has enough votes.</summary>
public sealed class CalculationForDefenseModule : BaseModule<CalculationForDefenseModuleArgs, CalculationForDefenseModuleCallback>
{
    public override Task<CalculationForDefenseModuleCallback> Execute(CalculationForDefenseModuleArgs iArgs) =>
        Task.FromResult(new CalculationForDefenseModuleCallback(true, iArgs.TargetPlayer.Votes() >= iArgs.MinLimitVote));
}
