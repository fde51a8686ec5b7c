namespace Tarnwick.Tests.Framework;

/// <summary>They run alone: a program that another test starts would hold their closed ports for a moment, and the next visit needs them.</summary>
[CollectionDefinition("Alone", DisableParallelization = true), Collection("Alone")]
public sealed class BrowserReturnTests
{
    readonly HandClock clock = new();
    readonly GameProcess process = new("phone");
    readonly List<string> pages = [];
    string[] visits = [];

    public BrowserReturnTests()
    {
        clock.Add(process);
        process.Do(() => process.Use<Device>(new Phone(this)));
    }

    /// <summary>A browser that immediately visits the addresses which the test has chosen.</summary>
    sealed class Phone(BrowserReturnTests test) : Device
    {
        protected override bool Open(Uri link)
        {
            var asked = System.Web.HttpUtility.ParseQueryString(link.Query);
            GameProcess.Current.Outside(async () =>
            {
                using var http = new HttpClient();
                foreach (var visit in test.visits)
                {
                    using var reply = await http.GetAsync($"{asked["redirect_uri"]}?{visit.Replace("STATE", asked["state"])}");
                    test.pages.Add($"{(int)reply.StatusCode} {await reply.Content.ReadAsStringAsync()}");
                }
            }).Detach(this);
            return true;
        }
    }

    Task<string?> Ask(CancellationToken cancel, ReturnAddress? returnTo = null)
    {
        Task<string?>? asked = null;
        process.Do(() => asked = process.The<BrowserReturn>().Ask("http://example.org/choose?who=me", returnTo, cancel));
        return asked!;
    }

    [Fact]
    public void OnlyTheOpenedPageCanAnswer()
    {
        visits = ["code=stolen&state=guessed", "code=1&scope=email&state=STATE"];
        Assert.StartsWith("code=1&scope=email&state=", clock.Await(process, () => Ask(CancellationToken.None)));
        clock.Run(1);
        Assert.Equal("404 ", pages[0]);
        Assert.Contains("برگرد سر میز", pages[1]);
    }

    /// <summary>A page that is opened again may still know the address from its first visit.</summary>
    [Fact]
    public void AKnownAddressIsUsedAgainUnlessItsPortIsTaken()
    {
        var known = new ReturnAddress($"http://127.0.0.1:{Ports.Take()}/", "word");
        visits = ["code=1&state=STATE"];
        for (var times = 0; times < 2; times++)
            Assert.Equal($"code=1&state={known.State}", clock.Await(process, () => Ask(CancellationToken.None, known)));
        using var other = new System.Net.Sockets.TcpListener(System.Net.IPAddress.Loopback, new Uri(known.Address).Port);
        other.Start();
        Assert.StartsWith("code=1&state=", clock.Await(process, () => Ask(CancellationToken.None, known)));
    }

    [Fact]
    public void CancellingOnGooglesPageProvesNothing()
    {
        process.Do(() => DataBaseManager.Setup(DataFile.Read<DataBaseUrls>("backend")!));
        visits = ["code=&state=STATE"];
        Assert.Null(clock.Await(process, () => GoogleAuthManager.StartGoogleAuthAsync()));
        visits = ["code=4%2Fabc&state=STATE"];
        Assert.StartsWith("code=4%2Fabc", clock.Await(process, () => GoogleAuthManager.StartGoogleAuthAsync()));
    }

    [Fact]
    public void WaitingForTheBrowserEndsByANewRequestCancellationOrTimeout()
    {
        using var patience = new CancellationTokenSource();
        var first = Ask(CancellationToken.None);
        var second = Ask(patience.Token);
        clock.Run(1);
        Assert.Equal((true, false), (first.IsCompletedSuccessfully, second.IsCompleted));
        patience.Cancel();
        var third = Ask(CancellationToken.None);
        clock.Run(299);
        Assert.Equal((true, false), (second.IsCompletedSuccessfully, third.IsCompleted));
        clock.Run(2);
        Assert.True(third.IsCompletedSuccessfully);
    }
}
