namespace Tarnwick.Backend;

/// <summary>Tells the makers what went wrong on a phone.</summary>
sealed class MasterWorkerErrorHandlerAPI : VellMasterWorker
{
    public override void ActiveMasterWorker()
    {
        Serve((VellSendErrorToServerJob job) => Post("RegisterInAppError", [.. Player, "device_model"], job));
        Serve((VellSendCustomErrorToServerJob job) => Post("RegisterInAppCustomError", ["device_id", "device_info", "version", "release_store"], job));
    }
}
