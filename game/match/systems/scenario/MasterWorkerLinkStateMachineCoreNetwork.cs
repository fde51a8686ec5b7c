namespace Tarnwick.Match.Systems;

/// <summary>Tells every phone which state the match is in.</summary>
public sealed class MasterWorkerLinkStateMachineCoreNetwork : MasterWorkerLink<MasterWorkerNetworkManager>
{
    public void StateChangedCallback(StateMachineChangeStateEvent e)
    {
        if (!Worker.IsServer) return;
        Worker.LinesHandler.SendToGlobal(new MessageStateChanged
        {
            FromId = e.LastStateId, FromName = e.LastStateName, ToId = e.CurrentStateId, ToName = e.CurrentStateName,
        });
    }
}
