namespace Tarnwick.Lobby;

public sealed record TotalScoreUpdatedEvent(int TotalScore) : IMasterWorkerArgs;

/// <summary>Loads the player's score whenever it is shown.</summary>
public sealed class MasterWorkerStatistics : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<TotalScoreUpdatedEvent> onScoreUpdatedEvent = new();

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    public void GetTotalScore() => Fetch().Detach(this);

    async Task Fetch()
    {
        var told = await MasterJobManager.DoJob(new MasterJobGetTotalScore(PublicData.Instance.dataHandler.Text(PublicDataKeys.UniqId)));
        onScoreUpdatedEvent.Raise(new(told.TotalScore));
    }
}
