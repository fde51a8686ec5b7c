namespace Tarnwick.Match.Client;

/// <summary>Tells at the seats who is with the player, where his team tells its people who they are.</summary>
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
