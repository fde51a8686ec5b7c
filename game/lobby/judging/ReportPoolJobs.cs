namespace Tarnwick.Lobby;

/// <summary>Asks anew what was judged, reported and upheld. Nobody waits for it.</summary>
public readonly record struct MasterJobSyncReportPoolInfo : IMasterJobArgs;

/// <param name="TabName">One of <see cref="ReportTabs"/>.</param>
public readonly record struct MasterJobReportPoolChangeTab(string TabName) : IMasterJobArgs<MasterJobReportPoolChangeTabCallback>;
public readonly record struct MasterJobReportPoolChangeTabCallback(string Response) : IMasterJobCallback;

/// <summary>Tells something to one page alone.</summary>
public readonly record struct MasterJobReportPoolSendCommandToTab(string TabName, string Command, ITabCommandData CommandData)
    : IMasterJobArgs<MasterJobReportPoolSendCommandToTabCallback>;
public readonly record struct MasterJobReportPoolSendCommandToTabCallback(bool Success) : IMasterJobCallback;

/// <summary>The reports that the player came to look at.</summary>
public sealed record CaseCommandData(ReportCaseData[] ReportCasesData) : ITabCommandData;

public static class ReportTabs
{
    public const string History = "History", Review = "Review", ReceivedReports = "ReceivedReports", ActiveReportCases = "ActiveReportCases";
}
