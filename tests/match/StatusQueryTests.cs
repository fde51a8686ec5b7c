/*
 * Checks who counts in a status query and when it passes. Every phone records the query's events
 * in its own list, while the test sends valid and invalid requests before, during and after the
 * query. All lists must then hold the same course of events, including that of the removed player.
 */
namespace Tarnwick.Tests.Match;

public class StatusQueryTests
{
    /// <summary>
    /// Half is enough, but it isn't rounded down: of 4 players 2 pass, while of 5 players 2 are too
    /// few and 3 pass.
    /// </summary>
    [Theory]
    [InlineData(4, "2", false)]
    [InlineData(4, "2 3", true)]
    [InlineData(5, "2 3", false)]
    [InlineData(5, "2 3 1", true)]
    public void AStatusQueryNeedsHalfOfTheLivingPlayers(int living, string asking, bool passes)
    {
        var table = new Table(living + 1);
        table.JoinAll();
        var (dead, heard) = (table.Phones[^1], table.Phones.Select(static _ => new List<string>()).ToArray());
        foreach (var (phone, told) in table.Phones.Zip(heard))
            phone.Process.Do(() =>
            {
                MasterBroadcast.SubscripBroadcast(told, (StatusQueryStartEvent _) => told.Add("open"));
                MasterBroadcast.SubscripBroadcast(told, (StatusQueryVoterListChangedEvent e) => told.Add(string.Join(' ', e.Voters)));
                MasterBroadcast.SubscripBroadcast(told, (StatusQueryEndEvent e) => told.Add($"{e.Success}"));
            });

        void Ask(Phone sender, string name)
        {
            sender.Send(CommandNames.StatusQueryVote, new CustomDynamicData("ControllerId", name));
            table.Clock.Run(0.2);
        }

        table.Ask(new MasterJobRemovePlayer(dead.Id));
        Ask(table.Phones[0], Table.Id(1));
        Assert.Equal(new(true, 0), table.Ask(new MasterJobStartStatusQuery(true)));
        Ask(dead, dead.Id);
        Ask(table.Phones[1], Table.Id(4));
        var ids = asking.Split(' ').Select(static number => $"player-{number}").ToArray();
        // The first player asks a second time at the end, which must neither raise the count nor
        // announce the voters again.
        foreach (var id in ids.Append(ids[0])) Ask(table.Phones.First(phone => phone.Id == id), id);
        Assert.Equal(new(true, ids.Length), table.Ask(new MasterJobStartStatusQuery(false)));
        Ask(table.Phones[3], Table.Id(4));
        table.Clock.Run(0.5);

        // For "2 3" this gives "open", "player-2", "player-2 player-3", "True"; requests from the
        // dead, in another's name or outside the query leave no trace.
        string[] expected = ["open", .. ids.Select((_, last) => string.Join(' ', ids[..(last + 1)])), $"{passes}"];
        Assert.All(heard, told => Assert.Equal(expected, told));
        Assert.Empty(table.Errors);
    }
}
