namespace Tarnwick.Lobby;

/// <summary>The part of a penalty that comes from one report.</summary>
public sealed class LimitReportJob(ReportJobInfo told)
{
    public int reportJobId => told.ReportJobId;
    public string reasonName => told.ReasonName;
    public bool IsTemporary => told.ImpactType == "Temporary";
    public bool IsActive => told.Status == "IsActive";
    public bool Ended => IsTemporary && RemainingTime.IsNegative || !IsActive;

    public Date RemainingTime { get; private set; } = new(0, 0, 0, 0, told.RemainingMinutes, 0);

    public void CountDown()
    {
        if (IsTemporary) RemainingTime = RemainingTime.CountDown();
    }
}

/// <summary>Something forbidden because of judged reports. The penalties of several reports are served one after another.</summary>
public sealed class LimitJob(string jobName)
{
    readonly List<LimitReportJob> limitReportJobs = [];

    public string jobName { get; } = jobName;
    public bool IsTemporary => limitReportJobs.TrueForAll(static part => part.IsTemporary);
    public bool Ended => limitReportJobs.TrueForAll(static part => part.Ended);
    public string ImpactType => IsTemporary ? "Temporary" : "Permanent";
    public string[] Reasons => [.. limitReportJobs.Where(static part => !part.Ended).Select(static part => part.reasonName).Distinct()];
    public Date RemainingTime => limitReportJobs.Where(IsRunning).Aggregate(default(Date), static (sum, part) => sum + part.RemainingTime);

    public LimitReportJob? GetFirstLimitReportJob => limitReportJobs.Find(IsRunning);

    static bool IsRunning(LimitReportJob part) => part is { IsTemporary: true, Ended: false };

    /// <summary>Adds a report's part; false if it was already counted.</summary>
    public bool AddLimitReportJob(ReportJobInfo told)
    {
        if (limitReportJobs.Exists(part => part.reportJobId == told.ReportJobId)) return false;
        limitReportJobs.Add(new(told));
        return true;
    }

    public void CountDown() => GetFirstLimitReportJob?.CountDown();
}
