namespace Tarnwick.Backend;

/// <summary>Opens the lobby's voice and text service to the player.</summary>
sealed class MasterWorkerAccounting : VellMasterWorker
{
    CommunicationLineInfo[]? lines;

    public override void ActiveMasterWorker()
    {
        Serve((VellSyncAccountingDataJob job) => Post("GetAccountingData", Player, job, reply => lines = reply.Lines));
        Serve((VellGetAccountingDataJob _) => new VellGetAccountingDataJobCallback(lines));
    }
}
