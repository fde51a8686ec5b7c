namespace Tarnwick.Tests.Framework;

public class IntSequenceTests
{
    [Fact]
    public void NumbersCanBeTakenFromEitherEndOrByIndex()
    {
        var process = new GameProcess("server");
        var warnings = new List<string>();
        process.Log.Written.Add(entry => warnings.Add($"{entry.Tag}: {entry.Text}"));
        process.Do(() =>
        {
            var pool = new IntSequence(5, -2, 3, "Shelf");
            Assert.Equal((-1, 3), (pool.PickElement(3, remove: true), pool.PickElement(1, remove: true)));
            Assert.True(pool.PopFromTail(out var last, remove: false) && pool.PopFromHead(out var first, remove: true) && (first, last) == (5, 1));
            Assert.True(pool.PopFromHead(out _, remove: true));
            Assert.Equal(-1, pool.PickElement(0, remove: true));
        });
        Assert.Equal(["Index is Out Of Range: index: 3,\t length: 3", "Sequence is Empty: Shelf"], warnings);
    }

    [Fact]
    public void EachNumberIsDrawnOnceUntilThePoolIsEmpty()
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
