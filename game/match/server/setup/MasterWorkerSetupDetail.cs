namespace Tarnwick.Match.Server;

/// <summary>Stands in the scene of each variant of the game and announces that it is there.</summary>
public sealed class MasterWorkerSetupDetail : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<SetupReadyEvent> onSetupReadyEvent = new();

    public required string setupId { get; init; }

    /// <summary>How often the state of the game may be asked for, by the number of players from one on.</summary>
    public required IReadOnlyList<int> numberOfStatuses { get; init; }

    public override Task ActiveMasterWorker() => Task.CompletedTask;
}
