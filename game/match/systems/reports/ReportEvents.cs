namespace Tarnwick.Match.Systems;

// Only the one who reports hears of his report.

public sealed record ReportStartedEvent(string ReporterId, string ReportedId, int ReportId) : IMasterWorkerArgs;
public sealed record ReportFailedToStartEvent(string ReporterId, EnumReportError Error) : IMasterWorkerArgs;

/// <summary>There is nothing yet that could be held against the player.</summary>
public sealed record ReportedDidntSpeakYetEvent(string ReporterUId, string ReportedUId) : IMasterWorkerArgs;
