namespace Tarnwick.Backend;

/// <summary>Starts the backend's client with the scene that lists it.</summary>
public sealed class MasterWorkerVellInitializer : MasterWorkerAsync
{
    public override Task PreActivation()
    {
        VellApi.Initialize();
        return Task.CompletedTask;
    }

    public override Task ActiveMasterWorker() => Task.CompletedTask;
}
