using System.Net;
using System.Net.Sockets;
using System.Web;
using Tarnwick.Scenes;
using Tarnwick.Services.Api;
using Tarnwick.Tests.Services.Api;

namespace Tarnwick.Tests.Services;

/// <summary>A player in the bazaar, with the real web API. He pays in his browser, and his phone can be switched off at any moment.</summary>
sealed class Shopper : IDisposable
{
    readonly CancellationTokenSource closing = new();
    readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
    readonly string folder = Directory.CreateTempSubdirectory("bazaar").FullName;

    /// <param name="gateway">Null for play money.</param>
    public Shopper(Gateway? gateway = null)
    {
        House = new(gateway: gateway);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        socket.Listen();
        Phone = Start();
        Phone.Do(() => WebApi.Serve(socket, House.Backend, (request, error) => Errors.Add($"{request}: {error}"), closing.Token).Detach("Web API"));
        SignUp();
    }

    public House House { get; }
    public string Address => $"http://{socket.LocalEndPoint}/api/";
    public HandClock Clock { get; } = new();
    public List<string> Errors { get; } = [];

    /// <summary>Pages that the browser was sent to, and what the player chooses there at once, if anything.</summary>
    public List<Uri> Visited { get; } = [];
    public string? Choice { get; set; }
    public bool HasBrowser { get; set; } = true;

    public GameProcess Phone { get; private set; }

    /// <summary>Signs up as a new guest.</summary>
    public void SignUp()
    {
        foreach (var button in (string[])["Guest", "Female", "Older"]) Tap(button);
        Until(() => Phone.Scenes.Active?.Name == LobbyScene.Name);
        Clock.Run(8);
        EnterBazaar();
    }

    public void EnterBazaar()
    {
        Tap("Bazaar");
        Clock.Run(1);
    }

    GameProcess Start((string Device, string Key)? account = null)
    {
        var process = new GameProcess("phone", new(2026, 1, 1, 20, 0, 0), seed: 1);
        process.Log.Written.Add(entry => { if (entry.Kind == LogKind.Error) Errors.Add($"{entry.Tag}: {entry.Text}"); });
        process.Use(new DataFolder(folder));
        process.Do(() =>
        {
            DataBaseManager.Setup(DataFile.Read<DataBaseUrls>("backend")! with { BaseUrl = Address });
            process.The<Screen>().Resize(new(450, 1000));
            process.Use<Device>(new Browser(this));
            if (account is not { } other) return;
            process.The<Preferences>().Set("DeviceId", other.Device);
            process.The<Preferences>().Set("AuthKey", other.Key);
        });
        Tarnwick.Scenes.Phone.Begin(process, LoginScene.Name);
        Clock.Add(process);
        return process;
    }

    /// <summary>Ends the program as an empty battery would: nothing more is saved.</summary>
    public void Kill() => Clock.Remove(Phone);

    /// <summary>Starts the program again, up to the menu or the sign-in page.</summary>
    /// <param name="account">Device and key with which the phone signs in; without them the same as before.</param>
    public void Restart((string Device, string Key)? account = null)
    {
        Phone = Start(account);
        Until(() => Phone.Scenes.Active?.Name == LobbyScene.Name || Seen<Button>().Any(static button => button.Name == "Guest"));
    }

    sealed class Browser(Shopper shopper) : Device
    {
        protected override bool Open(Uri link)
        {
            if (!shopper.HasBrowser) return false;
            shopper.Visited.Add(link);
            if (shopper.Choice is { } choice) GameProcess.Current.Outside(() => Choose(link, choice)).Detach(this);
            return true;
        }
    }

    /// <summary>Chooses something on a page, and follows where it leads.</summary>
    public static async Task Choose(Uri page, string choice)
    {
        using var http = new HttpClient();
        if (page.AbsolutePath.EndsWith("package_purchase", StringComparison.Ordinal)) page = (await http.GetAsync(page)).RequestMessage!.RequestUri!;
        var asked = HttpUtility.ParseQueryString(page.Query);
        await http.PostAsync(page.GetLeftPart(UriPartial.Path), new FormUrlEncodedContent(
            [new("choice", choice), new("redirect_uri", asked["redirect_uri"]), new("state", asked["state"]), new("market", asked["market"] ?? "")]));
    }

