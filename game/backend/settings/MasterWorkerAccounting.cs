namespace Tarnwick.Backend;

/// <summary>Opens the lobby's voice and text service to the player.</summary>
sealed class MasterWorkerAccounting : VellMasterWorker
{
    public override void ActiveMasterWorker() => Serve((VellSyncAccountingDataJob job) => Post("GetAccountingData", Player, job));
}
