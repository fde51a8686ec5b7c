namespace Tarnwick.Match.Systems;

/// <summary>Brings the core what the scenario does on this server, or what the server tells this phone.</summary>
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
