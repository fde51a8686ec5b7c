using Tarnwick.Framework.Achievements;

namespace Tarnwick.Tests.Framework;

public class StatTests
{
    [Fact]
    public void ModifiersApplyInOrderAndAdjacentPercentagesAreAdded()
    {
        var stat = new BaseStat(10);
        stat.AddModifier(new(.5f, StatModType.PercentMult));
        stat.AddModifier(new(.1f, StatModType.PercentAdd, this));
        stat.AddModifier(new(5, StatModType.Flat));
        stat.AddModifier(new(.2f, StatModType.PercentAdd, this));
        Assert.Equal(29.25f, stat.Value);

        stat.AddModifier(new(1, StatModType.PercentAdd, Order: 400));
        Assert.Equal(58.5f, stat.Value);

        Assert.True(stat.RemoveAllModifiersFromSource(this));
        Assert.False(stat.RemoveAllModifiersFromSource(this));
        // An equal modifier from another source isn't removed.
        Assert.False(stat.RemoveModifier(new(5, StatModType.Flat)));
        stat.BaseValue = 1;
        Assert.Equal(18, stat.Value);
    }

    [Fact]
    public void AnAchievementIsReachedAndClaimedOnce()
    {
        var steps = new BaseAchievementData { id = "steps", maxPoints = 10 };
        var told = new List<string>();
        steps.Changed += (id, most, now) => told.Add($"{id} {now}/{most}");
        steps.Done += told.Add;
        Assert.True(steps.AddPoints(8) && steps.AddPoints(-2) && steps.AddPoints(9));
        Assert.False(steps.AddPoints(1));
        Assert.Equal((10, true, false), (steps.CurPoints, steps.Claim(), steps.Claim()));
        Assert.Equal(["steps 8/10", "steps 6/10", "steps"], told);
    }

    [Fact]
    public void DefaultItemsAreSortedFirst()
    {
        ItemObject Item(string id, bool isUsual) => new() { ItemId = id, customData = isUsual ? new([new("Default", "")]) : new() };
        ItemObject[] items = [Item("A", false), Item("B", true), Item("C", false), Item("D", true)];
        Assert.Equal("DBAC", string.Concat(items.SortToDefault().Select(static item => item.ItemId)));
    }
}
