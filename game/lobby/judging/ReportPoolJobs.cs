namespace Tarnwick.Lobby;

/// <summary>Loads the player's cases and reports again, without waiting.</summary>
public readonly record struct MasterJobSyncReportPoolInfo : IMasterJobArgs;

/// <param name="TabName">One of <see cref="ReportTabs"/>.</param>
public readonly record struct MasterJobReportPoolChangeTab(string TabName) : IMasterJobArgs<MasterJobReportPoolChangeTabCallback>;
public readonly record struct MasterJobReportPoolChangeTabCallback(string Response) : IMasterJobCallback;

/// <summary>Sends a command to one page only.</summary>
public readonly record struct MasterJobReportPoolSendCommandToTab(string TabName, string Command, ITabCommandData CommandData)
    : IMasterJobArgs<MasterJobReportPoolSendCommandToTabCallback>;
public readonly record struct MasterJobReportPoolSendCommandToTabCallback(bool Success) : IMasterJobCallback;

/// <summary>The reports that the player wants to see.</summary>
public sealed record CaseCommandData(ReportCaseData[] ReportCasesData) : ITabCommandData;

public static class ReportTabs
{
    public const string History = "History", Review = "Review", ReceivedReports = "ReceivedReports", ActiveReportCases = "ActiveReportCases";
}
