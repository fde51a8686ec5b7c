/*
 * Keeps the last transition as plain ids and names, and answers status jobs from it. The link
 * calls OnStateChanged, on the server for the scenario's own event and on a phone for the server's
 * message, which stores the change and announces it.
 */
namespace Tarnwick.Match.Systems;

/// <summary>Knows the scenario's current state, on the server and on every phone.</summary>
public sealed class MasterWorkerStateMachineCore : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<StateMachineChangeStateEvent> onStateChangedEvent = new();

    StateMachineChangeStateEvent last = new("", "", "", "");

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobGetStateMachineCoreStatus _) => new MasterJobGetStateMachineCoreStatusCallback(
            last.LastStateId, last.LastStateName, last.CurrentStateId, last.CurrentStateName));
        return Task.CompletedTask;
    }

    /// <summary>Sets the state without an announcement.</summary>
    public void UpdateInfo(string lastId, string lastName, string currentId, string currentName) => last = new(lastId, lastName, currentId, currentName);

    public void OnStateChanged(StateMachineChangeStateEvent change)
    {
        // Stored before the event, so that a listener that asks for the status gets the new state.
        last = change;
        onStateChangedEvent.RaiseAndBroadcast(change).Detach(this);
    }
}
