namespace Tarnwick.Lobby;

/// <summary>Knows the way out of the program: screens name a link, the backend its address.</summary>
public sealed class MasterWorkerGlobalLink : MasterWorkerAsync
{
    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobOpenUrl job) => new MasterJobOpenUrlCallback(await OpenUrl(job.Tag)));
        MasterJobManager.SubscriptJob(this, async (MasterJobGetLinkAddress job) => new MasterJobGetLinkAddressCallback(await Find(job.Key)));
        return Task.CompletedTask;
    }

    public static async Task<bool> OpenUrl(string tag) => await Find(tag) is { } address && Open(address);

    /// <summary>Opens a page, a letter, or one of the programs that <see cref="DataBaseUrls.Programs"/> names.</summary>
    public static bool Open(string address) => GameProcess.Current.The<Device>().OpenLink(address, DataBaseManager.Urls.Programs ?? []);

    static async Task<string?> Find(string tag) => Array.Find(await VellApi.GetLink(), link => link.Tag == tag)?.Url;
}
