namespace Tarnwick.Lobby;

/// <summary>The player's limits are known, so the buttons to a table can be enabled.</summary>
public sealed record PlayerLimitSyncCompletedEvent : IMasterWorkerArgs;

/// <summary>Asks whether upheld reports keep the player from something; if so, he is shown why.</summary>
public readonly record struct MasterJobCheckLimit(string Name) : IMasterJobArgs<MasterJobCheckLimitCallback>;
public readonly record struct MasterJobCheckLimitCallback(bool Result) : IMasterJobCallback;

/// <summary>Shows the player what he is punished for.</summary>
public readonly record struct MasterJobShowBan(string BanType, int ReasonId, int Day, int Hour, int Minute, int Second) : IMasterJobArgs;

public readonly record struct MasterJobGetBanReasonHud(int ReasonId) : IMasterJobArgs<MasterJobGetBanReasonHudCallback>;
public readonly record struct MasterJobGetBanReasonHudCallback(ReportScriptableObjectHud? BanReasonHud) : IMasterJobCallback;
