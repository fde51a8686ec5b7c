namespace Tarnwick.Backend;

/// <summary>Keeps which parts of the lobby are open.</summary>
sealed class MasterWorkerFeatureFlags : VellMasterWorker
{
    FeatureFlagInfo[]? flags;

    public override void ActiveMasterWorker()
    {
        Serve((VellJobSyncFeatureFlags job) => Post("GetFeaturesFlag", Client, job, reply => flags = reply.FeatureFlags));
        Serve((VellJobGetFeatureFlags _) => new VellJobGetFeatureFlagsCallback(flags));
    }
}
