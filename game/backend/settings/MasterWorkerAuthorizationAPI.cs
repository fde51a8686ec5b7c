namespace Tarnwick.Backend;

/// <summary>Asks what the player may do.</summary>
sealed class MasterWorkerAuthorizationAPI : VellMasterWorker
{
    public override void ActiveMasterWorker()
    {
        Serve((VellGetFeatureAccessListJob job) => Post("GetPlayerFeatureAccessList", Player, job));
        Serve((VellCheckFeatureAccessForPlayerJob job) => Post("CheckAccessFeatureForPlayer", Player, job));
    }
}
