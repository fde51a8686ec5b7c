namespace Tarnwick.Match.Systems;

/// <summary>Loads the scene of the variant to be played, as named by the server's match description or else the blackboard.</summary>
public sealed class MasterWorkerSetupController : MasterWorkerNetworkAsync
{
    public required IReadOnlyList<SetupSceneInfo> infos { get; init; }

    public override async Task ServerActiveMasterWorker()
    {
        var match = (await MasterJobManager.DoJob(new GetEnvironmentDataMasterJob())).Data;
        var id = match is { SetupName.Length: > 0 } ? match.SetupName : PublicData.Instance.dataHandler.Text(PublicDataKeys.SetupId);
        // No match is possible without it, and the load balancer has to notice.
        if (!Load(id)) Process.Quit(code: 1);
    }

    public override Task ClientActiveMasterWorker()
    {
        Load(PublicData.Instance.dataHandler.Text(PublicDataKeys.SetupId));
        return Task.CompletedTask;
    }

    bool Load(string id)
    {
        Process.Log.Info("Setup", $"setupId: {id}");
        var info = FindInfo(id);
        if (info is null) Process.Log.Error("Setup", $"There is no setup \"{id}\".");
        info?.sceneLoader.LoadSceneAsync();
        return info is not null;
    }

    SetupSceneInfo? FindInfo(string id) => infos.FirstOrDefault(info => info.id == id);
}
