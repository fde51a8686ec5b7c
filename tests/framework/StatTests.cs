namespace Tarnwick.Tests.Framework;

public class StatTests
{
    [Fact]
    public void ModifiersCountInTheirOrderAndNeighbouringPercentagesTogether()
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
        stat.BaseValue = 1;
        Assert.Equal(18, stat.Value);
    }
}
