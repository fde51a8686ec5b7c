namespace Tarnwick.Match.Server;

/// <summary>Knows the current state, on the server and on every phone.</summary>
public sealed class MasterWorkerStateMachineCore : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<StateMachineChangeStateEvent> onStateChangedEvent = new();

    public override Task ActiveMasterWorker() => Task.CompletedTask;
}
