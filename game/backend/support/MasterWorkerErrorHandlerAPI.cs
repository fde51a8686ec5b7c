namespace Tarnwick.Backend;

/// <summary>Tells the makers what went wrong on a phone.</summary>
sealed class MasterWorkerErrorHandlerAPI : VellMasterWorker
{
    public override void ActiveMasterWorker()
    {
        Serve((VellSendErrorToServerJob job) => Tell("RegisterInAppError", [.. Player, "device_model"], job, $"{job.Error} {job.Scene}"));
        Serve((VellSendCustomErrorToServerJob job) =>
            Tell("RegisterInAppCustomError", ["device_id", "device_info", "version", "release_store"], job, $"{job.ErrorName} {job.SceneName}"));
    }
}