    /// <summary>Pays on a page that is still open, though the program no longer waits for it.</summary>
    public void Pay(Uri page) => House.Send($"pg/StartPay/{page.AbsolutePath.Split('/')[^1]}", ("choice", "pay"));

    /// <summary>Answers a question or accepts an offer, as soon as it appears.</summary>
    public void Answer(string button)
    {
        Until(() => Seen<Button>().Any(found => found.Text == button));
        Phone.Do(() => Seen<Button>().First(found => found.Text == button).Press());
    }

    /// <summary>Opens the payment page for something, and makes the choice that was set.</summary>
    public void Order(string goods)
    {
        var before = Visited.Count;
        Press($"Buy {goods}");
        Until(() => Visited.Count > before);
    }

    public void Until(Func<bool> test, double seconds = 20) =>
        Assert.True(Clock.Until(test, seconds), $"It did not happen in time. {string.Join('\n', Errors)}");

    public IEnumerable<T> Seen<T>() where T : Widget => Phone.Scenes.All<T>().Where(static widget => widget.Canvas is not null);

    /// <summary>Touches a button on the screen.</summary>
    public void Tap(string button)
    {
        Until(() => Seen<Button>().Any(found => found.Name == button));
        Clock.Run(.3);
        Phone.Do(() => Phone.The<Input>().TapOn(Seen<Button>().First(found => found.Name == button)));
        Clock.Run(.1);
    }

    /// <summary>Presses a button by its name or text, even if it must be scrolled to.</summary>
    public void Press(string button)
    {
        bool Is(Button found) => found.Name == button || found.Text == button;
        Until(() => Seen<Button>().Any(Is));
        Phone.Do(() => Seen<Button>().First(Is).Press());
        Clock.Run(1);
    }

    /// <summary>Confirms a price.</summary>
    public void ConfirmPurchase(string price = "10")
    {
        var asked = Phone.Scenes.All<PopupGroup>().Single(static popup => popup is { Request: not null, groupName: PopupGroupName.StoreProductPurchase });
        var answers = asked.buttons!.Children.OfType<Button>().ToArray();
        Assert.Equal([price, "بی‌خیال"], answers.Select(static answer => answer.Text));
        Phone.Do(answers[0].Press);
        Clock.Run(1);
    }

    public void Close() => Phone.Do(() => Phone.Scenes.All<PopupGroup>().First(static popup => popup.Request is not null).PressBackground());

    public bool ShowsText(string text) => Seen<Label>().Any(label => label.Text.Contains(text));

    public (string Device, string Key) Account => (Device, Phone.The<Preferences>().Get("AuthKey"));
    public string Device => Phone.The<Preferences>().Get("DeviceId");
    public string Id => Phone.Scenes.Find<PublicData>()!.dataHandler.Text(PublicDataKeys.UniqId);

    /// <summary>The player's gems according to the database.</summary>
    public int Gems => BalanceOf("gem");
    public int Gold => BalanceOf("gold");

    int BalanceOf(string currency) => House.Ask("GetCurrency", ("device_id", Device), ("unique_id", Id))["response"]!["currency"]![currency]!.GetValue<int>();

    /// <summary>Tells the services that the player's match began and ended.</summary>
    public void PlayMatch(string id = "m")
    {
        House.Backend.MatchBegan(new() { MatchId = id, Port = 0, UniqIds = [Id], deviceIds = [Device] }, new Dictionary<string, string>());
        House.Backend.MatchEnded(id, new(id, TeamNames.Citizen, 60, 1, true, [new() { UniqId = Id, CharacterName = CharacterNames.Citizen }], []));
    }

    public void Dispose()
    {
        closing.Cancel();
        socket.Dispose();
        House.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
