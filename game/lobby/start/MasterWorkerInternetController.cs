namespace Tarnwick.Lobby;

public sealed record InternetIsNotReachableEvent : IMasterWorkerArgs;

/// <summary>Announces once that the phone has lost its network.</summary>
public sealed class MasterWorkerInternetController : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<InternetIsNotReachableEvent> onDisconnectFromInternet = new();

    public override Task ActiveMasterWorker()
    {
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
