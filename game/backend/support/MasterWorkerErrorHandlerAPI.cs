namespace Tarnwick.Backend;

/// <summary>Reports a phone's errors to the developers.</summary>
sealed class MasterWorkerErrorHandlerAPI : VellMasterWorker
{
    public override void ActiveMasterWorker()
    {
        Serve((VellSendErrorToServerJob job) => Tell("RegisterInAppError", [.. Player, "device_model"], job, $"{job.Error} {job.Scene}"));
        Serve((VellSendCustomErrorToServerJob job) =>
            Tell("RegisterInAppCustomError", ["device_id", "device_info", "version", "release_store"], job, $"{job.ErrorName} {job.SceneName}"));
    }
}
