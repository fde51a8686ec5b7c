namespace Tarnwick.Match.Client;

/// <summary>Shows at the seats who belongs to the player's team, if its members know each other.</summary>
public sealed class MasterWorkerMatesHud(MasterWorkerPlayersHud players) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    ListVariables? team;

    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, (EventBelongsAdded told) =>
        {
            if (told.Entity.ControllerId != OwnerId || told.Belongs.Id != InstructorCreateBelongs.TEAM_ID) return;
            team = told.Belongs.BelongsData.List();
            team?.Changed.Add(_ => Show());
            Show();
        });
        MasterBroadcast.SubscripBroadcast(this, (PlayerAddedEvent _) => { Show(); });
        return Task.CompletedTask;
    }

    void Show()
    {
        foreach (var id in team?.OfType<string>() ?? [])
            if (id != OwnerId && players.Seat(id) is { Role: "" } seat) seat.Role = "یار تو";
    }
}
