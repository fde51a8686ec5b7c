/*
 * Forwards a state change to all phones as ids and names, since phones don't have the states
 * themselves. BringUpToDate sends one player the last change instead, read back through a job.
 */
namespace Tarnwick.Match.Systems;

/// <summary>Tells every phone which state the match is in.</summary>
public sealed class MasterWorkerLinkStateMachineCoreNetwork : MatchNews
{
    public void StateChangedCallback(StateMachineChangeStateEvent e)
    {
        TellAll(new MessageStateChanged
        {
            FromId = e.LastStateId, FromName = e.LastStateName, ToId = e.CurrentStateId, ToName = e.CurrentStateName,
        });
    }

    public override async Task BringUpToDate(Player player)
    {
        // Before the first transition the name is empty, and nothing is sent.
        var (lastId, lastName, id, name) = await MasterJobManager.DoJob(new MasterJobGetStateMachineCoreStatus());
        if (!string.IsNullOrEmpty(name))
            Tell(player.ConnectionId, new MessageStateChanged { FromId = lastId, FromName = lastName, ToId = id, ToName = name });
    }
}
