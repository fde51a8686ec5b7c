namespace Tarnwick.Tests.Content;

public class PictureTests
{
    [Fact]
    public void EveryPictureCanBeRead()
    {
        var process = new GameProcess("pictures");
        var errors = new List<string>();
        process.Log.Written.Add(entry => errors.Add(entry.Text));
        var root = Tarnwick.Engine.Content.PathOf("pictures");
        var names = Directory.GetFiles(root, "*", SearchOption.AllDirectories)
            .Select(file => Path.ChangeExtension(Path.GetRelativePath(root, file), null)).ToList();

        process.Run(() => names.ForEach(name => process.The<Pictures>().Get(name)));

        Assert.NotEmpty(names);
        Assert.Empty(errors);
    }
}
