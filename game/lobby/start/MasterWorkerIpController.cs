namespace Tarnwick.Lobby;

/// <summary>Asks by which address the internet knows this phone.</summary>
public readonly record struct MasterJobGetPublicIp : IMasterJobArgs<MasterJobGetPublicIpCallback>;

/// <param name="PublicIp">Null as long as it isn't known, empty when nobody could tell.</param>
public readonly record struct MasterJobGetPublicIpCallback(string? PublicIp) : IMasterJobCallback;

/// <summary>Finds the phone's public address out, once for each visit to the lobby.</summary>
public sealed class MasterWorkerIpController : MasterWorkerAsync
{
    string? _publicIp;

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobGetPublicIp _) => new MasterJobGetPublicIpCallback(_publicIp));
        SyncPublicIp().Detach(this);
        return Task.CompletedTask;
    }

    async Task SyncPublicIp()
    {
        var seen = await VellApi.GetPublicIp();
        _publicIp = seen.Success ? seen.PublicIp
            : (await MasterJobManager.DoJob(new MasterJobGetLinkAddress("PublicIpLink"))).Url is { Length: > 0 } link ? await IpExt.GetPublicIp(link)
            : await IpExt.GetPublicIp();
    }
}
