namespace Tarnwick.Backend;

/// <summary>Lets the backend treat this phone as a new one.</summary>
sealed class MasterWorkerTestLobbyAPI : VellMasterWorker
{
    public override void ActiveMasterWorker()
    {
        Serve((VellForgetAccountJob job) => Post("ForgetAccount", Player, job));
        Serve((VellDeActiveDeviceOnAccountJob job) => Post("DeActiveDeviceOnAccount", Player, job));
    }
}
