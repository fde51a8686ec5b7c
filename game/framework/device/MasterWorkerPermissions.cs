namespace Tarnwick.Framework;

/// <summary>Asks the player, as soon as its scene stands, to let the game use what it needs. A device that knows no permissions has granted all.</summary>
public sealed class MasterWorkerPermissions : MasterWorkerAsync
{
    /// <summary>The permissions for speaking, and for notices when a match is ready.</summary>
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

/// <summary>Asks whether the player has granted a permission, by the name that his system gives it.</summary>
public readonly record struct MasterJobHasPermission(string Permission) : IMasterJobArgs<MasterJobHasPermissionCallback>;
public readonly record struct MasterJobHasPermissionCallback(bool Has) : IMasterJobCallback;

/// <summary>Asks the player for a permission; the answer doesn't wait for his.</summary>
public readonly record struct MasterJobRequestPermission(string Permission) : IMasterJobArgs;
