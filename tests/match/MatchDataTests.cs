namespace Tarnwick.Tests.Match;

public class MatchDataTests
{
    static readonly MatchData match = new()
    {
        MatchId = "m/1", MatchType = MatchType.Party, Port = 9050, Deck = """{"Name":"کلاسیک"}""",
        UniqIds = ["a", "b", "c"], deviceIds = ["x", "", "z"], DisplayNames = ["آ", "ب", "پ"], WatchMenUniqIds = ["w", "v"], WatchMenDeviceIds = ["p", ""],
        WatchManPass = "word",
    };

    [Fact]
    public void MatchDataIsReadAsItWasWritten()
    {
        var back = MatchData.Read(match.Write());
        Assert.Equal(match.Write(), back.Write());
        Assert.Equal(["a", "b", "c"], back.UniqIds);
        Assert.Equal(match.Deck, back.Deck);
    }

    [Theory]
    [InlineData("nonsense", "no JSON object")]
    [InlineData("[]", "no JSON object")]
    [InlineData("{}", "\"MatchId\" must be a text; \"MatchType\"", "\"Deck\" must be an object")]
    public void InvalidMatchDataReportsAllErrors(string json, params string[] reasons)
    {
        var told = Assert.Throws<MatchDataException>(() => MatchData.Read(json)).Message;
        Assert.All(reasons, reason => Assert.Contains(reason, told));
    }

    [Theory]
    [InlineData("a", "x", true)]
    [InlineData("a", "y", false)]
    [InlineData("b", "any", true)]
    [InlineData("w", "p", true)]
    [InlineData("w", "any", false)]
    [InlineData("v", "any", true)]
    [InlineData("", "", false)]
    [InlineData("d", "x", false)]
    [InlineData("d", "word", true)]
    [InlineData("d\n{\"MatchId\":\"\"}", "word", false)]
    [InlineData("a", "word", false)]
    public void OnlyListedPlayersWithTheirDevicesAreAdmitted(string id, string device, bool admitted) =>
        Assert.Equal(admitted, match.Admits(id, device));

    [Fact]
    public void AnEmptyModeratorPasswordAdmitsNobody() => Assert.False((match with { WatchManPass = "" }).Admits("d", ""));
}
