namespace Tarnwick.Backend;

public readonly record struct VellAddPunishmentForPlayerJob(
    [Key("reported_unique_id")] string ReportedPlayerUniqueId, string DisconnectDuration, [Key("report_reason_id")] int ReasonId, string MatchId, string Status)
    : IMasterJobArgs<VellAddPunishmentForPlayerJobCallback>;
public readonly record struct VellAddPunishmentForPlayerJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellAddPlayerConnectionStatusJob([Key("unique_id")] string UniquId, string Status, float Time)
    : IMasterJobArgs<VellAddPlayerConnectionStatusJobCallback>;
public readonly record struct VellAddPlayerConnectionStatusJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

/// <summary>
/// Asks a backend to punish a player on behalf of a match server. Never created, because our backend punishes by itself and ignores unidentified senders.
/// </summary>
sealed class MasterWorkerSystemPunishment : VellMasterWorker
{
    public override void ActiveMasterWorker()
    {
        Serve((VellAddPunishmentForPlayerJob job) => Post("SystemPunishment", [], job));
        Serve((VellAddPlayerConnectionStatusJob job) => Post("AddConnectionStatus", [], job));
    }
}
