namespace Tarnwick.Framework;

/// <summary>
/// Asks the player for the permissions that the game needs, as soon as its scene has started. Devices without permissions count as having granted them.
/// </summary>
public sealed class MasterWorkerPermissions : MasterWorkerAsync
{
    /// <summary>Permissions for the microphone, and for notifications when a match is ready.</summary>
    static readonly string[] needed = ["android.permission.RECORD_AUDIO", "android.permission.POST_NOTIFICATIONS"];

    public override Task PreActivation()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobHasPermission job) => new MasterJobHasPermissionCallback(Device.HasPermission(job.Permission)));
        MasterJobManager.SubscriptJob(this, (MasterJobRequestPermission job) =>
        {
            Device.AskPermissions(job.Permission);
        });
        return Task.CompletedTask;
    }

    public override Task ActiveMasterWorker()
    {
        if (!needed.All(Device.HasPermission)) Device.AskPermissions(needed);
        return Task.CompletedTask;
    }

    Device Device => Process.The<Device>();
}

/// <summary>Asks whether the player has granted a permission, by the system's name for it.</summary>
public readonly record struct MasterJobHasPermission(string Permission) : IMasterJobArgs<MasterJobHasPermissionCallback>;
public readonly record struct MasterJobHasPermissionCallback(bool Has) : IMasterJobCallback;

/// <summary>Asks the player for a permission, without waiting for his answer.</summary>
public readonly record struct MasterJobRequestPermission(string Permission) : IMasterJobArgs;
