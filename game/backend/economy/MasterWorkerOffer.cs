namespace Tarnwick.Backend;

/// <summary>Loads the offers for this player.</summary>
sealed class MasterWorkerOffer : VellMasterWorker
{
    public override void ActiveMasterWorker() => Serve((VellJobSyncOffers job) => Post("SyncOffers", Client, job));
}
