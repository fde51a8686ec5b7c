namespace Tarnwick.Match.Systems;

// Only the one who reports hears of his report, unless the table votes on it.

public sealed record ReportStartedEvent(string ReporterId, string ReportedId, int ReportId) : IMasterWorkerArgs
{
    public bool IsVotedOn { get; init; }
}

public sealed record ReportFailedToStartEvent(string ReporterId, EnumReportError Error) : IMasterWorkerArgs;

/// <summary>There is nothing yet that could be held against the player.</summary>
public sealed record ReportedDidntSpeakYetEvent(string ReporterUId, string ReportedUId) : IMasterWorkerArgs;

// A vote on a report.

public sealed record ReporterChangedEvent(string[] Acceptors, string[] Deniders) : IMasterWorkerArgs;
public sealed record ReportTimerChangedEvent(float Timer) : IMasterWorkerArgs;
public sealed record ReportEndEvent(bool Success, string Reporter, string Reported, int ReportId, string[] Acceptors, string[] Deniders) : IMasterWorkerArgs;
