using Tarnwick.Match.Client;

namespace Tarnwick.Tests.Match.Client;

public class SpeakingOrderTests
{
    static SpeakingOrder Round(string living, string first, string neighbour) =>
        new([.. living.Select(static id => $"{id}")], first, neighbour, ["a", "b", "c", "d", "e"]);

    [Theory]
    [InlineData("abcde", "c", "d", "cdeab")]
    [InlineData("abcde", "c", "b", "cbaed")]
    [InlineData("abcde", "a", "e", "aedcb")]
    [InlineData("ace", "c", "b", "cae")]
    [InlineData("abcde", "somebody unknown", "", "")]
    public void TheFirstTwoSpeakersSetTheDirection(string living, string first, string neighbour, string expected) =>
        Assert.Equal(expected, string.Concat(Round(living, first, neighbour).Waiting));

    [Fact]
    public void AChallengerDoesNotUseUpHisOwnTurn()
    {
        var order = Round("abcde", "a", "b");
        order.Speaks("a", canBeChallenged: true);
        order.Speaks("b", canBeChallenged: false);
        Assert.Equal("b", order.Waiting[0]);
        order.Speaks("b", canBeChallenged: true);
        order.Dies("c");
        Assert.Equal("d", order.Waiting[0]);
    }
}
