namespace Tarnwick.Match.Systems;

/// <summary>Takes players' reports by day and keeps them until the match is over, with recordings of the reported players.</summary>
public sealed partial class MasterWorkerReportBehavior : MasterWorkerNetworkAsync
{
    public readonly MasterWorkerEvent<ReportStartedEvent> onReportStartEvent = new();
    public readonly MasterWorkerEvent<ReportFailedToStartEvent> onReportFailedToStart = new();
    public readonly MasterWorkerEvent<ReportedDidntSpeakYetEvent> onReportedDidntSpeakYetEvent = new();

    readonly List<ReportInfo> reports = [];

    public override Task ServerActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobGetAllReports _) => new MasterJobGetAllReportsCallback([.. reports]));
        return Task.CompletedTask;
    }

    public async Task StartReport(Player reporter, Player reported, int reasonId)
    {
        if ((await MasterJobManager.DoJob(new MasterJobIsNight())).IsNight)
        {
            onReportFailedToStart.Raise(new(reporter.ConnectionId, EnumReportError.IsNight));
            return;
        }
        var turn = (await MasterJobManager.DoJob(new MasterJobGetPlayerLastSpeakingTurnData(reported.ConnectionId))).Data;
        if (turn is null || !(await MasterJobManager.DoJob(new MasterJobThereIsAudioDataForPlayer(reported.ConnectionId))).Result)
        {
            onReportedDidntSpeakYetEvent.Raise(new(reporter.ConnectionId, reported.ConnectionId));
            return;
        }
        if ((await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(reported.ConnectionId))).Entity is not { } role)
        {
            Process.Log.Error("Report", $"{reported.ConnectionId} has no role.");
            return;
        }
        // Two players may report the same thing at once: don't wait between this search and adding the report.
        if (reports.Find(known => known.ReportReasonId == reasonId && ReferenceEquals(known.Turn, turn)) is { } same) same.AddAccuser(reporter.ConnectionId);
        else await AddNewReport(new(reports.Count + 1, reasonId, reporter.ConnectionId, reported.ConnectionId, turn, role.Character.characterName));
        var isAsked = (await MasterJobManager.DoJob(new MasterJobGetCharactersFromCharacterSetup())).ReportsAreVotedOn && !isVotedOn;
        var told = new ReportStartedEvent(reporter.ConnectionId, reported.ConnectionId, reasonId) { IsVotedOn = isAsked };
        onReportStartEvent.Raise(told);
        if (isAsked) BeginVote(told);
    }

    async Task AddNewReport(ReportInfo report)
    {
        reports.Add(report);
        var said = await MasterJobManager.DoJob(new MasterJobSavePlayerLastVoice(report.ReportedId, report.ReportId));
        // While the player still speaks, his recording follows at the end of the turn.
        if (said.DataPath is { Length: > 0 }) report.Appendices.Add(new(said.DataPath, said.Name, said.Type, said.Format));
    }

    public void AddReportAppendices(int[] ids, Appendix appendix)
    {
        foreach (var report in reports)
            if (ids.Contains(report.ReportId)) report.Appendices.Add(appendix);
    }
}

public sealed class MasterWorkerLinkReportBehavior : MasterWorkerLink<MasterWorkerReportBehavior>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageReportStarted>(this, message =>
            Worker.onReportStartEvent.Announce(new(message.ReporterId, message.ReportedId, message.ReportId)));
        MessageManager.SubscribeReusable<MessageReportFailedToStart>(this, message =>
            Worker.onReportFailedToStart.Announce(new(message.ReporterId, message.Error)));
        MessageManager.SubscribeReusable<MessageReportedDidntSpeakYet>(this, message =>
            Worker.onReportedDidntSpeakYetEvent.Announce(new(message.ReporterUId, message.ReportedUId)));
        MessageManager.SubscribeReusable<MessageReportersChanged>(this, message =>
            Worker.onReportersChangedEvent.Announce(new(message.Acceptors, message.Dinieders)));
        MessageManager.SubscribeReusable<MessageReportTimerChangeEvent>(this, message => Worker.onReportTimeChangedEvent.Announce(new(message.Timer)));
        MessageManager.SubscribeReusable<MessageReportEnded>(this, message => Worker.onReportEndEvent.Announce(
            new(message.Success, message.ReporterId, message.ReportedId, message.ReportId, message.Acceptors, message.Deniders)));
        MasterBroadcast.SubscripBroadcast(this, (ReportDataSavedEvent saved) =>
        {
            Worker.AddReportAppendices(saved.ReportIds, new(saved.DataPath, saved.Name, saved.DataType, saved.DataFormat));
        });
    }

    public async Task StartReport(Player reporter, CustomDynamicDataHandler data)
    {
        var reported = (await MasterJobManager.DoJob(new MasterJobGetPlayer(data.Text("ReportedId")))).Player;
        if (reported is not null && reported != reporter && data.Find("ReportId") is not null)
            await Worker.StartReport(reporter, reported, data.Int("ReportId"));
    }

    public void Accept(Player voter, CustomDynamicDataHandler data) => Worker.AddAcceptor(voter.ConnectionId);
    public void Reject(Player voter, CustomDynamicDataHandler data) => Worker.AddDenider(voter.ConnectionId);
}

/// <summary>Answers the reporter, or everybody when players vote on the report.</summary>
public sealed class MasterWorkerLinkReportBehaviorNetwork : MatchNews
{
    /// <summary>The report on which players vote now, and their votes.</summary>
    MessageReportStarted? votedOn;
    MessageReportersChanged votes = new();

    public void ReportStartedCallback(ReportStartedEvent told)
    {
        var message = new MessageReportStarted { ReporterId = told.ReporterId, ReportedId = told.ReportedId, ReportId = told.ReportId };
        if (told.IsVotedOn) TellAll(votedOn = message);
        else Tell(told.ReporterId, message);
    }

    public void ReportersChangedCallback(ReporterChangedEvent told) =>
        TellAll(votes = new() { Acceptors = told.Acceptors, Dinieders = told.Deniders });

    public void ReportTimerChangedCallback(ReportTimerChangedEvent told) => TellAll(new MessageReportTimerChangeEvent { Timer = told.Timer });

    public void ReportEndedCallback(ReportEndEvent told)
    {
        votedOn = null;
        TellAll(new MessageReportEnded
        {
            ReporterId = told.Reporter, ReportedId = told.Reported, ReportId = told.ReportId, Success = told.Success,
            Acceptors = told.Acceptors, Deniders = told.Deniders,
        });
    }

    public override Task BringUpToDate(Player player)
    {
        // Not for the reporter, whose phone would count his report twice.
        if (votedOn is not null && votedOn.ReporterId != player.ConnectionId)
        {
            Tell(player.ConnectionId, votedOn);
            Tell(player.ConnectionId, votes);
        }
        return Task.CompletedTask;
    }

    public void ReportFailedToStartCallback(ReportFailedToStartEvent told) =>
        Tell(told.ReporterId, new MessageReportFailedToStart { ReporterId = told.ReporterId, Error = told.Error });

    public void ReportedDidntSpeakYetCallback(ReportedDidntSpeakYetEvent told) =>
        Tell(told.ReporterUId, new MessageReportedDidntSpeakYet { ReporterUId = told.ReporterUId, ReportedUId = told.ReportedUId });
}
