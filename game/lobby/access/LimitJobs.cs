namespace Tarnwick.Lobby;

/// <summary>Asks whether judged reports keep the player from something, which is then explained to him.</summary>
/// <param name="LimitName">One of <see cref="ReportJobName"/>.</param>
public readonly record struct MasterJobCheckLimitFor(string LimitName) : IMasterJobArgs<MasterJobCheckLimitForCallback>;

/// <param name="Result">Whether he is kept from it.</param>
public readonly record struct MasterJobCheckLimitForCallback(bool Result, string LimitType, string[] Reasons, Date RemainingTime) : IMasterJobCallback;
