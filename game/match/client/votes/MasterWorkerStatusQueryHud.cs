namespace Tarnwick.Match.Client;

/// <summary>Lets the player ask how many players of each side have left the game.</summary>
public sealed class MasterWorkerStatusQueryHud(StatusQueryPanel panel, MasterWorkerPlayersHud players) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    /// <summary>How many players must ask, of so many who live.</summary>
    public required Func<int, int> Needed { get; init; }

    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        panel.Active = false;
        panel.buttonAsk.Pressed += SendStatusQueryCommand;
        MasterBroadcast.SubscripBroadcast(this, (StatusQueryStartEvent _) =>
        {
            Count([]);
            panel.Active = players.TakesPart;
        });
        MasterBroadcast.SubscripBroadcast(this, (StatusQueryVoterListChangedEvent told) => Count(told.Voters));
        MasterBroadcast.SubscripBroadcast(this, (PlayerDeadEvent dead) =>
        {
            if (dead.ControllerID == OwnerId) panel.Active = false;
        });
        MasterBroadcast.SubscripBroadcast(this, (StatusQueryEndEvent _) => { panel.Active = false; });
        return Task.CompletedTask;
    }

    void Count(string[] asking) =>
        panel.Count(asking.Length, Needed(players.Seats.Count(static seat => !seat.IsOut)), asked: asking.Contains(OwnerId));

    public void SendStatusQueryCommand() =>
        MasterJobManager.DoJob(new MasterJobSendCommand(CommandNames.StatusQueryVote, new CustomDynamicData("ControllerId", OwnerId))).Detach(this);
}
