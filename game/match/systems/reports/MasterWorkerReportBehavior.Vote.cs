namespace Tarnwick.Match.Systems;

// Where the deck says so, the table votes on a report. Nothing else comes of it.
public sealed partial class MasterWorkerReportBehavior
{
    /// <summary>How many of the living must agree, but for the two whom it is about.</summary>
    const double Majority = .76;

    public readonly MasterWorkerEvent<ReporterChangedEvent> onReportersChangedEvent = new();
    public readonly MasterWorkerEvent<ReportTimerChangedEvent> onReportTimeChangedEvent = new();
    public readonly MasterWorkerEvent<ReportEndEvent> onReportEndEvent = new();

    readonly List<string> acceptors = [], deniders = [];
    bool isVotedOn;

    /// <summary>Seconds for a vote.</summary>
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
