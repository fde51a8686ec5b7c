using System.Text.Json;

namespace Tarnwick.Tests.Framework;

public class JsonTests
{
    [Theory]
    [InlineData("""{"b":1 "a":[true,,null false,],}""", """{"b":1,"a":[true,null,false]}""")]
    [InlineData("""{"a":1,"b":{},"a":2} and more""", """{"a":2,"b":{}}""")]
    [InlineData("""[5, -5, 5.5, 5e1, 18446744073709551615]""", """[5,-5,5.5,50,18446744073709551615]""")]
    [InlineData("""["\u0633\u0644\u0627\u0645 a\/b \q\"\\ \uD83D\uDE00"]""", """["سلام a/b \"\\ \uD83D\uDE00"]""")]
    [InlineData("[\"tab\tand\u0001\"]", """["tab\tand\u0001"]""")]
    public void MalformedJsonIsRepaired(string text, string written)
    {
        Assert.Equal(written, VellSimpleJson.DeserializeObject(text)!.ToString());
        using var valid = JsonDocument.Parse(written);
    }

    [Theory]
    [InlineData("")]
    [InlineData(" \n")]
    [InlineData("True")]
    [InlineData("""{"a" 1}""")]
    [InlineData("""{a":1}""")]
    [InlineData("""{"a":1""")]
    [InlineData("[1}")]
    [InlineData("\"open")]
    [InlineData("\"open\\")]
    [InlineData("""["\u00"]""")]
    [InlineData("""["\uDE00"]""")]
    [InlineData("""["\uD83D!"]""")]
    [InlineData("1-2")]
    [InlineData("1e999")]
    [InlineData("18446744073709551616")]
    public void TextsThatAreNotJsonFail(string text)
    {
        Assert.False(VellSimpleJson.TryDeserializeObject(text, out _));
        Assert.Throws<JsonException>(() => VellSimpleJson.DeserializeObject(text));
    }

    [Fact]
    public void NestingHasTheSameLimitForReadingAndWriting()
    {
        static string Nested(int depth) => new string('[', depth) + new string(']', depth);
        Assert.Equal(Nested(64), VellSimpleJson.DeserializeObject(Nested(64))!.ToString());
        Assert.False(VellSimpleJson.TryDeserializeObject(Nested(100_000), out _));
    }

    [Fact]
    public void StringDataIsStoredAsAFlatObjectInOrder()
    {
        var store = new CustomStringDataHandler();
        store.Add("b", "1");
        store.Add("a", null);
        store.Add("b", "2");
        Assert.Equal("""{"b":"2","a":null}""", store.Serialize());
        Assert.ThrowsAny<ArgumentException>(() => store.data.Append(new("a", "again")).Serialize());

        var read = CustomStringDataExtensions.DeserializeHandler("""{"n":5,"yes":true,"no":null,"in":{"x":[1]},"t":"x"}""");
        Assert.Equal(["n=5", "yes=True", "no=", "in={\"x\":[1]}", "t=x"], read.data.Select(entry => $"{entry.key}={entry.value}"));
        Assert.Throws<JsonException>(() => CustomStringDataExtensions.Deserialize("[]"));
    }

    enum Slot { Hat, Coat }

    sealed record Part
    {
        public Slot key;
        public string outfitId = "";
        public int index;
    }

    [Fact]
    public void AStoredListKeepsItsRecords()
    {
        Part[] outfit = [new() { key = Slot.Coat, outfitId = "کت", index = 2 }, new() { outfitId = null! }];
        var text = JsonHelper.ToJson(outfit);
        Assert.Equal("""{"Items":[{"key":1,"outfitId":"کت","index":2},{"key":0,"outfitId":"","index":0}]}""", text);
        Assert.Equal([outfit[0], new Part()], JsonHelper.FromJson<Part>(text));
        Assert.Empty(JsonHelper.FromJson<Part>("{}"));
    }
}
