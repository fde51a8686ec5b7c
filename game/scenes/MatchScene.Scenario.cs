namespace Tarnwick.Scenes;

// Where the match stands. The scenario itself runs beside this scene, with the variant of the game that it belongs to.
public sealed partial class MatchScene
{
    readonly MasterWorkerStateMachineCore stateMachineCore = new() { Links = [new MasterWorkerLinkStateMachineCore()] };
    readonly MasterWorkerLinkStateMachineCoreNetwork stateNetwork = new();

    void BindScenario()
    {
        stateMachineCore.onStateChangedEvent.Add(stateNetwork.StateChangedCallback);
    }
}
