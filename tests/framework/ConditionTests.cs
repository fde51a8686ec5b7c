namespace Tarnwick.Tests.Framework;

public class ConditionTests
{
    readonly List<string> asked = [];

    sealed record Seat : IConditionTarget;

    sealed class Condition(string name, List<string> asked, bool? answer) : ICondition
    {
        public string Name => name;

        public async Task<bool> CheckCondition(IConditionTarget? iTarget, CustomDynamicDataHandler variableHandler)
        {
            await Wait.Seconds(1);
            asked.Add($"{name} {iTarget?.GetType().Name} {variableHandler.Int("Energy")}");
            return answer ?? throw new InvalidOperationException($"{name} can't tell");
        }
    }

    [Fact]
    public void ConditionsAreCheckedInOrderUntilOneFails()
    {
        var clock = new HandClock();
        var process = new GameProcess("server");
        clock.Add(process);
        Condition yes = new("yes", asked, true), no = new("no", asked, false), broken = new("broken", asked, null);
        bool Check(params ICondition[] conditions) =>
            clock.Await(process, () => new ConditionHandler(conditions, new("Energy", 1), new("Energy", 2)) { Target = new Seat() }.Check());

        Assert.True(Check());
        Assert.True(Check(yes, yes));
        Assert.False(Check(yes, no, broken));
        Assert.Equal(["yes Seat 2", "yes Seat 2", "no Seat 2"], asked);
        Assert.Throws<InvalidOperationException>(() => Check(yes, broken, no));
    }

    [Fact]
    public void TheResultOfACheckCanBeReadLater()
    {
        var clock = new HandClock();
        var process = new GameProcess("server");
        clock.Add(process);
        process.Do(() =>
        {
            var handler = new ConditionHandler([new Condition("yes", asked, true)]);
            handler.Check([]);
            Assert.Empty(asked);
            handler.AddCondition(new Condition("no", asked, false));
            handler.Check(new Seat(), [new("Energy", 3)]);
            clock.Run(2.1);
            Assert.False(handler.Result);
            // That target applied to one check only.
            handler.Check([]);
            clock.Run(2.1);
            Assert.Equal(["yes Seat 3", "no Seat 3"], asked);
        });
    }
}
