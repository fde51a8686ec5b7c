namespace Tarnwick.Match.Systems;

/// <summary>Points that a player has earned with one of his abilities.</summary>
/// <param name="audiences">Players who are told before the match is over.</param>
public sealed class HyBirdScoreInfo(string scoreId, float score, string abilityId, params string[] audiences) : Holding(scoreId, scoreId, audiences)
{
    public string ScoreId => Id;
    public string AbilityId => abilityId;
    public float Score { get; internal set; } = score;
}

public sealed record EventHyBirdScoreAdded(IEntity Entity, HyBirdScoreInfo Score, HyBirdTotalScoreAbilityInfo TotalInfo, string[] AudienceIds)
    : IMasterWorkerArgs;
public sealed record EventHyBirdScoreChangedValue(IEntity Entity, HyBirdScoreInfo Score, string[] AudienceIds) : IMasterWorkerArgs;
public sealed record EventHyBirdScoreRemove(IEntity Entity, HyBirdScoreInfo Score) : IMasterWorkerArgs;
