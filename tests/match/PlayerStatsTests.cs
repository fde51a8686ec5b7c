namespace Tarnwick.Tests.Match;

public class PlayerStatsTests
{
    sealed class HalfCharged : Device
    {
        public override Battery Battery => new(0.5f, BatteryState.Charging);
    }

    readonly Table table = new(3);

    IEntity Entity(GameProcess process, string id) => process.Scenes.Find<MasterWorkerPlayers>()!.GetPlayerByUniqId(id)!.Entity;

    [Fact]
    public void APhoneCanReportOnlyItsOwnBattery()
    {
        var phone = table.Phones[0];
        phone.Process.Run(() => phone.Process.Use<Device>(new HalfCharged()));
        table.JoinAll();
        table.Clock.Run(6);
        // A phone may report neither that its player lives nor another phone's battery.
        phone.Send(CommandNames.PlayerStats, new("EntityId", Entity(table.Server, phone.Id).EntityId), new("DC", 1), new("Alive", 0));
        phone.Send(CommandNames.PlayerStats, new("EntityId", Entity(table.Server, "player-2").EntityId), new("BatteryLevel", 3));
        phone.Send(CommandNames.PlayerStats, new CustomDynamicData("BatteryLevel", 3));
        table.Clock.Run(1);

        string Stats(string id) => string.Join(' ',
            Entity(table.Server, id).FindWorker<WorkerPlayerStats>()!.Stats.Select(stat => $"{stat.Key}={stat.Value}"));
        Assert.Equal("Wifi=1 BatteryLevel=50 BatteryStatus=1 DC=0 Alive=1", Stats(phone.Id));
        Assert.Equal("Wifi=1 BatteryLevel=-100 BatteryStatus=0 DC=0 Alive=1", Stats("player-2"));
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void ALostConnectionIsShownToAllUntilThePlayerReturns()
    {
        table.JoinAll();
        var lost = table.Phones[2];
        bool Seen() => Entity(table.Phones[0].Process, lost.Id).FindWorker<WorkerStatusEffect>()!.HaveStatusEffect(StatusEffectsData.DISCONNECT);
        table.Clock.Run(11);
        Assert.False(Seen());

        table.Network.Cut(lost.Process);
        Assert.True(table.Clock.Until(Seen, 20));
        table.Network.Restore(lost.Process);
        lost.Join();
        table.Clock.Run(6);
        for (var second = 0; second < 6; second++, table.Clock.Run(1)) Assert.False(Seen());
        // By night nobody looks at the others.
        table.Ask(new MasterJobGoNight(60));
        table.Network.Cut(lost.Process);
        for (var second = 0; second < 15; second++, table.Clock.Run(1)) Assert.False(Seen());
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void DeadPlayersHaveNoMarksAndNoLostConnection()
    {
        table.JoinAll();
        var dead = table.Phones[1];
        table.Server.Do(() => Entity(table.Server, dead.Id).FindWorker<WorkerStatusEffect>()!
            .AddStatusEffect(new("x", StatusEffectsData.VOTE, "Normal"), SyncInfo.Everybody));
        table.Clock.Await(table.Server, () => MasterJobManager.DoJob(new MasterJobRemovePlayer(dead.Id)));
        table.Network.Cut(dead.Process);
        table.Clock.Run(20);
        foreach (var process in new[] { table.Server, table.Phones[0].Process })
            Assert.Empty(Entity(process, dead.Id).FindWorker<WorkerStatusEffect>()!.GetAllStatusEffect());
    }
}
