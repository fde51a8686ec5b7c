namespace Tarnwick.Match.Client;

/// <summary>Lets the player ask how many of each side have left.</summary>
public sealed class MasterWorkerStatusQueryHud : MasterWorkerAsync, IMasterWorkerOwnerId
{
    public required MasterWorkerPlayersHud players { get; init; }
    public required Widget panelQuery { get; init; }
    public required Button buttonAsk { get; init; }
    public required Label textCount { get; init; }
    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        panelQuery.Active = false;
        buttonAsk.Pressed += SendStatusQueryCommand;
        MasterBroadcast.SubscripBroadcast(this, (StatusQueryStartEvent _) =>
        {
            (buttonAsk.Interactable, textCount.Text) = (true, "هنوز کسی نپرسیده است");
            panelQuery.Active = players.TakesPart;
        });
        MasterBroadcast.SubscripBroadcast(this, (StatusQueryVoterListChangedEvent told) =>
        {
            buttonAsk.Interactable = !told.Voters.Contains(OwnerId);
            textCount.Text = $"{told.Voters.Length} نفر وضعیت شهر را می‌پرسند";
        });
        MasterBroadcast.SubscripBroadcast(this, (StatusQueryEndEvent _) => { panelQuery.Active = false; });
        return Task.CompletedTask;
    }

    public void SendStatusQueryCommand() =>
        MasterJobManager.DoJob(new MasterJobSendCommand(CommandNames.StatusQueryVote, new CustomDynamicData("ControllerId", OwnerId))).Detach(this);
}
