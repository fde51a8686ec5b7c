using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Tests.Engine;

public sealed class DataFileTests : IDisposable
{
    public enum Team { City, Mafia }

    public abstract record Phase { public double Seconds { get; init; } }
    public sealed record Talk(int Turns) : Phase;
    public sealed record Sleep : Phase;

    public sealed class Deck : Asset, IChecked
    {
        public required string Title { get; init; }
        [Range(1, 12)] public int Players { get; init; } = 5;
        public int? Moderators { get; init; }
        public float? Share { get; init; }
        public Colour Back { get; init; }
        public Team[] Teams { get; init; } = [];
        public Dictionary<string, bool> Rules { get; init; } = [];
        public IReadOnlyList<Phase> Phases { get; init; } = [];
        public int Seats => Players + 1;

        public IEnumerable<Fault> Faults()
        {
            if (Teams.Length > Players) yield return "more teams than players";
            for (var i = 1; i < Phases.Count; i++)
                if (Phases[i] == Phases[i - 1]) yield return new("the same again", nameof(Phases), i, nameof(Phase.Seconds));
        }
    }

    readonly GameProcess process = new("server");
    readonly List<string> errors = [];
    readonly string folder = Directory.CreateTempSubdirectory("data-").FullName;

    public DataFileTests() => process.Log.Written.Add(entry => errors.Add(entry.Text));

    public void Dispose() => Directory.Delete(folder, true);

    Deck? Read(string json)
    {
        File.WriteAllText(Path.Combine(folder, "Classic.json"), json);
        Deck? deck = null;
        process.Do(() => deck = DataFile.Read<Deck>(Path.Combine(folder, "Classic")));
        return deck;
    }

    [Fact]
    public void AFileIsReadIntoRecords()
    {
        var deck = Read("""
            // A comment.
            {
                "title": "کلاسیک", "players": 10, "moderators": null, "back": "#F2A541", "teams": ["City", "Mafia"], "rules": { "challenge": true },
                "phases": [{ "type": "Talk", "turns": 3, "seconds": 1.5 }, { "seconds": 2, "type": "Sleep" },],
            }
            """);
        Assert.Empty(errors);
        Assert.Equal(("Classic", "کلاسیک", 10, true), (deck!.Name, deck.Title, deck.Players, deck.Rules["challenge"]));
        Assert.Equal(Colour.Of(0xF2A541), deck.Back);
        Assert.Equal([new Talk(3) { Seconds = 1.5 }, new Sleep { Seconds = 2 }], deck.Phases);
    }

    [Theory]
    [InlineData("{ 'title': 'a',\n 'colour': { 'a': [1] } }", "2: unknown member \"colour\"; known are ")]
    [InlineData("{ 'title': 'a',\n 'seats': 3 }", "2: unknown member \"seats\"; known are ")]
    [InlineData("// Hello\n{\n 'players': 3 }", "2: \"title\" is missing")]
    [InlineData("{ 'title': 'a', 'players':\n 'many' }", "2: \"many\" stands where a fitting whole number belongs")]
    [InlineData("{ 'title': 'a',\n\n 'players': 3.5 }", "3: 3.5 stands where a fitting whole number belongs")]
    [InlineData("{ 'title': null }", "1: \"title\" can't be null")]
    [InlineData("{ 'title': 'a', 'share': [] }", "1: a list stands where a number belongs")]
    [InlineData("{ 'title': 'a', 'back':\n '#F2A54' }", "2: \"#F2A54\" stands where a colour such as \"#F2A541\" belongs")]
    [InlineData("{ 'title': 'a', 'teams':\n 'City' }", "2: \"City\" stands where a list belongs")]
    [InlineData("{ 'title': 'a', 'teams': ['City',\n 'Maffia'] }", "2: \"Maffia\" stands where one of City, Mafia belongs")]
    [InlineData("{ 'title': 'a', 'rules': { 'x': true,\n 'y': 1 } }", "2: 1 stands where true or false belongs")]
    [InlineData("{ 'title': 'a',\n 'title': 'b' }", "2: \"title\" is given twice")]
    [InlineData("{ 'title': 'a',\n 'players': 13 }", "2: The field players must be between 1 and 12.")]
    [InlineData("\n{ 'title': 'a', 'players': 1,\n 'teams': ['City', 'Mafia'] }", "2: more teams than players")]
    [InlineData("{ 'title': 'a', 'phases': [ { 'type': 'Talk',\n 'turns': 1 }, { 'type': 'Sleep' }, { 'type': 'Sleep',\n\n 'seconds': 0 }] }",
        "4: the same again")]
    [InlineData("{ 'title': 'a', 'phases': [\n { 'seconds': 1 } ] }", "2: \"type\" is missing; known are Talk, Sleep")]
    [InlineData("{ 'title': 'a', 'phases': [\n {\n 'type': 'Walk' } ] }", "3: unknown type \"Walk\"; known are Talk, Sleep")]
    [InlineData("{ 'title': 'a', 'phases': [\n { 'type': 'Talk' } ] }", "2: \"turns\" is missing")]
    [InlineData("{ 'title': 'a', 'phases': [\n { 'type': 'Sleep',\n 'turns': 1 } ] }", "3: unknown member \"turns\"; known are seconds")]
    [InlineData("{ 'title': 'a'\n 'players': 3 }", "2: ''' is invalid after a value")]
    [InlineData("{ 'title': 'a',", "1: Expected")]
    [InlineData("{ 'title': 'a' }\n}", "2: ")]
    [InlineData("", "1: ")]
    [InlineData("null", "1: null stands where an object belongs")]
    [InlineData("{ 'players': 13,\n 'color': 1,\n 'share': 'x' }",
        "1: The field players", "2: unknown member \"color\"", "3: \"x\" stands", "1: \"title\" is missing")]
    public void EachErrorIsReportedWithItsLine(string json, params string[] reasons)
    {
        Assert.Null(Read(json.Replace('\'', '"')));
        Assert.Equal(reasons.Length, errors.Count);
        foreach (var (reason, error) in reasons.Zip(errors)) Assert.Contains("Classic.json:" + reason.Replace("'''", "'\"'"), error);
        Assert.DoesNotContain(errors, error => error.Contains('\n') || error.Contains("Path:") || error.Contains("LineNumber"));
    }

    [Fact]
    public void AFoldersValidFilesAreReadByNameAndMissingOnesReported()
    {
        Directory.CreateDirectory(Path.Combine(folder, "more"));
        File.WriteAllText(Path.Combine(folder, "more/A.json"), """{ "title": "a" }""");
        File.WriteAllText(Path.Combine(folder, "B.json"), "{}");
        process.Do(() =>
        {
            Assert.Equal(["more/A"], DataFile.ReadFolder<Deck>(folder).Keys);
            Assert.Contains("B.json:1: ", Assert.Single(errors));
            Assert.Empty(DataFile.ReadFolder<Deck>("nowhere"));
            Assert.Null(DataFile.Read<Deck>("nowhere/C"));
        });
        Assert.Equal(["content/nowhere: there is no such folder", "content/nowhere/C.json: there is no such file"], errors[1..]);
    }
}
