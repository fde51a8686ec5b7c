using System.Text;

namespace Tarnwick.Tests.Framework;

public sealed class BackendTests : IDisposable
{
    readonly HandClock clock = new();
    readonly GameProcess process = new("phone");
    readonly WebServer server = new();
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();
    readonly StringBuilder log = new();

    public BackendTests()
    {
        clock.Add(process);
        process.Log.Written.Add(entry => log.AppendLine(entry.Text));
        process.Run(() =>
        {
            DataBaseManager.Setup(DataFile.Read<DataBaseUrls>("backend")!);
            DataBaseManager.SetUrl(server.Root + "api/");
        });
    }

    public void Dispose()
    {
        server.Dispose();
        folder.Delete(recursive: true);
    }

    string Post(params FieldInfo[] fields) => clock.Await(process, () => DataBaseManager.AsyncPost("GetMatchMaker", fields));

    [Fact]
    public void AFormIsSentInOrderAndReturnsTheWholeReply()
    {
        server.Reply = "سلام"u8.ToArray();
        Assert.Equal("سلام", Post(new("unique_id", "u 1&2"), new("absent", null), new("identifier", "Random")));
        Assert.Equal("سلام", Post());
        server.Reply = [];
        var picture = new BinaryFieldInfo("file", "bytes"u8.ToArray(), "a.png");
        Assert.Equal("", clock.Await(process, () => DataBaseManager.AsyncPost("GetMatchMaker", [new("text", "متن")], picture)));

        Assert.All(server.Requests, request => Assert.Equal("/api/user/GetMatchMaker.php", request.Path));
        Assert.Equal("unique_id=u+1%262&identifier=Random", server.Requests[0].Body);
        Assert.Matches("^device_id=.+&version=[0-9.]+$", server.Requests[1].Body);
        Assert.Matches("name=text\r\n\r\nمتن\r\n(.|\n)*name=file; filename=a.png(.|\n)*\r\n\r\nbytes\r\n", server.Requests[2].Body);
    }

    [Fact]
    public void AFailedPostReturnsErrAndLogsNoSecrets()
    {
        server.Status = 500;
        server.Reply = "reply-secret"u8.ToArray();
        Assert.Equal("Err", Post(new FieldInfo("auth_key", "field-secret")));
        Assert.Equal("Err", clock.Await(process, () => DataBaseManager.Upload(server.Root + "elsewhere?key=query-secret", [])));
        server.Dispose();
        Assert.Equal("Err", Post());

        Assert.Contains("GetMatchMaker: ", log.ToString());
        Assert.DoesNotContain("secret", log.ToString());
        Assert.Throws<KeyNotFoundException>(() => clock.Await(process, () => DataBaseManager.AsyncPost("getmatchmaker", [])));
    }

    /// <summary>The name of a rented server often has an IPv6 address, too, at which nobody answers.</summary>
    [Fact]
    public void AHostIsReachedByTheIPv4AddressOfHisName()
    {
        server.Reply = "heard"u8.ToArray();
        var port = new Uri(server.Root).Port;
        using var silent = Ports.Silence(port);
        process.Run(() => DataBaseManager.SetUrl($"http://localhost:{port}/api/"));
        Assert.Equal("heard", Post());
    }

    [Fact]
    public void AfterAChangeOfNetworkNobodyWaitsForOldConnections()
    {
        (server.Reply, server.IsLeft) = ("heard"u8.ToArray(), true);
        Assert.Equal("heard", Post());
        // The connections' age is measured by the machine's clock.
        Thread.Sleep(TimeSpan.FromSeconds(5.5));
        Assert.Equal("heard", Post());
    }

    [Fact]
    public void BackgroundPostsAreRetriedAndNewerOnesReplaceOlderOnes()
    {
        server.Reply = "taken"u8.ToArray();
        server.Status = 503;
        var answers = new List<string>();
        void Say(string about, string text)
        {
            process.Do(() => Listen().Detach(this));
            async Task Listen() => answers.Add($"{text} {await DataBaseManager.AsyncTell("AddNewPlayerData", about, 3, [new("value", text)])}");
        }
        Say("outfit", "old");
        clock.Run(.5);
        Say("outfit", "new");
        Say("deck", "other");
        clock.Run(.5);
        Assert.Empty(answers);
        server.Status = 200;
        clock.Run(10);
        Assert.Equal(["new taken", "old taken", "other taken"], answers.Order());
        Assert.Equal(["value=new", "value=old", "value=other"], server.Requests.Select(static request => request.Body).Distinct().Order());
        Assert.Equal(1, server.Requests.Count(static request => request.Body == "value=old"));

        // The client gives up after some attempts.
        server.Status = 503;
        server.Requests.Clear();
        Say("outfit", "lost");
        clock.Run(60);
        Assert.Equal(("lost Err", 4), (answers[^1], server.Requests.Count));
    }

