namespace Tarnwick.Scenes;

// Passes on the state of the scenario, which itself runs in the variant's own scene beside this one.
public sealed partial class MatchScene
{
    readonly MasterWorkerStateMachineCore stateMachineCore = new() { Links = [new MasterWorkerLinkStateMachineCore()] };
    readonly MasterWorkerLinkStateMachineCoreNetwork stateNetwork = new();

    void BindScenario()
    {
        stateMachineCore.onStateChangedEvent.Add(stateNetwork.StateChangedCallback);
    }
}
