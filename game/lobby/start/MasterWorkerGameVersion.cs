namespace Tarnwick.Lobby;

/// <summary>Checks whether this program and its bundle are the versions that the backend wants.</summary>
public sealed class MasterWorkerGameVersion : MasterWorkerAsync
{
    const int Attempts = 3;
    const double Pause = .1;

    public readonly MasterWorkerEvent<GetCustomDataEvent> onVersionCorrectEvent = new(), onVersionIncorrectEvent = new();
    public readonly Signal onBundleVersionIncorrectEvent = new();

    public MasterWorkerGameVersion() => ModulesHandler = new(new CheckVersionModule());

    public Label? textVersion { get; init; }

    /// <summary>Distinguishes builds of the same version.</summary>
    public string versionType { get; init; } = "";

    /// <summary>The download page, unless the backend names another.</summary>
    public string downloadPageUrl { get; set; } = Process.Has<DataBaseUrls>(out var urls) ? urls.BaseUrl + urls.DownloadPage : "";

    public string currentVersion { get; private set; } = "";

    public override Task PreActivation()
    {
        currentVersion = Process.The<Device>().AppVersion;
        return Task.CompletedTask;
    }

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobCheckVersion job) =>
        {
            var isCorrect = await CheckVersion(job.Sync);
            return new MasterJobCheckVersionCallback(isCorrect, currentVersion, (await VellApi.GetGameData()).GameDataInfo?.Version ?? "");
        });
        textVersion?.Text = $"{currentVersion} {versionType}".Trim();
        PublicData.Instance.dataHandler.Add(PublicDataKeys.VersionType, versionType);
        return Task.CompletedTask;
    }

    /// <summary>False, without an event, if the backend doesn't answer.</summary>
    public async Task<bool> CheckVersion(bool sync)
    {
        for (var attempt = 0; attempt < Attempts; attempt++)
        {
            var told = await ModulesHandler!.ModuleRequest(new CheckVersionModuleArgs(currentVersion, sync));
            if (told.VersionIsEmpty)
            {
                await Wait.Seconds(Pause);
                continue;
            }
            var decided = told.Correct ? onVersionCorrectEvent : onVersionIncorrectEvent;
            if (decided.IsBound) decided.Raise(new(told.ServerUrl, told.BundleVersionIsCorrect, told.IsNewer));
            return told.Correct;
        }
        return false;
    }

    public void GotoDownloadPage(string customUrl)
    {
        if (customUrl.Length > 0) downloadPageUrl = customUrl;
        MasterWorkerGlobalLink.Open(downloadPageUrl);
    }

    public void OnBundleVersionInvalid() => onBundleVersionIncorrectEvent.Raise();
}
