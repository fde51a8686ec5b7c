namespace Tarnwick.Lobby;

/// <summary>Opens links: screens give a tag, the backend knows the address.</summary>
public sealed class MasterWorkerGlobalLink : MasterWorkerAsync
{
    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, async (MasterJobOpenUrl job) => new MasterJobOpenUrlCallback(await OpenUrl(job.Tag)));
        MasterJobManager.SubscriptJob(this, async (MasterJobGetLinkAddress job) => new MasterJobGetLinkAddressCallback(await Find(job.Key)));
        return Task.CompletedTask;
    }

    public static async Task<bool> OpenUrl(string tag) => await Find(tag) is { } address && Open(address);

    /// <summary>
    /// Opens a web page, a mail, or one of the programs named in <see cref="DataBaseUrls.Programs"/>. If the device has no browser, the player can copy the
    /// address of the page.
    /// </summary>
    public static bool Open(string address)
    {
        var process = GameProcess.Current;
        if (process.The<Device>().OpenLink(address, DataBaseManager.Urls.Programs ?? [])) return true;
        if (!address.StartsWith("http", StringComparison.Ordinal)) return false;
        Popups.Ask("Lobby", "NoBrowser", () => process.The<Clipboard>().Text = address, null).Detach(nameof(MasterWorkerGlobalLink));
        return true;
    }

    static async Task<string?> Find(string tag) => Array.Find(await VellApi.GetLink(), link => link.Tag == tag)?.Url;
}
