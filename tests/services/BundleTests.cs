using System.IO.Compression;
using System.Text;
using System.Text.Json;
using Tarnwick.Lobby;
using Tarnwick.Scenes;
using Tarnwick.Services.Api;
using Tarnwick.Tests.Framework;
using Tarnwick.Tests.Services.Api;

namespace Tarnwick.Tests.Services;

/// <summary>The program starts on a phone whose content bundle isn't the one that the backend wants.</summary>
public sealed class BundleTests : IDisposable
{
    const string Version = "9.8.7", Asked = "GetAssetBundleVersion";

    readonly WebServer server = new();
    readonly HandClock clock = new();
    readonly GameProcess phone = new("phone");
    string name = "assetbundle";
    byte[] file = Bundle("تازه‌رسیده");

    public BundleTests() => server.Pages = path => path.Contains(Asked) ? Wanted($"{server.Root}file") : path == "/file" ? file : null;

    byte[] Wanted(string address) => JsonSerializer.SerializeToUtf8Bytes(new
    {
        error_code = 0,
        response = new
        {
            download_status = new[]
            {
                new { name = "bundle", version = Version, download_url = address, file_name = name, file_type = "", size = 5 },
            },
        },
    });

    public void Dispose() => server.Dispose();

    static byte[] Bundle(string person)
    {
        using var memory = new MemoryStream();
        using (var zip = new ZipArchive(memory, ZipArchiveMode.Create))
        using (var entry = zip.CreateEntry("outfits/Akbar.json").Open())
            entry.Write(Encoding.UTF8.GetBytes(File.ReadAllText(Tarnwick.Engine.Content.PathOf("outfits/Akbar.json")).Replace("اکبرآقا", person)));
        return memory.ToArray();
    }

    void Begin()
    {
        phone.Do(() => DataBaseManager.Setup(DataFile.Read<DataBaseUrls>("backend")! with { BaseUrl = server.Root }));
        Phone.Begin(phone, LoginScene.Name);
        clock.Add(phone);
    }

    bool IsIn => phone.Scenes.Active?.Name == LoginScene.Name;
    int Asks(string what) => server.Requests.Count(request => request.Path.Contains(what));
    PopupGroup? Popup => phone.Scenes.All<PopupGroup>().FirstOrDefault(static group => group.View.IsVisible);

    string Kept
    {
        get
        {
            var kept = "";
            phone.Do(() => kept = phone.The<Preferences>().Get("AssetBundleVersion"));
            return kept;
        }
    }

    string[] Files
    {
        get
        {
            var root = "";
            phone.Do(() => root = phone.The<DataFolder>().Root);
            return [.. Directory.GetFiles(root, "*", SearchOption.AllDirectories).Select(Path.GetFileName).Where(static file => file!.Contains("bundle"))!];
        }
    }

    [Fact]
    public void ANewBundleIsDownloadedOnceAndUsed()
    {
        Begin();
        Assert.True(clock.Until(() => IsIn, 5));
        Assert.Equal((Version, 1), (Kept, Asks("/file")));
        var people = new List<string>();
        void Look() => phone.Do(() => people.AddRange(MasterWorkerAssetBundle.GetAssetBundle()!.People.Select(static person => person.displayName)));
        Look();

        // The bundle is still there at the next start.
        phone.Do(() => phone.Scenes.Load(RestarterScene.Name).Detach("test"));
        Assert.True(clock.Until(() => Asks(Asked) == 2 && IsIn, 5));
        Look();
        Assert.Equal(["تازه‌رسیده", "تازه‌رسیده"], people);
        Assert.Equal(1, Asks("/file"));
    }

