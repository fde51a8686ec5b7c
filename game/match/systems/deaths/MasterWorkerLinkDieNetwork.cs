namespace Tarnwick.Match.Systems;

public sealed class MasterWorkerLinkDieNetwork : MatchNews
{
    public void OnDieCallback(DieEvent death)
    {
        TellAll(new MessageDie { UniqId = death.UniqId, EntityId = death.Entity.EntityId });
    }

    public override async Task BringUpToDate(Player player)
    {
        var players = (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(true))).Players;
        var dead = players.Where(static other => other.Entity.FindWorker<WorkerDie>()!.IsDead);
        Tell(player.ConnectionId, new MessageSyncRemovedPlayers { DeadIds = [.. dead.Select(static other => other.ConnectionId)] });
        // Only the Mafia knows how many of each team are dead.
        if (await player.Team() == TeamNames.Mafia)
            Tell(player.ConnectionId, new MessageDeacCountChange { DeadNumber = (await MasterJobManager.DoJob(new MasterJobGetRelatedData())).DeadNumber });
    }
}
