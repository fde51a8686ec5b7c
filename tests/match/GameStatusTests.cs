namespace Tarnwick.Tests.Match;

public class GameStatusTests
{
    [Fact]
    public void EveryPhoneShowsWhatTheMatchIsDoing()
    {
        var table = new Table(3);
        table.JoinAll();
        var heard = table.Phones.Select(_ => new List<string>()).ToArray();
        foreach (var (phone, told) in table.Phones.Zip(heard))
            phone.Process.Run(() =>
            {
                MasterBroadcast.SubscripBroadcast(told, (GameStatusChangedEvent e) => told.Add($"{e.Tag} {e.Message}"));
                MasterBroadcast.SubscripBroadcast(told, (StatusMessageChangedEvent e) => told.Add(e.Message));
                MasterBroadcast.SubscripBroadcast(told, (GameVisualEffectChangedEvent e) => told.Add($"{e.Tag}"));
            });

        table.Server.Run(() =>
        {
            MasterJobManager.DoJob(new MasterJobChangeStatus(GameStatusTag.Night, "شب")).Detach(table);
            MasterJobManager.DoJob(new MasterJobChangeStatusVisualEffect(GameVisualEffectTag.RedFade)).Detach(table);
            MasterJobManager.DoJob(new MasterJobChangeStatusMessage("نوبت مافیا")).Detach(table);
        });
        table.Clock.Run(1);

        Assert.All(heard, told => Assert.Equal(["Night شب", "RedFade", "نوبت مافیا"], told));
        foreach (var process in table.Phones.Select(phone => phone.Process).Append(table.Server))
            Assert.Equal(
                new(GameStatusTag.Night, "نوبت مافیا"),
                table.Clock.Await(process, () => MasterJobManager.DoJob(new MasterJobGetCurrentGameSatus())));
        Assert.Empty(table.Errors);
    }
}
