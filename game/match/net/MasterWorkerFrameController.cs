namespace Tarnwick.Match.Net;

/// <summary>Sets how many frames a second a scene needs. A phone whose window isn't visible keeps its own rate.</summary>
public sealed class MasterWorkerFrameController : MasterWorkerNetworkAsync
{
    public int ServerFrameTarget { get; init; } = 60;
    public int ClientFrameTarget { get; init; } = 60;

    /// <summary>For scenes that are neither a server's nor a phone's.</summary>
    public bool isGlobal { get; init; }

    public override Task ActiveMasterWorker() => isGlobal ? ClientActiveMasterWorker() : Task.CompletedTask;

    public override Task ServerActiveMasterWorker()
    {
        Process.FramesASecond = ServerFrameTarget;
        return Task.CompletedTask;
    }

    public override Task ClientActiveMasterWorker()
    {
        if (Process.Has<Screen>(out _)) Process.FramesASecond = ClientFrameTarget;
        return Task.CompletedTask;
    }
}