    [Fact]
    public void ARequestCanDropTheNextOnesOfItsKind()
    {
        server.Reply = "taken"u8.ToArray();
        var answers = new List<string>();
        async Task Say(string text) =>
            answers.Add($"{text} {await DataBaseManager.AsyncTell("AddNewPlayerData", "", 0, [new("value", text)], disableDuplicate: true)}");
        process.Do(() =>
        {
            Say("first").Detach(this);
            Say("second").Detach(this);
        });
        clock.Run(1);
        Assert.Equal(["second ", "first taken"], answers);
        Assert.Equal(["value=first"], server.Requests.Select(static request => request.Body));
    }

    [Theory]
    [InlineData(1000, 200, false, "Success")]
    [InlineData(1000, 404, false, "Err")]
    [InlineData(5000, 200, true, "Err")]
    [InlineData(999, 200, false, "Err")]
    [InlineData(0, 200, false, "Err")]
    [InlineData(1, 403, false, "PD")]
    [InlineData(2, 200, false, "FNE")]
    public void OnlyASuccessfulDownloadLeavesAFile(int length, int status, bool breaksOff, string result)
    {
        (server.Status, server.Reply, server.BreaksOff) = (status, new byte[length], breaksOff);
        var path = Path.Combine(folder.FullName, "clip");

        Assert.Equal(result, clock.Await(process, () => DataBaseManager.Download(server.Root, path, [new("report_id", "7")])));
        Assert.Equal("report_id=7", server.Requests[0].Body);
        Assert.Equal(result == "Success" ? [path] : [], Directory.GetFiles(folder.FullName));
    }

    /// <summary>A download may take long, as on a slow line, as long as data keeps coming.</summary>
    /// <param name="pause">Seconds between ten pieces: altogether longer than the patience that one of them needs.</param>
    [Theory]
    [InlineData(.3, 2.5, "Success")]
    [InlineData(1, .3, "Err")]
    public void ADownloadIsGivenUpOnlyWhenNoDataArrives(double pause, double patience, string result)
    {
        (server.Reply, server.Pause) = (new byte[1000], TimeSpan.FromSeconds(pause));
        var path = Path.Combine(folder.FullName, "clip");
        Assert.Equal(result, clock.Await(process, () => DataBaseManager.Download(server.Root, path, [], timeout: patience)));
    }

    [Fact]
    public void AFailedDownloadLeavesNoPartialFile()
    {
        server.Reply = new byte[3_000_000];
        var (path, told) = (Path.Combine(folder.FullName, "bundle"), new List<(long, long)>());
        void Get(bool givenUp = false) =>
            clock.Await(process, () => DownloadExt.Download(server.Root, path, (came, all) => told.Add((came, all)), new(givenUp)));

        Get();
        Assert.Equal((3_000_000, 3_000_000), told[^1]);
        Assert.Equal([path], Directory.GetFiles(folder.FullName));

        server.BreaksOff = true;
        server.Reply = new byte[2_000_000];
        Assert.ThrowsAny<Exception>(() => Get());
        Assert.ThrowsAny<OperationCanceledException>(() => Get(givenUp: true));
        (server.Status, server.BreaksOff) = (404, false);
        Assert.Throws<HttpRequestException>(() => Get());
        // The existing file stays.
        Assert.Equal([path], Directory.GetFiles(folder.FullName));
        Assert.Equal(3_000_000, new FileInfo(path).Length);
    }

    [Fact]
    public void AStalledDownloadEndsWithATimeout()
    {
        using var silent = new System.Net.Sockets.TcpListener(System.Net.IPAddress.Loopback, 0);
        silent.Start();
        Exception? error = null;
        process.Run(() => Try().Detach(this));
        Clock.Drive(process);
        Assert.IsType<TimeoutException>(error);
        Assert.Empty(Directory.GetFiles(folder.FullName));

        async Task Try()
        {
            try { await DownloadExt.Download($"http://{silent.LocalEndpoint}/", Path.Combine(folder.FullName, "late"), timeout: .2); }
            catch (Exception e) { error = e; }
            process.Quit();
        }
    }

    [Fact]
    public void APictureThatCouldNotBeLoadedIsAskedForAgain()
    {
        using var web = new WebServer { Reply = "nonsense"u8.ToArray() };
        var (clock, phone) = (new HandClock(), new GameProcess("phone"));
        clock.Add(phone);
        Picture? Get() => clock.Await(phone, () => DownloadExt.GetRemoteSprite($"{web.Root}a.png", 100));
        Assert.Null(Get());
        web.Reply = File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "content/services/pictures/offer-table.png"));
        Assert.NotNull(Get());
    }
}
