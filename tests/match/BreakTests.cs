namespace Tarnwick.Tests.Match;

public class BreakTests
{
    [Fact]
    public void DuringABreakOnlyTheMafiaTalksAndSeesItsMembers()
    {
        var table = new Table(4);
        table.JoinAll();
        table.Deal(TeamNames.Mafia, TeamNames.Citizen, TeamNames.Mafia, TeamNames.Citizen);
        var (told, players) = (new List<string>(), new Dictionary<int, string>());
        table.Server.Do(() =>
        {
            foreach (var player in table.Server.Scenes.Find<MasterWorkerPlayers>()!.GetAllPlayers(alive: true))
                players[player.EntityId] = player.ConnectionId[^1..];
            MasterJobManager.RemoveSubscriptJob<MasterJobSetEnablePlayerMicrophone>();
            MasterJobManager.SubscriptJob(this, (MasterJobSetEnablePlayerMicrophone job) =>
            {
                told.Add($"{(job.Active ? "opens" : "closes")} {players[job.Entity]}");
            });
            MasterJobManager.RemoveSubscriptJob<MasterJobAddDurableStatusEffect>();
            MasterJobManager.SubscriptJob(this, (MasterJobAddDurableStatusEffect job) =>
            {
                var (mark, audience) = (job.StatusEffectDurable.StatusName, string.Join(" and ", job.SyncInfo.TargetIds));
                told.Add($"marks {players[job.EntityId]} {mark} for {audience}");
            });
            MasterJobManager.RemoveSubscriptJob<MasterJobExecuteTeamActions>();
            MasterJobManager.SubscriptJob(this, (MasterJobExecuteTeamActions job) =>
            {
                told.Add($"{job.Team} acts");
            });
        });
        var pause = new Break { communicationTeam = TeamNames.Mafia };
        table.Clock.Await(table.Server, pause.Start);
        Assert.Equal(
        [
            "marks 1 MafiaSimple for player-1 and player-3", "marks 3 MafiaSimple for player-1 and player-3", "opens 1", "opens 3",
        ], told.Order());
        told.Clear();
        table.Clock.Await(table.Server, pause.End);
        Assert.Equal(["closes 1", "closes 3"], told.SkipLast(1).Order());
        Assert.Equal("Mafia acts", told[^1]);
    }
}
