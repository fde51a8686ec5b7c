namespace Tarnwick.Backend;

/// <summary>Keeps the leaderboards, and the rows of those that were opened.</summary>
sealed class MasterWorkerLeaderboard : VellMasterWorker
{
    LeaderboardInfo[]? boards;

    public override void ActiveMasterWorker()
    {
        Serve((VellSyncLeaderboardsInfoJob job) => Post("GetLeaderBoards", Player, job, reply => boards = reply.Infos));
        Serve((VellGetLeaderboardsInfoJob _) => new VellGetLeaderboardsInfoJobCallback(boards));
        Serve((VellGetLeaderboardJob job) => new VellGetLeaderboardJobCallback(Find(job.LeaderboardId)));
        Serve((VellSyncLeaderboardJob job) => Open(job));
    }

    LeaderboardInfo? Find(int id) => Array.Find(boards ?? [], board => board.Id == id);

    async Task<VellSyncLeaderboardJobCallback> Open(VellSyncLeaderboardJob job)
    {
        if (Find(job.LeaderboardId) is not { } known) return new(false, VellErrorCode.PostFailed, null);
        if (known.Owner is not null) return new(true, VellErrorCode.Ok, known);
        var rows = await Post<Rows>("GetLeaderBoard", Player, job, (rows, _) =>
        {
            // The list may have been reloaded meanwhile; the rows belong to the old board.
            if (Find(job.LeaderboardId) is not { } board)
            {
                GameProcess.Current.Log.Error("Leaderboard", "lb is null");
                return Task.CompletedTask;
            }
            board.Ranks = [.. rows.Leaderboard.Select(static (row, place) => row with { Rank = place + 1 })];
            // A player without a rank gets a very low one.
            var known = PublicData.Instance.dataHandler;
            board.Owner = new(
                known.Text(PublicDataKeys.DisplayName), rows.Own.Score ?? 600, rows.Own.Rank ?? GameProcess.Current.Random.Next(10000, 20000),
                Custom: known.Text(PublicDataKeys.CharacterCustomJson));
            return Task.CompletedTask;
        });
        return new(rows.Success, rows.ErrorCode, rows.Success ? Find(job.LeaderboardId) : null);
    }

    readonly record struct Rows(
        bool Success, VellErrorCode ErrorCode, [Key("leaderboard_info.leaderboard")] LeaderBoardRank[] Leaderboard, [Key("leaderboard_info.own")] Own Own)
        : IVellAnswer;

    sealed record Own(int? Score, int? Rank);
}
