namespace Tarnwick.Match.Systems;

public readonly record struct DeterminePlayersWhoDieInNightModuleArgs : IModuleArgs<DeterminePlayersWhoDieInNightModuleCallback>;
public readonly record struct DeterminePlayersWhoDieInNightModuleCallback(bool Success, Player[] DeadPlayers) : IModuleCallback;

/// <summary>Finds the players whom the night has left without health. They stay among the living until somebody removes them.</summary>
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
