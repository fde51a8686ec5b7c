namespace Tarnwick.Tests.Framework;

public sealed class ReferenceTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("references-").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Theory]
    [InlineData("Assets/UI/Resources/Icons/Gun.png", "Icons/Gun")]
    [InlineData("Assets/Resources/Items/Item(12).asset", "Items/Item(12)")]
    [InlineData("Resources/Sounds/Bell.wav", "Sounds/Bell")]
    [InlineData("Resources/a/Resources/b.png", "a/")]
    [InlineData("icons/gun", "icons/gun")]
    [InlineData("", "")]
    [InlineData(null, "")]
    public void AnAuthoringPathIsConvertedToTheAssetsName(string? path, string name) => Assert.Equal(name, AssetDatabaseHelper.FilenameExtract(path));

    sealed record Message(MlText[] Texts);

    [Fact]
    public void DataFilesReferToAssetsByTheirPath()
    {
        var process = new GameProcess("phone");
        var log = new List<string>();
        process.Log.Written.Add(entry => log.Add(entry.Text));
        File.WriteAllText(Path.Combine(folder, "Item(12).json"), """{ "itemId": "12", "icon": "Assets/Resources/icons/gift.png" }""");
        File.WriteAllText(Path.Combine(folder, "message.json"), """{ "texts": ["سلام", ["درود", "Hello"]] }""");
        process.Do(() =>
        {
            var item = DataFile.Read<ItemObject>(Path.Combine(folder, "Item(12)"))!;
            Assert.Equal("icons/gift", VellResources.GetSprite(item.Icon)?.Name);
            Assert.Null(VellResources.GetSprite(null));
            Assert.Equal(["سلام", "درود"], DataFile.Read<Message>(Path.Combine(folder, "message"))!.Texts.Select(text => text.GetText()));
            Assert.Empty(log);
            Assert.Null(VellResources.GetSprite(new("icons/none")));
            Assert.Single(log);
        });
    }
}
