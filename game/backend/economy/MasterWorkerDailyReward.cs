namespace Tarnwick.Backend;

/// <summary>Keeps the calendars of daily gifts, by tag.</summary>
sealed class MasterWorkerDailyReward : VellMasterWorker
{
    readonly Dictionary<string, GetDailyRewardsResponse> calendars = [];

    public override void ActiveMasterWorker()
    {
        Serve((VellJobSyncDailyRewards job) => !job.Force && calendars.TryGetValue(job.Tag, out var known)
            ? Task.FromResult(new VellJobSyncDailyRewardsCallback(true, VellErrorCode.Ok, known))
            : Fetch(job.Tag));
        Serve((VellJobClaimDailyReward job) => Post("ClaimDailyRewards", Player, job));
    }

    Task<VellJobSyncDailyRewardsCallback> Fetch(string tag) =>
        Post<VellJobSyncDailyRewardsCallback>("GetDailyRewards", Player, new { tag }, (reply, _) =>
        {
            calendars[tag] = reply.Responses!;
            return Task.CompletedTask;
        });
}
