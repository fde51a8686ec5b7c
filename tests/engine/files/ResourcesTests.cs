using System.Runtime.CompilerServices;

namespace Tarnwick.Tests.Engine;

public sealed class ResourcesTests : IDisposable
{
    public sealed class Store : Asset
    {
        public int Price { get; init; }
    }

    readonly GameProcess process = new("phone");
    readonly List<string> errors = [];
    readonly string folder = Directory.CreateTempSubdirectory("resources-").FullName;
    readonly Resources resources;

    public ResourcesTests()
    {
        process.Log.Written.Add(entry => errors.Add(entry.Text));
        foreach (var name in new[] { "Cheap", "Dear", "old/Cheap" })
        {
            var path = Path.Combine(folder, "Stores", name + ".json");
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, """{ "price": 3 }""");
        }
        resources = process.The<Resources>();
        resources.AddData<Store>(folder);
    }

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void AnAssetIsFoundByNameAndType() => process.Do(() =>
    {
        var figure = new Template("Player", () => new SceneObject());
        var added = new Store();
        resources.Add("Stores/Cheap", figure);
        resources.Add("Stores/Made", added);

        Assert.Same(figure, resources.Get<Template>("Stores/Cheap"));
        var cheap = resources.Get<Store>("Stores/Cheap");
        Assert.Equal(3, cheap!.Price);
        Assert.Same(cheap, resources.Get<Asset>("Stores/Cheap"));
        Assert.Same(added, resources.Get<Store>("Stores/Made"));
        Assert.Equal(["Cheap", "Dear", "Store", "Cheap"], resources.All<Store>("Stores/").Select(s => s.ToString()));
        Assert.Equal("room/lamp", resources.Get<Picture>("room/lamp")?.Name);
        Assert.Empty(errors);

        for (var i = 0; i < 2; i++)
        {
            Assert.Null(resources.Get<Clip>("Stores/Cheap"));
            Assert.Null(resources.Get<Store>(""));
            Assert.Null(resources.Get<Store>($"../{Path.GetFileName(folder)}/Stores/Cheap"));
        }
        Assert.Equal(3, errors.Count);
    });

    [Fact]
    public void OnlyUnusedAssetsAreUnloaded() => process.Do(() =>
    {
        var held = resources.Get<Store>("Stores/Dear");
        var dropped = LoadAndDrop();
        resources.UnloadUnused();
        Assert.Same(held, resources.Get<Store>("Stores/Dear"));
        Assert.False(dropped.IsAlive);
        Assert.NotNull(resources.Get<Store>("Stores/Cheap"));
    });

    [MethodImpl(MethodImplOptions.NoInlining)]
    WeakReference LoadAndDrop() => new(resources.Get<Store>("Stores/Cheap"));
}
