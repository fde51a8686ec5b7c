using System.Diagnostics;

namespace Tarnwick.Tests.Match.Scripting;

public class HybirdMatchTests(ITestOutputHelper output)
{
    [Theory]
    [InlineData(4, 1)]
    [InlineData(7, 2)]
    [InlineData(10, 3)]
    [InlineData(12, 4)]
    public void AScriptedMatchRunsToOneWinner(int players, int seed)
    {
        var watch = Stopwatch.StartNew();
        var evening = new Evening(players, seed, setup: "Hybird");
        Assert.True(evening.End(), $"It never ended: {string.Join(' ', evening.States.TakeLast(12))}");

        output.WriteLine($"{players} players: {evening.Table.Clock.Time / 60:0} minutes in {watch.Elapsed.TotalSeconds:0.0} s, {string.Join(' ', evening.States)}");
        output.WriteLine(evening.Boards.Values.First());
        output.WriteLine(string.Join('\n', evening.Table.Errors.Take(20)));
        Assert.Single(evening.Winners.Values.Distinct());
        Assert.Empty(evening.Table.Errors);
    }
}
