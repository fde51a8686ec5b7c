namespace Tarnwick.Match.Systems;

public readonly record struct DeterminePlayersWhoDieInNightModuleArgs : IModuleArgs<DeterminePlayersWhoDieInNightModuleCallback>;
public readonly record struct DeterminePlayersWhoDieInNightModuleCallback(bool Success, Player[] DeadPlayers) : IModuleCallback;

/// <summary>Finds the players without health after the night. They count as living until they are removed.</summary>
public sealed class DeterminePlayersWhoDieInNightModule
    : BaseModule<DeterminePlayersWhoDieInNightModuleArgs, DeterminePlayersWhoDieInNightModuleCallback>
{
    public override async Task<DeterminePlayersWhoDieInNightModuleCallback> Execute(DeterminePlayersWhoDieInNightModuleArgs iArgs)
    {
        var living = (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players;
        return new(true, [.. living.Where(static player =>
            player.Entity.FindWorker<WorkerAttribute>()?.HaveAttribute(AttributesData.ATTRIBUTE_HEALTH, 1) != true)]);
    }
}
