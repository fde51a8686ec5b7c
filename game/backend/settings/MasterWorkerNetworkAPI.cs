namespace Tarnwick.Backend;

/// <summary>Tells the phone from where it is seen, and where it finds the others.</summary>
sealed class MasterWorkerNetworkAPI : VellMasterWorker
{
    public override void ActiveMasterWorker()
    {
        Serve((VellGetPublicIpJob job) => Post("WhatsMyIp", Player, job));
    }
}
