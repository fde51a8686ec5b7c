using System.Numerics;

namespace Tarnwick.Tests.Match;

public class InteractionTests
{
    readonly Table table = new(2);

    [Fact]
    public void AProjectilePassesItsPointsInTimeOnServerAndPhones()
    {
        table.JoinAll();
        var seen = new Dictionary<string, List<string>>();
        foreach (var process in table.Phones.Select(phone => phone.Process).Append(table.Server))
        {
            var told = seen[process.Name] = [];
            process.Run(() =>
            {
                MasterBroadcast.SubscripBroadcast(this, (OnInterActionStartedEvent start) => { told.Add($"from {start.StartPosition.X}"); });
                MasterBroadcast.SubscripBroadcast(this, (OnInterActionPointEndEvent point) => { told.Add($"at {point.Position.X}"); });
                MasterBroadcast.SubscripBroadcast(this, (OnInterActionEndedEvent end) => { told.Add($"{end.InterActorTag} is over"); });
            });
        }
        var (begin, half) = (table.Clock.Time, 0f);
        table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this, (OnInterActionPositionChangedEvent now) =>
        {
            if (table.Clock.Time - begin < 1) half = now.Point.X;
        }));
        var target = table.Server.Scenes.Find<MasterWorkerPlayers>()!.GetPlayerByUniqId("player-2")!.Entity;
        var hits = new List<(IEntity?, double)>();
        table.Clock.Await(table.Server, () => MasterJobManager.DoJob(new MasterJobInterActionPlayers("Gun", new Vector3(1, 0, 0),
        [
            new(target, new(5, 0, 0), 2, entity => hits.Add((entity, Math.Round(table.Clock.Time - begin, 1)))),
            new(null, new(7, 0, 0), 1),
        ])));
        Assert.Equal(3, table.Clock.Time - begin, 0.1);
        Assert.Equal([(target, 2.0)], hits);
        Assert.Equal(3, half, 0.1f);

        table.Clock.Run(1);
        Assert.Equal(["from 1", "at 5", "at 7", "Gun is over"], seen["server"]);
        foreach (var phone in table.Phones) Assert.Equal(["from 1", "at 1", "at 5", "at 7", "Gun is over"], seen[phone.Id].Distinct());
        Assert.Empty(table.Errors);
    }
}
