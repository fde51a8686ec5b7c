namespace Tarnwick.Match.Systems;

/// <summary>A player's score lines so far.</summary>
public sealed class WorkerScore(IEntity entity) : BaseEntityWorker(entity)
{
    readonly List<BaseScore> scores = [];

    public BaseScore[] GetScores() => [.. scores];

    /// <summary>Adds a line, unless its kind has reached its limit.</summary>
    public async Task AddScore(BaseScore score)
    {
        if (await CanAdd(score)) scores.Add(score);
    }

    async Task<bool> CanAdd(BaseScore score) => score.Name switch
    {
        ScoresData.INQUIRY_NAME or ScoresData.REPORTER_INQUIRY_NAME =>
            !scores.Exists(known => known.Name == score.Name && known.TargetControllerId == score.TargetControllerId),
        ScoresData.GIVE_REAL_GUN_NAME => scores.Count(known => known.Name == score.Name)
            < await ActionsCountData.GetCharacterActionMaxCount(CharacterNames.Gunslinger, "Gunslinger GiveRealGun"),
        _ => true,
    };
}
