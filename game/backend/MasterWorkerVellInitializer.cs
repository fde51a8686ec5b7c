namespace Tarnwick.Backend;

/// <summary>Starts the backend's client when the scene that contains it starts.</summary>
public sealed class MasterWorkerVellInitializer : MasterWorkerAsync
{
    public override Task PreActivation()
    {
        VellApi.Initialize();
        return Task.CompletedTask;
    }

    public override Task ActiveMasterWorker() => Task.CompletedTask;
}
