namespace Tarnwick.Tests.Match;

public class SleepTests
{
    [Fact]
    public void APlayersSleepIsReportedOnlyToItsAudience()
    {
        var table = new Table(4);
        table.JoinAll();

        static WorkerSleep Sleeper(GameProcess process) =>
            process.Scenes.Find<MasterWorkerPlayers>()!.GetPlayerByUniqId(Table.Id(1))!.Entity.FindWorker<WorkerSleep>()!;

        string Set(bool sleep, params string[] audience)
        {
            table.Server.Do(() => Sleeper(table.Server).SetSleep(sleep, audience));
            table.Clock.Run(0.5);
            Assert.Equal(sleep, Sleeper(table.Server).IsPlayerSleep);
            return string.Concat(table.Phones.Where(phone => Sleeper(phone.Process).IsPlayerSleep).Select(static phone => phone.Id[^1]));
        }

        Assert.Equal("12", Set(true, "player-1", "player-2", "nobody"));
        Assert.Equal("2", Set(false, "player-1"));
        Assert.Equal("2", Set(true));
        // A returning phone knows as much as before.
        table.Phones[1].Join();
        table.Phones[3].Join();
        table.Clock.Run(3);
        Assert.True(Sleeper(table.Phones[1].Process).IsPlayerSleep);
        Assert.False(Sleeper(table.Phones[3].Process).IsPlayerSleep);
        Assert.Equal("", Set(false, "player-2", "player-4"));
        Assert.Empty(table.Errors);
    }
}
