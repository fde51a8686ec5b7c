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
    /// Opens a web page, a mail, or one of the programs named in <see cref="DataBaseUrls.Programs"/>. If the device lacks the program, the player can copy the
    /// address. False only for addresses that aren't allowed.
    /// </summary>
    public static bool Open(string address)
    {
        var process = GameProcess.Current;
        var programs = DataBaseManager.Urls.Programs ?? [];
        if (process.The<Device>().OpenLink(address, programs)) return true;
        if (!Device.MayOpen(address, programs)) return false;
        var isPage = address.StartsWith("http", StringComparison.OrdinalIgnoreCase);
        Popups.Ask("Lobby", isPage ? "NoBrowser" : "NoProgram", () => process.The<Clipboard>().Text = address, null).Detach(nameof(MasterWorkerGlobalLink));
        return true;
    }

    static async Task<string?> Find(string tag) => Array.Find(await VellApi.GetLink(), link => link.Tag == tag)?.Url;
}
