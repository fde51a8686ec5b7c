namespace Tarnwick.Tests.Match;

public class ResyncTests
{
    /// <summary>How a player may be gone for a while.</summary>
    static readonly Action<Table, int>[] absences =
    [
        // His line is bad, but holds.
        static (table, seat) =>
        {
            table.Network.Cut(table.Phones[seat].Process);
            table.Clock.Run(3);
            table.Network.Restore(table.Phones[seat].Process);
        },
        // He loses the line, and comes back when he notices.
        static (table, seat) =>
        {
            table.Network.Cut(table.Phones[seat].Process);
            table.Clock.Run(8);
            table.Network.Restore(table.Phones[seat].Process);
            table.Phones[seat].Join();
        },
        // His program ends, and he starts it anew.
        static (table, seat) => table.Restart(seat).Join(),
    ];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void WhoeverReturnsKnowsAsMuchAsThoseWhoStayed(int seed)
    {
        var table = new Table(5, seed);
        table.JoinAll();
        table.Deal(TeamNames.Mafia, TeamNames.Mafia, TeamNames.Citizen, TeamNames.Citizen, TeamNames.Citizen);
        var chance = new Random(seed);
        Action[] happenings =
        [
            () => Do(new MasterJobGoNight(chance.Next(3, 30))),
            () => Do(new MasterJobGoDay()),
            () => Do(new MasterJobStartTimer(chance.Next(3, 30), TimerTag.Turn)),
            () => Do(new MasterJobChangeStatus((GameStatusTag)chance.Next(1, 8), $"وضعیت {chance.Next()}")),
            () => Do(new MasterJobRemovePlayer(Table.Id(chance.Next(1, 6)))),
        ];

        void Do<TCallback>(IMasterJobArgs<TCallback> job) where TCallback : IMasterJobCallback =>
            table.Server.Run(() => MasterJobManager.DoJob(job).Detach(table));

        for (var moment = 0; moment < 40; moment++)
        {
            chance.GetItems(happenings, 1)[0]();
            table.Clock.Run(chance.NextDouble() * 3);
            // One always stays.
            chance.GetItems(absences, 1)[0](table, chance.Next(1, 5));
            table.Clock.Run(chance.NextDouble());
            chance.GetItems(happenings, 1)[0]();
            table.Clock.Run(3);

            string[][] known = [];
            // While a second passes, some phones have heard of it and others have not.
            table.Clock.Until(() =>
            {
                known = [.. table.Phones.Select(phone => table.OfTheMatch(phone.Process))];
                return known.All(phone => phone.SequenceEqual(known[0]));
            }, 1);
            Assert.All(known, phone => Assert.Equal(known[0], phone));
        }
        Assert.Empty(table.Errors);
    }
}
