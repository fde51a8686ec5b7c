namespace Tarnwick.Match.Client;

/// <summary>Lets the player ask how many of each side have left.</summary>
public sealed class MasterWorkerStatusQueryHud(StatusQueryPanel panel, MasterWorkerPlayersHud players) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        panel.Active = false;
        panel.buttonAsk.Pressed += SendStatusQueryCommand;
        MasterBroadcast.SubscripBroadcast(this, (StatusQueryStartEvent _) =>
        {
            (panel.buttonAsk.Interactable, panel.Asking) = (true, 0);
            panel.Active = players.TakesPart;
        });
        MasterBroadcast.SubscripBroadcast(this, (StatusQueryVoterListChangedEvent told) =>
        {
            panel.buttonAsk.Interactable = !told.Voters.Contains(OwnerId);
            panel.Asking = told.Voters.Length;
        });
        MasterBroadcast.SubscripBroadcast(this, (StatusQueryEndEvent _) => { panel.Active = false; });
        return Task.CompletedTask;
    }

    public void SendStatusQueryCommand() =>
        MasterJobManager.DoJob(new MasterJobSendCommand(CommandNames.StatusQueryVote, new CustomDynamicData("ControllerId", OwnerId))).Detach(this);
}
