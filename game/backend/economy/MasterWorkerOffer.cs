namespace Tarnwick.Backend;

/// <summary>Asks for what is offered to this player alone.</summary>
sealed class MasterWorkerOffer : VellMasterWorker
{
    public override void ActiveMasterWorker() => Serve((VellJobSyncOffers job) => Post("SyncOffers", Client, job));
}
