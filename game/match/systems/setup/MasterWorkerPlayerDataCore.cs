namespace Tarnwick.Match.Systems;

/// <summary>Asks for one value that is known about a user from outside the match; an empty text without one.</summary>
public readonly record struct MasterJobGetPlayerData(string DeviceId, string UniqueId, string PlayerDataName) : IMasterJobArgs<MasterJobGetPlayerDataCallback>;
public readonly record struct MasterJobGetPlayerDataCallback(string Result) : IMasterJobCallback;

/// <summary>Answers questions about single values of the match's users.</summary>
public sealed class MasterWorkerPlayerDataCore : MasterWorkerNetworkAsync
{
    public readonly Signal onPlayerDataCoreIsReady = new();

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobGetPlayerData job) => new MasterJobGetPlayerDataCallback(
            (await MasterJobManager.DoJob(new MasterJobGetUserGameData(job.DeviceId, job.UniqueId))).Data?.Data.GetValueOrDefault(job.PlayerDataName) ?? ""));
        if (IsServer) onPlayerDataCoreIsReady.Raise();
        return Task.CompletedTask;
    }
}
