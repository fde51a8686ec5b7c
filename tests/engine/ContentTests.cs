using Tarnwick.Engine;
using Xunit;

namespace Tarnwick.Tests.Engine;

public class ContentTests
{
    sealed record Table(string Title, Dictionary<string, int> Rows);

    [Theory]
    [InlineData("{\n\"Title\": \"t\",\n\"Rows\": { \"a\": 1, \"a\": 2 } }", 3)]
    [InlineData("{\n\"Title\": \"t\",\n\"Rows\": {},\n\"Tilte\": 1 }", 4)]
    [InlineData("{\n\"Title\": null, \"Rows\": {} }", 2)]
    [InlineData("{ \"Title\": \"t\" }", 1)]
    [InlineData("null", 1)]
    public void AWrongFileIsReportedByNameAndLine(string text, int line)
    {
        var file = Path.GetTempFileName();
        File.WriteAllText(file, text);
        var error = Assert.Throws<InvalidDataException>(() => Content.Read<Table>(file));
        File.Delete(file);
        Assert.StartsWith($"{file}, line {line}: ", error.Message);
    }
}
