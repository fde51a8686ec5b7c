namespace Tarnwick.Lobby;

/// <summary>Shows what penalties forbid, and enables the buttons to a table once the limits can be checked.</summary>
public sealed class MasterWorkerBanHud(BanView view) : MasterWorkerAsync
{
    readonly List<LimitsData> limitsData = [];
    readonly List<ReportCaseData> reportCases = [];
    string[] reasons = [];
    ReportScriptableObjectHud[] reasonsHuds = [];

    Routine? counting;

    public override Task ActiveMasterWorker()
    {
        reasonsHuds = ReportReasons.All;
        view.HideNow();
        view.buttonContact.Pressed = () => OpenContact().Detach(this);
        view.detailButton.Pressed = () => OnReportCaseDetailClick().Detach(this);
        MasterJobManager.SubscriptJob(this, (MasterJobShowBan job) =>
        {
            view.TellReason(Reason(job.ReasonId)?.description ?? "");
            view.TellLimits([]);
            view.TellCases([]);
            view.Show();
        });
        MasterJobManager.SubscriptJob<MasterJobCheckLimit, MasterJobCheckLimitCallback>(this, CheckLimit);
        MasterJobManager.SubscriptJob(this, (MasterJobGetBanReasonHud job) => new MasterJobGetBanReasonHudCallback(Reason(job.ReasonId)));
        // The event says that limits can be checked now, not that there are none.
        return MasterBroadcast.Broadcast(new PlayerLimitSyncCompletedEvent());
    }

    ReportScriptableObjectHud? Reason(int id) => Array.Find(reasonsHuds, reason => (int)reason.reportId == id);

    async Task<MasterJobCheckLimitCallback> CheckLimit(MasterJobCheckLimit job)
    {
        await SyncLimits();
        if (Limit(job.Name) is not { } limit) return new(false);
        // Lists first the limit that the player has just run into.
        view.TellLimits(limitsData.Where(static limit => !limit.Finished).OrderByDescending(other => other == limit));
        view.TellReason($"دلیلش: {string.Join("، ", reasons)}");
        view.TellCases(reportCases.Select(report => (report, Reason(report.ReasonId))));
        view.Show();
        counting?.Stop();
        counting = Run(me => me.EachSecond(() =>
        {
            view.Sync();
            return view.IsVisible;
        }));
        return new(true);
    }

    Task OnReportCaseDetailClick()
    {
        view.Hide();
        return ShowCases([.. reportCases]);
    }

    /// <summary>Opens the judged cases, where the player can protest.</summary>
    public static async Task ShowCases(ReportCaseData[] cases)
    {
        await MasterJobManager.DoJob(new MasterJobGoGoGuider("ReportPool"));
        await MasterJobManager.DoJob(new MasterJobReportPoolChangeTab(ReportTabs.ReceivedReports));
        await MasterJobManager.DoJob(new MasterJobReportPoolSendCommandToTab(
            ReportTabs.ReceivedReports, ReportTabs.ActiveReportCases, new CaseCommandData(cases)));
    }

    /// <summary>Opens the letters to the host.</summary>
    Task OpenContact()
    {
        view.Hide();
        return MasterJobManager.DoJob(new MasterJobGoGoGuider("Support"));
    }

    LimitsData? Limit(string name) => limitsData.Find(limit => limit.Name == name && !limit.Finished);

    /// <summary>Without an answer, the old limits stay.</summary>
    async Task SyncLimits()
    {
        if (!(await VellApi.SyncReports()).Success) return;
        var reports = await VellApi.GetReports() ?? [];
        limitsData.Clear();
        reportCases.Clear();
        foreach (var report in reports)
        {
            if (report.ReportCaseId >= 0 && !reportCases.Exists(known => known.ReportId == report.ReportId && known.CaseId == report.ReportCaseId))
                reportCases.Add(new(report.ReportId, report.ReportCaseId, report.ReportReasonId));
            foreach (var told in report.LimitsInfo)
            {
                var limit = limitsData.Find(limit => limit.Name == told.Name);
                if (limit is null) limitsData.Add(limit = new(report.ReportReasonId, told.Name, told.Type));
                limit.SetNowTime(report.NowTime);
                foreach (var condition in told.ConditionsInfo)
                    if (Read(condition, report.NowTime) is { } known) limit.AddCondition(known);
                    else Process.Log.Warning("Limits", $"The condition {condition.Name} is unknown.");
            }
        }
        // A limit only knows the first report that caused it.
        reasons = [.. reports.Select(report => Reason(report.ReportReasonId)?.title).OfType<string>().Distinct()];
        if (limitsData.Count == 0) view.Hide();
    }

    static BaseLimitCondition? Read(LimitConditionInfo told, Date now) => told.Name switch
    {
        "Time" => new TimeLimitCondition(told, "icons/clock", now),
        "Win Normal Match" => new CountLimitCondition(told, "icons/trophy"),
        _ => null,
    };
}
