namespace Tarnwick.Match.Systems;

/// <summary>Stands after all systems of a variant of the game and announces that it is there. Then the scenario begins.</summary>
public sealed class MasterWorkerSetupDetail : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<SetupReadyEvent> onSetupReadyEvent = new();

    public required string setupId { get; init; }

    /// <summary>How often the state of the game may be asked for, by the number of players from one on.</summary>
    public required IReadOnlyList<int> numberOfStatuses { get; init; }

    /// <summary>The seconds before the roles are dealt.</summary>
    public required float startTime { get; init; }

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobSetupDetail _) =>
        {
            var players = (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(true))).Players?.Length ?? 0;
            var statuses = players == 0 ? 0 : numberOfStatuses[Math.Min(players, numberOfStatuses.Count) - 1];
            return new MasterJobSetupDetailCallback(setupId, statuses, startTime);
        });
        return onSetupReadyEvent.RaiseAndBroadcast(new(setupId));
    }
}
