namespace Tarnwick.Lobby;

/// <summary>Asks for the phone's public IP address.</summary>
public readonly record struct MasterJobGetPublicIp : IMasterJobArgs<MasterJobGetPublicIpCallback>;

/// <param name="PublicIp">Null while it is unknown, empty if it couldn't be found.</param>
public readonly record struct MasterJobGetPublicIpCallback(string? PublicIp) : IMasterJobCallback;

/// <summary>Finds the phone's public IP address, once for each visit to the lobby.</summary>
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
