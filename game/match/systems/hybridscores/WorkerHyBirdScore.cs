namespace Tarnwick.Match.Systems;

/// <summary>Points that a player has earned with his abilities. Totals grow only with new entries: changing an entry later doesn't affect them.</summary>
public sealed class WorkerHyBirdScore(IEntity entity, MasterWorkerHyBirdScore scores) : WorkerHoldings<HyBirdScoreInfo>(entity)
{
    readonly List<HyBirdTotalScoreAbilityInfo> totals = [];

    public HyBirdTotalScoreAbilityInfo[] GetAllTotalData() => [.. totals];

    public HyBirdTotalScoreAbilityInfo TotalOf(HyBirdScoreInfo score) => totals.Find(total => total.AbilityId == score.AbilityId)!;

    /// <summary>Adds an entry for the players who may know it. An ability's first entry sets its limit.</summary>
    public void Add(HyBirdScoreInfo score, float totalLimit)
    {
        var total = totals.Find(total => total.AbilityId == score.AbilityId);
        if (total is null) totals.Add(total = new() { AbilityId = score.AbilityId, TotalLimit = totalLimit });
        total.TotalScore += score.Score;
        Held.Add(score);
        scores.eventScoreAdded.Announce(new(Entity, score, total, score.Audiences));
    }

    public float GetValueScore(string id) => Find(id)?.Score ?? 0;
    public void IncreaseValueScore(string id, float value, string[] audienceIds) => SetValueScore(id, GetValueScore(id) + value, audienceIds);
    public void DecreaseValueScore(string id, float value, string[] audienceIds) => SetValueScore(id, GetValueScore(id) - value, audienceIds);

    public void SetValueScore(string id, float value, string[] audienceIds)
    {
        if (Find(id) is not { } score) return;
        score.Score = value;
        scores.eventScoreChangedValue.Announce(new(Entity, score, audienceIds));
    }

    protected override void Removed(HyBirdScoreInfo score) => scores.eventScoreRemoved.Announce(new(Entity, score));
}
