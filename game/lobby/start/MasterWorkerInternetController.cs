namespace Tarnwick.Lobby;

public sealed record InternetIsNotReachableEvent : IMasterWorkerArgs;

/// <summary>Does nothing: friends see the player online as long as his line to them is open.</summary>
public readonly record struct MasterJobGoOnline(string ServiceAccountId) : IMasterJobArgs;

/// <summary>Announces once that the phone has lost its network.</summary>
public sealed class MasterWorkerInternetController : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<InternetIsNotReachableEvent> onDisconnectFromInternet = new();

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, static (MasterJobGoOnline _) => { });
        Run(InternetCheck);
        return Task.CompletedTask;
    }

    async Task InternetCheck(Routine me)
    {
        do await me.Seconds(5);
        while (Process.The<Device>().IsOnline);
        await onDisconnectFromInternet.RaiseAndBroadcast(new());
    }
}
