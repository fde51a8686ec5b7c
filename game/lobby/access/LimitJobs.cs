namespace Tarnwick.Lobby;

/// <summary>Asks whether a penalty forbids something. If so, the player is told why.</summary>
/// <param name="LimitName">One of <see cref="ReportJobName"/>.</param>
public readonly record struct MasterJobCheckLimitFor(string LimitName) : IMasterJobArgs<MasterJobCheckLimitForCallback>;

/// <param name="Result">Whether it is forbidden.</param>
public readonly record struct MasterJobCheckLimitForCallback(bool Result, string LimitType, string[] Reasons, Date RemainingTime) : IMasterJobCallback;
