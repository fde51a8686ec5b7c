namespace Tarnwick.Scenes;

// Reports on players during a match.
public sealed partial class MatchScene
{
    readonly MasterWorkerReportBehavior reports = new();
    readonly MasterWorkerLinkReportBehaviorNetwork reportNetwork = new();
    readonly ReportVotePanel reportVote = new();
    readonly Button reportButton = new() { Name = "Report", Style = Buttons.Corner, Icon = "icons/report", Active = false };

    void BindReports()
    {
        var reportLink = new MasterWorkerLinkReportBehavior();
        reports.Links = [reportLink];
        reports.onReportStartEvent.Add(reportNetwork.ReportStartedCallback);
        reports.onReportFailedToStart.Add(reportNetwork.ReportFailedToStartCallback);
        reports.onReportedDidntSpeakYetEvent.Add(reportNetwork.ReportedDidntSpeakYetCallback);
        reports.onReportersChangedEvent.Add(reportNetwork.ReportersChangedCallback);
        reports.onReportTimeChangedEvent.Add(reportNetwork.ReportTimerChangedCallback);
        reports.onReportEndEvent.Add(reportNetwork.ReportEndedCallback);
        command.On(CommandNames.StartReport, From.TheLiving, reportLink.StartReport, senderKey: "ReporterId");
        command.On(CommandNames.AcceptReport, From.TheLiving, reportLink.Accept, senderKey: "OwnerId");
        command.On(CommandNames.RejectReport, From.TheLiving, reportLink.Reject, senderKey: "OwnerId");
    }

    /// <summary>Number of reports in a match that no backend knows.</summary>
    const int UncountedReports = 10;

    static async Task<int?> ReportsForMatch() => IsKnown ? (await VellApi.GetReportsLeft()).RemainingInfo?.InGameReportsRemaining : UncountedReports;

    static bool IsKnown => VellApi.UniqueId.Length > 0;

    static async Task<bool> MayReport() =>
        !IsKnown || (await MasterJobManager.DoJob(new Lobby.MasterJobCheckAccessForFeature(FeatureName.REPORT, ShowWhy: true))).HaveAccess;

    ReportPanel Report(MasterWorkerPlayersHud seats)
    {
        var view = new ReportPanel(ReportReasons.For(PublicData.Instance.dataHandler.Text(PublicDataKeys.SetupId)));
        huds.Add(new MasterWorkerReportBehaviorHud
        {
            players = seats, reportReasonsView = view, reportIdleView = reportVote, buttonShowReportPlayers = reportButton,
            MayReport = MayReport, ReportsForMatch = ReportsForMatch,
        });
        return view;
    }
}
