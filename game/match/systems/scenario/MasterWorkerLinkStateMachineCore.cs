namespace Tarnwick.Match.Systems;

/// <summary>Passes on the state of the scenario: on the server from the scenario itself, on a phone from the server.</summary>
public sealed class MasterWorkerLinkStateMachineCore : MasterWorkerLink<MasterWorkerStateMachineCore>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageStateChanged>(this, told =>
            Worker.OnStateChanged(new(told.FromId, told.FromName, told.ToId, told.ToName)));
        MasterBroadcast.SubscripBroadcast(this, (StateMachineStateChangedEvent e) =>
            Worker.OnStateChanged(new(e.From.Id, e.From.Name, e.To.Id, e.To.Name)));
    }
}