    /// <summary>The host's own pictures are used, even if the program has some of the same name.</summary>
    [Fact]
    public void TheHostsPicturesReplaceBuiltInOnes()
    {
        var content = House.Read(static () => new() { BundleData = new(7) });
        Assert.EndsWith(".7", content.BundleVersion);
        using (var zip = new ZipArchive(new MemoryStream(content.Bundle)))
            Assert.Contains(zip.Entries, static entry => entry.FullName == "pictures/icons/coin.svg");
        using var memory = new MemoryStream();
        memory.Write(file);
        using (var zip = new ZipArchive(memory, ZipArchiveMode.Update, leaveOpen: true))
        using (var entry = zip.CreateEntry("pictures/icons/coin.svg").Open())
            entry.Write("""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 7 9" width="7" height="9"><rect width="7" height="9"/></svg>"""u8);
        file = memory.ToArray();
        Begin();
        Assert.True(clock.Until(() => IsIn, 5));
        phone.Do(() => Assert.Equal((7, 9), (phone.The<Pictures>().Get("icons/coin").Width, phone.The<Pictures>().Get("icons/coin").Height)));
    }

    [Fact]
    public void ADamagedBundleIsNeverUsed()
    {
        file = [.. file[..^30]];
        Begin();
        Assert.True(clock.Until(() => Popup is not null, 5));
        Assert.Equal((false, ""), (IsIn, Kept));
        Assert.Empty(Files);

        file = Bundle("سالم");
        phone.Do(Popup!.PressBackground);
        phone.Do(((Button)Popup!.buttons!.Children[0]).Press);
        Assert.True(clock.Until(() => IsIn, 5));
        Assert.Equal((Version, 2), (Kept, Asks("/file")));
    }

    /// <summary>Packed, the bundle of a hostile host can be a thousand times smaller.</summary>
    [Fact]
    public void ABundleThatWouldFillTheMemoryIsRefused()
    {
        using var memory = new MemoryStream();
        memory.Write(file);
        using (var zip = new ZipArchive(memory, ZipArchiveMode.Update, leaveOpen: true))
            for (var i = 0; i < 80; i++)
                using (var entry = zip.CreateEntry($"pictures/{i}.png").Open()) entry.Write(new byte[1 << 20]);
        file = memory.ToArray();
        Begin();
        Assert.True(clock.Until(() => Popup is not null, 5));
        Assert.False(IsIn);
    }

    [Fact]
    public void AFailedDownloadIsRetriedLessAndLessOften()
    {
        server.Pages = path => path.Contains(Asked) ? Wanted("http://127.0.0.1:1/") : null;
        Begin();
        clock.Run(5);
        Assert.Null(Popup);
        clock.Run(5);
        Assert.NotNull(Popup);
        clock.Run(60);
        Assert.Equal((false, 1, ""), (IsIn, Asks(Asked), Kept));
    }

    [Theory]
    [InlineData("../assetbundle")]
    [InlineData("/tmp/assetbundle")]
    [InlineData("a\\assetbundle")]
    [InlineData("..")]
    [InlineData("")]
    public void AFileNameOutsideTheFolderIsRefused(string strange)
    {
        name = strange;
        Begin();
        Assert.True(clock.Until(() => Popup is not null, 5));
        Assert.Equal((false, 0), (IsIn, Asks("/file")));
    }

    [Fact]
    public void AnArchiveIsUnpackedOnlyIntoItsFolder()
    {
        var root = Directory.CreateTempSubdirectory();
        var (archive, folder) = (Path.Combine(root.FullName, "zip"), root.CreateSubdirectory("folder").FullName);
        bool Unzip(params string[] entries)
        {
            using (var zip = new ZipArchive(File.Create(archive), ZipArchiveMode.Create))
                foreach (var entry in entries) zip.CreateEntry(entry);
            var done = false;
            phone.Do(() => done = MasterWorkerVerificationManager.Unzip(archive, folder));
            return done;
        }
        Assert.True(Unzip("inside/a"));
        Assert.False(Unzip("../outside"));
        Assert.False(Unzip("inside/a"));
        Assert.Equal(["a", "zip"], root.GetFiles("*", SearchOption.AllDirectories).Select(static file => file.Name).Order());
        root.Delete(recursive: true);
    }
}
