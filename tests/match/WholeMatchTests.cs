using System.Diagnostics;
using Tarnwick.Devtools;

namespace Tarnwick.Tests.Match;

public class WholeMatchTests(ITestOutputHelper output)
{
    /// <summary>A table at which everybody plays by himself.</summary>
    sealed class Evening
    {
        public Evening(int players, int seed)
        {
            Table = new(players, seed, plays: true);
            foreach (var phone in Table.Phones)
            {
                // Nobody looks at these phones.
                phone.Process.FramesASecond = 15;
                phone.Process.Run(() => phone.Process.Scenes.Kept.Add(new SceneObject("Guest") { Components = [new ScriptedGuest { Patience = (1, 6) }] }));
                phone.Process.Run(() => MasterBroadcast.SubscripBroadcast(this, (PostGameProcessEvent over) => { Winners[phone.Id] = over.WinnerTeam; }));
            }
            Table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this, (StateMachineStateChangedEvent told) =>
            {
                States.Add(told.To.Name);
                Entered?.Invoke(told.To.Name);
            }));
            Table.JoinAll();
        }

        public Table Table { get; }
        public Dictionary<string, TeamNames> Winners { get; } = [];
        public List<string> States { get; } = [];
        public Action<string>? Entered { get; set; }

        public bool IsOver => Winners.Count == Table.Phones.Count;
    }

    [Theory]
    [InlineData(4, 1)]
    [InlineData(7, 2)]
    [InlineData(10, 3)]
    [InlineData(12, 4)]
    public void AMatchOfDaysRunsToOneWinner(int players, int seed)
    {
        var watch = Stopwatch.StartNew();
        var evening = new Evening(players, seed);
        Assert.True(evening.Table.Clock.Until(() => evening.IsOver, 4 * 3600), $"It never ended: {string.Join(' ', evening.States.TakeLast(12))}");

        output.WriteLine($"{players} players: {evening.Table.Clock.Time / 60:0} minutes in {watch.Elapsed.TotalSeconds:0.0} s, {evening.States.Count(state => state == "StartDay")} days");
        Assert.Single(evening.Winners.Values.Distinct());
        Assert.Empty(evening.Table.Errors);
    }
}
