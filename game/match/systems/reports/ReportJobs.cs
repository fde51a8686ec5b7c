namespace Tarnwick.Match.Systems;

public readonly record struct MasterJobGetAllReports : IMasterJobArgs<MasterJobGetAllReportsCallback>;
public readonly record struct MasterJobGetAllReportsCallback(ReportInfo[] ReportsInfo) : IMasterJobCallback;
