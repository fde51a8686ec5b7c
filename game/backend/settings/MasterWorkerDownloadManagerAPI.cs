namespace Tarnwick.Backend;

/// <summary>Asks which files the phone needs. Bundles themselves are downloaded elsewhere.</summary>
sealed class MasterWorkerDownloadManagerAPI : VellMasterWorker
{
    public override void ActiveMasterWorker()
    {
        Serve((VellCheckForDownloadJob job) => Post("GetAssetBundleVersion", [.. Phone, "app_version"], job));
        Serve((VellUpdateBundleVersionJob job) => Post("UpdateBundleVersion", Phone, job));
        Serve((VellJobDownloadFile job) => Post("DownloadTicketing", ["private_id", "public_id"], job));
    }
}
