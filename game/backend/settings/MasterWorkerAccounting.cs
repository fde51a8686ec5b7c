namespace Tarnwick.Backend;

/// <summary>Loads the player's access to the service for talking in the lobby.</summary>
sealed class MasterWorkerAccounting : VellMasterWorker
{
    CommunicationLineInfo[]? lines;

    public override void ActiveMasterWorker()
    {
        Serve((VellSyncAccountingDataJob job) => Post("GetAccountingData", Player, job, reply => lines = reply.Lines));
        Serve((VellGetAccountingDataJob _) => new VellGetAccountingDataJobCallback(lines));
    }
}
