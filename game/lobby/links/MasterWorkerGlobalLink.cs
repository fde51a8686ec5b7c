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

    public static async Task<bool> OpenUrl(string tag)
    {
        EventTracerExtensions.AddEvent("Open Link", "Link", tag);
        return await Find(tag) is { } address && Open(address);
    }

    /// <summary>Opens a web page. What else a backend may name, a file or another program, is none of its business.</summary>
    public static bool Open(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var page) && page.Scheme is "http" or "https" && GameProcess.Current.The<Device>().OpenLink(address);

    static async Task<string?> Find(string tag) => Array.Find(await VellApi.GetLink(), link => link.Tag == tag)?.Url;
}
