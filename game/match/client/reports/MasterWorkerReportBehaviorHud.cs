namespace Tarnwick.Match.Client;

/// <summary>Lets the player report somebody at the table: he touches him, selects a reason, and sends the report.</summary>
public sealed class MasterWorkerReportBehaviorHud : MasterWorkerAsync, IMasterWorkerOwnerId
{
    const string Group = "Report", MatchKey = "MatchIdReport", LeftKey = "InGameReportRemaining";

    const string Question = "از چه کسی شکایت داری؟";

    string reported = "";
    IReadOnlyList<TextSpan> beforeQuestion = [];

    /// <summary>State of the running vote.</summary>
    int seconds, acceptors, deniders;
    bool isAsked;

    public required MasterWorkerPlayersHud players { get; init; }
    public required ReportPanel reportReasonsView { get; init; }
    public required ReportVotePanel reportIdleView { get; init; }
    public required Button buttonShowReportPlayers { get; init; }

    /// <summary>Whether the player may report at all. If not, this also tells him why.</summary>
    public required Func<Task<bool>> MayReport { get; init; }

    /// <summary>Number of reports that the player has in a match; null if it can't be found out.</summary>
    public required Func<Task<int?>> ReportsForMatch { get; init; }

    public string OwnerId { get; set; } = "";

    /// <summary>Whether the player is choosing whom to report. The head of the screen asks him, until something else is said there.</summary>
    bool IsPicking
    {
        get;
        set
        {
            if (field == value || Process.Scenes.Find<StatusBar>() is not { statusMessage: var head }) return;
            field = value;
            if (value) (beforeQuestion, head.Text) = (head.Spans, Question);
            else if (head.Text == Question) head.Spans = beforeQuestion;
        }
    }

    public override Task ActiveMasterWorker()
    {
        // Not in private matches between friends.
        buttonShowReportPlayers.Active = PublicData.Instance.dataHandler.Text(PublicDataKeys.MatchType) == nameof(MatchType.Random);
        buttonShowReportPlayers.Pressed = () => OnButtonClickShowReportPlayers().Detach(this);
        reportReasonsView.Sent = reason => SendReport(reason).Detach(this);
        reportIdleView.buttonAccept.Pressed = () => Vote(CommandNames.AcceptReport);
        reportIdleView.buttonDenied.Pressed = () => Vote(CommandNames.RejectReport);
        reportIdleView.buttonIdleClose.Pressed = () => reportIdleView.Active = false;
        MasterBroadcast.SubscripBroadcast<ReportStartedEvent>(this, ReportStarted);
        MasterBroadcast.SubscripBroadcast(this, (ReporterChangedEvent told) =>
        {
            (acceptors, deniders) = (told.Acceptors.Length, told.Deniders.Length);
            // Asked once, also by a phone that returns during the vote.
            if (!isAsked) reportIdleView.Active = players.TakesPart && !told.Acceptors.Concat(told.Deniders).Contains(OwnerId);
            isAsked = true;
            reportIdleView.Count(seconds, acceptors, deniders);
        });
        MasterBroadcast.SubscripBroadcast(this, (ReportTimerChangedEvent told) =>
        {
            buttonShowReportPlayers.Interactable = false;
            reportIdleView.Count(seconds = (int)told.Timer, acceptors, deniders);
        });
        MasterBroadcast.SubscripBroadcast(this, (ReportEndEvent _) =>
        {
            buttonShowReportPlayers.Interactable = true;
            isAsked = reportIdleView.Active = false;
        });
        MasterBroadcast.SubscripBroadcast(this, (ReportFailedToStartEvent _) => Tell("StartReportFailedIsNight"));
        MasterBroadcast.SubscripBroadcast(this, (ReportedDidntSpeakYetEvent _) => Tell("ReportedPlayerDidntSpeakYet"));
        // A report is about the last turn that has ended.
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerEndEvent turn) =>
        {
            reportReasonsView.Hide();
            if (turn.ControllerId == OwnerId) IsPicking = false;
        });
        // The match server ignores reports by the dead.
        MasterBroadcast.SubscripBroadcast(this, async (PlayerDeadEvent dead) =>
        {
            if (dead.ControllerID != OwnerId) return;
            buttonShowReportPlayers.Active = reportIdleView.Active = false;
            reportReasonsView.Hide();
            if (IsPicking) await Pick(false);
        });
        // Marks on players disappear at the end of each countdown, and with the player's own turn.
        MasterBroadcast.SubscripBroadcast(this, (TimerEndsEvent _) => { IsPicking = false; });
        return Task.CompletedTask;
    }

    static Task Tell(string popup) => MasterJobManager.DoJob(new MasterJobAddPopupMaster(Group, popup, PopupGroupName.Message, BackgroundButton: true, []));

    async Task OnButtonClickShowReportPlayers()
    {
        if (!await MayReport()) return;
        await Pick(!IsPicking);
    }

    async Task Pick(bool begins)
    {
        if (begins)
            await MasterJobManager.DoJob(new MasterJobCreateTargets([OwnerId], target => OnReportTargetClickedCallback(target.ControllerId).Detach(this))
            {
                Icon = new("icons/report"), Dropped = () => IsPicking = false,
            });
        else await MasterJobManager.DoJob(new MasterJobDestroyTargets());
        IsPicking = begins;
    }

    async Task OnReportTargetClickedCallback(string controllerId)
    {
        IsPicking = false;
        reported = controllerId;
        await MasterJobManager.DoJob(new MasterJobDestroyTargets());
        if (players.Seat(reported) is not { } seat) return;
        reportReasonsView.Ask(seat.Player.DisplayName);
        // On a slow line the number comes later than the player's choice.
        if (await ReportsLeft() is { } left) reportReasonsView.Left = left;
        else if (reportReasonsView.IsVisible)
        {
            reportReasonsView.Hide();
            await Tell("PostFailed");
        }
    }

    /// <summary>Returning to a match doesn't restore used reports.</summary>
    async Task<int?> ReportsLeft()
    {
        var (kept, match) = (Process.The<Preferences>(), PublicData.Instance.dataHandler.Text(PublicDataKeys.MatchId));
        if (kept.Get(MatchKey) != match || !kept.Has(LeftKey))
        {
            if (await ReportsForMatch() is not { } left) return null;
            kept.Set(LeftKey, left);
            kept.Set(MatchKey, match);
        }
        return kept.Get(LeftKey, 0);
    }

    async Task SendReport(ReportId reason)
    {
        if (await ReportsLeft() < 1) await Tell("DontHaveReportLeft");
        else if (players.TakesPart)
            await MasterJobManager.DoJob(new MasterJobSendCommand(
                CommandNames.StartReport, new("ReporterId", OwnerId), new("ReportedId", reported), new("ReportId", (int)reason)));
    }

    void Vote(CommandNames answer)
    {
        reportIdleView.Active = false;
        MasterJobManager.DoJob(new MasterJobSendCommand(answer, new CustomDynamicData("OwnerId", OwnerId))).Detach(this);
    }

    async Task ReportStarted(ReportStartedEvent told)
    {
        // If players vote on it, everybody is told who has reported whom.
        if (!reportIdleView.Active)
            reportIdleView.Ask(players.Named(told.ReporterId), players.Named(told.ReportedId), reportReasonsView.TitleOf(told.ReportId));
        if (told.ReporterId != OwnerId) return;
        if (await ReportsLeft() is { } left) Process.The<Preferences>().Set(LeftKey, left - 1);
        await Tell("ReportEnd");
    }
}
