namespace Tarnwick.Backend;

/// <summary>Asks which features the player may use.</summary>
sealed class MasterWorkerAuthorizationAPI : VellMasterWorker
{
    public override void ActiveMasterWorker()
    {
        Serve((VellGetFeatureAccessListJob job) => Post("GetPlayerFeatureAccessList", Player, job));
        Serve((VellCheckFeatureAccessForPlayerJob job) => Post("CheckAccessFeatureForPlayer", Player, job));
    }
}
