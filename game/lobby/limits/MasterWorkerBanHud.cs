namespace Tarnwick.Lobby;

/// <summary>Shows what upheld reports keep the player from, and opens the ways to a table once that can be asked.</summary>
public sealed class MasterWorkerBanHud : MasterWorkerAsync
{
    readonly List<LimitsData> limitsData = [];
    ReportScriptableObjectHud[] reasonsHuds = [];

    public required BanView view { get; init; }

    public override Task ActiveMasterWorker()
    {
        reasonsHuds = ReportReasons.All;
        view.HideNow();
        view.buttonClose.Pressed = view.Hide;
        MasterJobManager.SubscriptJob(this, (MasterJobShowBan job) =>
        {
            view.TellReason(Reason(job.ReasonId)?.description ?? "");
            view.TellLimits([]);
            view.Show();
        });
        MasterJobManager.SubscriptJob<MasterJobCheckLimit, MasterJobCheckLimitCallback>(this, CheckLimit);
        MasterJobManager.SubscriptJob(this, (MasterJobGetBanReasonHud job) => new MasterJobGetBanReasonHudCallback(Reason(job.ReasonId)));
        // It says that limits can be asked for, not that there are none: nobody waits for the backend here.
        return MasterBroadcast.Broadcast(new PlayerLimitSyncCompletedEvent());
    }

    ReportScriptableObjectHud? Reason(int id) => Array.Find(reasonsHuds, reason => (int)reason.reportId == id);

    async Task<MasterJobCheckLimitCallback> CheckLimit(MasterJobCheckLimit job)
    {
        if (Limit(job.Name) is null) await SyncLimits();
        if (Limit(job.Name) is not { } limit) return new(false);
        view.TellTime(limit);
        view.Show();
        return new(true);
    }

    LimitsData? Limit(string name) => limitsData.Find(limit => limit.Name == name && !limit.Finished);

    async Task SyncLimits()
    {
        await VellApi.SyncReports();
        var reports = await VellApi.GetReports() ?? [];
        limitsData.Clear();
        foreach (var report in reports)
            foreach (var told in report.LimitsInfo)
            {
                var limit = limitsData.Find(limit => limit.Name == told.Name);
                if (limit is null) limitsData.Add(limit = new(report.ReportReasonId, told.Name, told.Type));
                foreach (var condition in told.ConditionsInfo)
                    if (Read(condition, report.NowTime) is { } known) limit.AddCondition(known);
                    else Process.Log.Warning("Limits", $"Nobody knows the condition {condition.Name}.");
            }
        if (limitsData.Count == 0) view.Hide();
        view.TellReason(string.Join(" - ", limitsData.Select(limit => Reason(limit.ReasonId)?.title).OfType<string>().Distinct()));
        view.TellLimits(limitsData);
    }

    static BaseLimitCondition? Read(LimitConditionInfo told, Date now) => told.Name switch
    {
        "Time" => new TimeLimitCondition(told, "icons/clock", now),
        "Win Normal Match" => new CountLimitCondition(told, "icons/trophy"),
        _ => null,
    };
}
