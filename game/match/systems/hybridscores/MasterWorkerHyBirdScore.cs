namespace Tarnwick.Match.Systems;

/// <summary>Keeps the scores of scripted matches.</summary>
public sealed class MasterWorkerHyBirdScore : MasterWorkerHoldings<WorkerHyBirdScore>
{
    public readonly MasterWorkerEvent<EventHyBirdScoreAdded> eventScoreAdded = new();
    public readonly MasterWorkerEvent<EventHyBirdScoreChangedValue> eventScoreChangedValue = new();
    public readonly MasterWorkerEvent<EventHyBirdScoreRemove> eventScoreRemoved = new();

    protected override WorkerHyBirdScore? WorkerFor(IEntity entity) => entity is EntityPlayer ? new(entity, this) : null;
}

/// <summary>Takes scores from the match server on a phone.</summary>
public sealed class MasterWorkerLinkHyBirdScore : MasterWorkerLink<MasterWorkerHyBirdScore>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageHyBirdScoreAdded>(this, told =>
            Worker.ApplyNews(told.EntityId, scores => scores.Add(new(told.Id, told.Value, told.AbilityId), told.LimitScore)));
        MessageManager.SubscribeReusable<MessageHyBirdScoreChangedValue>(this, told =>
            Worker.ApplyNews(told.EntityId, scores => scores.SetValueScore(told.Id, told.Value, [])));
        MessageManager.SubscribeReusable<MessageHyBirdScoreRemoved>(this, told => Worker.ApplyNews(told.EntityId, scores => scores.Remove(told.Id)));
    }
}

/// <summary>Tells players the scores that they may know. Points earned at night would give a role away.</summary>
public sealed class MasterWorkerLinkHyBirdScoreNetwork : MatchNews
{
    public required MasterWorkerHyBirdScore scores { get; init; }

    public void ScoreAddedCallback(EventHyBirdScoreAdded added) => Tell(added.AudienceIds, new MessageHyBirdScoreAdded
    {
        EntityId = added.Entity.EntityId, Id = added.Score.Id, Value = added.Score.Score, AbilityId = added.Score.AbilityId,
        LimitScore = added.TotalInfo.TotalLimit, TotalScore = added.TotalInfo.TotalScore,
    });

    public void ScoreChangedValueCallback(EventHyBirdScoreChangedValue changed) =>
        Tell(changed.AudienceIds.Intersect(changed.Score.Audiences), new MessageHyBirdScoreChangedValue
        {
            EntityId = changed.Entity.EntityId, Id = changed.Score.Id, Value = changed.Score.Score, AbilityId = changed.Score.AbilityId,
        });

    public void ScoreRemovedCallback(EventHyBirdScoreRemove removed) => Tell(removed.Score.Audiences, new MessageHyBirdScoreRemoved
    {
        EntityId = removed.Entity.EntityId, Id = removed.Score.Id,
    });

    public override Task BringUpToDate(Player player)
    {
        foreach (var worker in scores.GetAllWorkers<WorkerHyBirdScore>())
            foreach (var score in worker.GetAll().Where(score => score.Audiences.Contains(player.ConnectionId)))
                ScoreAddedCallback(new(worker.Entity, score, worker.TotalOf(score), [player.ConnectionId]));
        return Task.CompletedTask;
    }
}
