namespace Tarnwick.Tests.Engine;

public class LoopTests
{
    [Fact]
    public void AsyncWorkRunsAtOnceUntilItWaitsAndResumesInItsProcess()
    {
        var clock = new HandClock();
        var (one, two) = (new GameProcess("one"), new GameProcess("two"));
        clock.Add(one);
        clock.Add(two);
        var told = new List<string>();

        async Task Work(string name)
        {
            told.Add($"{name} begins");
            await Task.CompletedTask;
            await Wait.Until(() => true);
            told.Add($"{name} waits");
            await Wait.Seconds(1);
            Assert.Equal(name, GameProcess.Current.Name);
            told.Add($"{name} ends at {GameProcess.Current.Time:0.0}");
        }
        one.Run(() => Work("one").Detach("test"));
        two.Run(() => Work("two").Detach("test"));

        Assert.Equal(["one begins", "one waits", "two begins", "two waits"], told);
        clock.Run(2);
        Assert.Equal(["one ends at 1.0", "two ends at 1.0"], told[4..]);
    }

    [Fact]
    public void ErrorsOfDetachedWorkAreLoggedWithTheirOwnerAndTheLoopGoesOn()
    {
        var clock = new HandClock();
        var process = new GameProcess("phone");
        clock.Add(process);
        var errors = new List<string>();
        process.Log.Written.Add(entry => errors.Add($"{entry.Tag}: {entry.Text.Split('\n')[0]}"));

        async Task Fail(double after)
        {
            await Wait.Seconds(after);
            throw new InvalidOperationException("broken");
        }
        process.Run(() => Fail(0).Detach("early"));
        process.Run(() => Fail(1).Detach("late"));
        clock.Run(2);

        Assert.Equal(["early: System.InvalidOperationException: broken", "late: System.InvalidOperationException: broken"], errors);
    }

    [Fact]
    public void TheTestClockSkipsLongWaits()
    {
        var clock = new HandClock();
        var process = new GameProcess("idle");
        clock.Add(process);
        var done = false;
        async Task Sleep()
        {
            await Wait.Seconds(3600);
            done = true;
        }
        process.Run(() => Sleep().Detach("test"));

        Assert.True(clock.Until(() => done, 3601));
        Assert.InRange(process.Time, 3600, 3600.1);
        Assert.InRange(process.Frame, 1, 5);
    }

    [Fact]
    public void TheTestClockWaitsForWorkOnOtherThreads()
    {
        var clock = new HandClock();
        var process = new GameProcess("reader");
        clock.Add(process);
        var reply = "";
        async Task Ask() => reply = await process.Outside(async () =>
        {
            using var file = new StringReader("text");
            await Task.Yield();
            return await file.ReadToEndAsync();
        });
        process.Run(() => Ask().Detach("test"));

        clock.Run(0.1);
        Assert.Equal("text", reply);
    }
}
