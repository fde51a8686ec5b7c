namespace Tarnwick.Match.Systems;

/// <summary>Comes last among a variant's systems and announces that they are ready, which starts the scenario.</summary>
public sealed class MasterWorkerSetupDetail : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<SetupReadyEvent> onSetupReadyEvent = new();

    public required string setupId { get; init; }

    /// <summary>Number of status requests in a match, by the number of players, counted from one.</summary>
    public required IReadOnlyList<int> numberOfStatuses { get; init; }

    /// <summary>Seconds until the roles are dealt.</summary>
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
