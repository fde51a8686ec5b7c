namespace Tarnwick.Backend;

/// <summary>Asks for the phone's public address, and for the load balancer's.</summary>
sealed class MasterWorkerNetworkAPI : VellMasterWorker
{
    public override void ActiveMasterWorker()
    {
        Serve((VellGetPublicIpJob job) => Post("WhatsMyIp", Player, job));
    }
}
