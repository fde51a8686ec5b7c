namespace Tarnwick.Lobby;

/// <summary>Asks for a variant by its id, or by its index.</summary>
public readonly record struct MasterJobGetSetupDisplayName(string SetupId, int Index = -1) : IMasterJobArgs<MasterJobGetSetupDisplayNameCallback>
{
    public MasterJobGetSetupDisplayName(int index) : this("", index) { }
}

public readonly record struct MasterJobGetSetupDisplayNameCallback(SetupInfoDisplayHud Info, int Index) : IMasterJobCallback;

public readonly record struct MasterJobGetSetupDisplayHuds : IMasterJobArgs<MasterJobGetSetupDisplayHudsCallback>;
public readonly record struct MasterJobGetSetupDisplayHudsCallback(IReadOnlyList<SetupInfoDisplayHud> SetupInfoDisplayHud) : IMasterJobCallback;

/// <summary>Answers other screens' questions about variants.</summary>
public sealed class MasterWorkerHudSetupsDisplay : MasterWorkerAsync
{
    /// <summary>Answers already here, because other systems ask while they start.</summary>
    public override Task PreActivation()
    {
        MasterJobManager.SubscriptJob(this, static (MasterJobGetSetupDisplayName job) =>
        {
            var found = job.Index >= 0 ? SetupInfoDisplayHud.All[job.Index] : SetupInfoDisplayHud.Of(job.SetupId);
            return new MasterJobGetSetupDisplayNameCallback(found, SetupInfoDisplayHud.All.Index().First(one => one.Item == found).Index);
        });
        MasterJobManager.SubscriptJob(this, static (MasterJobGetSetupDisplayHuds _) => new MasterJobGetSetupDisplayHudsCallback(SetupInfoDisplayHud.All));
        return Task.CompletedTask;
    }

    public override Task ActiveMasterWorker() => Task.CompletedTask;
}
