/*
 * Keeps the score lines of one entity in the order they were added. AddScore fetches the backend's
 * row once, uses it to decide whether the line may go in, and takes score and gold from it if
 * there is one.
 */
namespace Tarnwick.Match.Systems;

/// <summary>A player's score lines so far.</summary>
public sealed class WorkerScore(IEntity entity) : BaseEntityWorker(entity)
{
    readonly List<BaseScore> scores = [];

    public BaseScore[] GetScores() => [.. scores];

    /// <summary>Adds a line, unless its kind has reached its limit.</summary>
    public async Task AddScore(BaseScore score)
    {
        var row = await ScoresData.RowOf(score.Name);
        if (await CanAdd(score, row)) scores.Add(row is null ? score : score with { Score = row.Score, Gold = row.Gold });
    }

    int Count(string name) => scores.Count(known => known.Name == name);

    /// <summary>
    /// An inquiry counts once per name and target. For a given gun the lower limit wins: with no
    /// row and EachHas at 2, a third line is refused.
    /// </summary>
    async Task<bool> CanAdd(BaseScore score, ScoreDataInfo? row) => score.Name switch
    {
        ScoresData.INQUIRY_NAME or ScoresData.REPORTER_INQUIRY_NAME =>
            !scores.Exists(known => known.Name == score.Name && known.TargetControllerId == score.TargetControllerId),
        ScoresData.GIVE_REAL_GUN_NAME => Count(score.Name) < Math.Min(row?.Limit ?? int.MaxValue, await GunShots.EachHas()),
        ScoresData.GUARD_NAME or ScoresData.HOSTAGE_NAME => Count(score.Name) < (row?.Limit ?? int.MaxValue),
        _ => true,
    };
}
