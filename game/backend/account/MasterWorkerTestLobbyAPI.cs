namespace Tarnwick.Backend;

/// <summary>Makes a phone new to the backend again.</summary>
sealed class MasterWorkerTestLobbyAPI : VellMasterWorker
{
    public override void ActiveMasterWorker()
    {
        Serve((VellForgetAccountJob job) => Post("ForgetAccount", Player, job));
        Serve((VellDeActiveDeviceOnAccountJob job) => Post("DeActiveDeviceOnAccount", Player, job));
    }
}
