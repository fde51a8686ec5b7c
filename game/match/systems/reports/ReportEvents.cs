namespace Tarnwick.Match.Systems;

// Only the reporter is told about his report, unless players vote on it.

public sealed record ReportStartedEvent(string ReporterId, string ReportedId, int ReportId) : IMasterWorkerArgs
{
    public bool IsVotedOn { get; init; }
}

public sealed record ReportFailedToStartEvent(string ReporterId, EnumReportError Error) : IMasterWorkerArgs;

/// <summary>The reported player hasn't spoken yet, so there is no recording.</summary>
public sealed record ReportedDidntSpeakYetEvent(string ReporterUId, string ReportedUId) : IMasterWorkerArgs;

// Voting on a report.

public sealed record ReporterChangedEvent(string[] Acceptors, string[] Deniders) : IMasterWorkerArgs;
public sealed record ReportTimerChangedEvent(float Timer) : IMasterWorkerArgs;
public sealed record ReportEndEvent(bool Success, string Reporter, string Reported, int ReportId, string[] Acceptors, string[] Deniders) : IMasterWorkerArgs;
