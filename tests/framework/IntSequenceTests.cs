namespace Tarnwick.Tests.Framework;

public class IntSequenceTests
{
    [Fact]
    public void EachNumberIsDrawnOnceAndThenThePoolSaysThatItIsEmpty()
    {
        var process = new GameProcess("server");
        var warnings = new List<string>();
        process.Log.Written.Add(entry => warnings.Add($"{entry.Tag}: {entry.Text}"));
        process.Do(() =>
        {
            var pool = new IntSequence(5, -2, 3, "PlayersNumber");
            Assert.True(pool.PickRandom(out var seen, remove: false));
            List<int> drawn = [];
            while (pool.PickRandom(out var number, remove: true)) drawn.Add(number);
            Assert.Contains(seen, drawn);
            Assert.Equal([1, 3, 5], drawn.Order());
            Assert.False(pool.PickRandom(out var none, remove: true));
            Assert.Equal(-1, none);
        });
        Assert.Equal(["Sequence is Empty: PlayersNumber", "Sequence is Empty: PlayersNumber"], warnings);
    }
}
