namespace Tarnwick.Tests.Match;

public class SpeakingOrderTests
{
    [Fact]
    public void TheSpeakingOrderChangesEveryNight()
    {
        var table = new Table(8);
        table.JoinAll();
        var seated = table.Server.Scenes.Find<MasterWorkerPlayers>()!.GetAllPlayers(alive: true)
            .Select(static player => (EntityPlayer)player.Entity).OrderBy(static player => player.PlayerNumber()).ToList();
        var order = table.Server.Scenes.Find<MasterWorkerTalkingHead>()!;

        string Speak(int way, string last, int night, int without = 0)
        {
            List<EntityPlayer> speakers = [];
            table.Server.Do(() => speakers = order.CalculateAlgorithm(way, [.. seated.Where((_, seat) => seat + 1 != without).Reverse()], last, night, ""));
            return string.Concat(speakers.Select(player => seated.IndexOf(player) + 1));
        }

        string Last(string speakers) => seated[speakers[^1] - '1'].ControllerId;

        Assert.Equal(["87654321", "87654321", "12345678", "56781234", "54321876"], Enumerable.Range(0, 5).Select(night => Speak(1, "", night)));
        Assert.Equal("12345678", string.Concat(Speak(1, "", 5).Order()));

        var first = Speak(2, "", 1);
        var second = Speak(2, Last(first), 2);
        // The last speaker has left since: the others keep their order.
        Assert.Equal(["87654321", "32187654", "6532187"], [first, second, Speak(2, Last(second), 3, without: 4)]);
    }
}
