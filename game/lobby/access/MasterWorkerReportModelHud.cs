namespace Tarnwick.Lobby;

/// <summary>Knows the penalties from judged reports, and explains them when the player tries something forbidden.</summary>
public sealed class MasterWorkerReportModelHud(CommitmentView commitmentView) : MasterWorkerAsync
{
    const int TimeToRead = 20;

    /// <summary>Seconds between two automatic requests.</summary>
    const double Pause = 60;

    List<LimitJob> limitJobs = [];
    CommitmentData? commitmentData;
    Routine? counter;
    bool init;
    int syncing;
    double nextSync;

    readonly Errand errand = new();

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob<MasterJobCheckLimitFor, MasterJobCheckLimitForCallback>(this, CheckLimitFor);
        commitmentView.buttonCommitment.Pressed = () => Commitment().Detach(this);
        commitmentView.buttonClose.Pressed = CloseCommitment;
        (limitJobs, init) = ([], true);
        Run(async me =>
        {
            await Sync();
            await me.EachSecond(() =>
            {
                CountDown();
                return true;
            });
        });
        return Task.CompletedTask;
    }

    /// <summary>Loads the penalties again; without an answer the old ones stay.</summary>
    public async Task Sync()
    {
        if (VellApi.UniqueId.Length == 0) return;
        syncing++;
        try
        {
            var reply = await VellApi.GetEntityLimitReportJobs("Player", VellApi.UniqueId);
            if (reply is not { Success: true, EntityReportData: { } data }) return;
            var limits = new List<LimitJob>();
            foreach (var told in data.ReportJobsInfo)
            {
                var limit = limits.Find(limit => limit.jobName == told.JobName);
                if (limit is null) limits.Add(limit = new(told.JobName));
                limit.AddLimitReportJob(told);
            }
            (limitJobs, commitmentData) = (limits, data.CommitmentData);
        }
        finally { syncing--; }
    }

    void CountDown()
    {
        if (syncing > 0) return;
        foreach (var limit in limitJobs.Where(static limit => limit.IsTemporary))
        {
            limit.CountDown();
            if (!limit.Ended || Process.Time < nextSync) continue;
            nextSync = Process.Time + Pause;
            Sync().Detach(this);
            return;
        }
    }

    LimitJob? GetLimitJob(string name) => limitJobs.Find(limit => limit.jobName == name);

    async Task<MasterJobCheckLimitForCallback> CheckLimitFor(MasterJobCheckLimitFor job)
    {
        if (!init) return new(false, "", [], default);
        EventTracerExtensions.AddEvent("Show Ban Popup", "Name", job.LimitName);
        // Penalties may have been added or taken back since the last request.
        await Sync();
        if (commitmentData is { CommitmentStatus: "Unknown", FirstViolationReason: not "-1" } owed && owed.CheckList.Contains(job.LimitName))
        {
            ShowCommitmentView(owed);
            return new(true, "", [], default);
        }
        if (GetLimitJob(job.LimitName) is not { } limit) return new(false, "", [], default);
        ShowReportPopup(limit).Detach(this);
        return new(true, limit.ImpactType, limit.Reasons, limit.RemainingTime);
    }

    static async Task ShowReportPopup(LimitJob limit)
    {
        var (points, left) = ((await VellApi.GetProfile())?.Display.BP ?? 0, limit.RemainingTime);
        CustomDynamicData[] data =
        [
            new("Reasons", string.Join("، ", limit.Reasons)), new("BP", points), new("IsTemporary", limit.IsTemporary),
            new("Year", left.Year), new("Month", left.Month), new("Day", left.Day), new("Hour", left.Hour), new("Minute", left.Minute),
            new("Second", left.Second),
        ];
        Action?[] buttons = [() => ShowMore(limit.jobName).Detach("Limits"), null];
        await MasterJobManager.DoJob(new MasterJobAddPopupMaster(
            "Limit", "LimitFeature", PopupGroupName.Limit, BackgroundButton: true, buttons, CustomDynamicData: data));
    }

    static async Task ShowMore(string name)
    {
        if (!(await Waiting.For(() => MasterJobManager.DoJob(new MasterJobCheckLimit(name)))).Result)
            await Popups.Tell("Limit", "NoDetails");
    }

    // The promise to follow the rules.

    void ShowCommitmentView(CommitmentData owed)
    {
        counter?.Stop();
        var told = owed.FirstViolationCaseId;
        commitmentView.Tell(owed.FirstViolationReason, told >= 0);
        commitmentView.buttonCase.Pressed = () =>
        {
            CloseCommitment();
            MasterWorkerBanHud.ShowCases([new(told, told, -1)]).Detach(this);
        };
        var left = commitmentView.Seconds = TimeToRead;
        counter = Run(me => me.EachSecond(() => (commitmentView.Seconds = left--) > 0));
        commitmentView.Show();
    }

    public async Task Commitment()
    {
        if (!await errand.Run(this, VellApi.PlayerViolationCommitment)) return;
        await Sync();
        CloseCommitment();
    }

    public void CloseCommitment()
    {
        counter?.Stop();
        commitmentView.Hide();
    }
}
