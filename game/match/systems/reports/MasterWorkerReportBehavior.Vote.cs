namespace Tarnwick.Match.Systems;

// If the deck says so, players vote on each report. The vote has no further consequence.
public sealed partial class MasterWorkerReportBehavior
{
    /// <summary>Share of the living players who must agree, without counting the reporter and the reported.</summary>
    const double Majority = .76;

    public readonly MasterWorkerEvent<ReporterChangedEvent> onReportersChangedEvent = new();
    public readonly MasterWorkerEvent<ReportTimerChangedEvent> onReportTimeChangedEvent = new();
    public readonly MasterWorkerEvent<ReportEndEvent> onReportEndEvent = new();

    readonly List<string> acceptors = [], deniders = [];
    bool isVotedOn;

    public int reportTime { get; init; } = 15;

    public void AddAcceptor(string id) => Add(acceptors, id);
    public void AddDenider(string id) => Add(deniders, id);

    void Add(List<string> side, string id)
    {
        if (!isVotedOn || side.Contains(id)) return;
        side.Add(id);
        TellReporters();
    }

    void TellReporters() => onReportersChangedEvent.Announce(new([.. acceptors], [.. deniders]));

    void BeginVote(ReportStartedEvent report)
    {
        isVotedOn = true;
        acceptors.Clear();
        deniders.Clear();
        TellReporters();
        var left = reportTime;
        Run(me => me.EachSecond(() =>
        {
            onReportTimeChangedEvent.Announce(new(left));
            if (left-- > 0) return true;
            EndVote(report).Detach(this);
            return false;
        }));
    }

    async Task EndVote(ReportStartedEvent report)
    {
        isVotedOn = false;
        var living = (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players.Length;
        onReportEndEvent.Announce(new(Math.Ceiling((living - 2) * Majority) <= acceptors.Count,
            report.ReporterId, report.ReportedId, report.ReportId, [.. acceptors], [.. deniders]));
    }
}
