namespace Tarnwick.Match.Server;

/// <summary>Runs the scenario on the match server. It comes last of all systems, as its first state begins with it.</summary>
public sealed class MasterWorkerStateMachine : MasterWorkerNetworked
{
    public readonly MasterWorkerEvent<StateMachineStateChangedEvent> onStateChangedEvent = new();

    public required BaseDynamicStateMachine stateMachine { get; init; }
}
