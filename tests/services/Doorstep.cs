using System.Collections.Specialized;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Web;
using Tarnwick.Scenes;
using Tarnwick.Services.Api;
using Tarnwick.Tests.Services.Api;

namespace Tarnwick.Tests.Services;

/// <summary>A phone from the start of its program, worked by touches, with the real web API.</summary>
sealed class Doorstep : IDisposable
{
    readonly CancellationTokenSource closing = new();
    readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);

    /// <param name="device">Device id of an existing account.</param>
    public Doorstep(bool isOpen = true, string? device = null, Action<GameProcess>? before = null, ApiContent? content = null)
    {
        House = new(content: content);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        if (isOpen) Open();
        Phone.Log.Written.Add(entry =>
        {
            if (entry.Kind == LogKind.Error) Errors.Add($"{entry.Tag}: {entry.Text}");
        });
        Phone.Do(() =>
        {
            DataBaseManager.Setup(DataFile.Read<DataBaseUrls>("backend")! with { BaseUrl = Address });
            Phone.The<Screen>().Resize(new(450, 1000));
            Phone.Use<Device>(new Browser(this));
            if (device is not null) Phone.The<Preferences>().Set("DeviceId", device);
        });
        before?.Invoke(Phone);
        Tarnwick.Scenes.Phone.Begin(Phone, LoginScene.Name);
        Clock.Add(Phone);
    }

    public House House { get; }
    public HandClock Clock { get; } = new();
    public GameProcess Phone { get; } = new("phone", new(2026, 1, 1, 20, 0, 0), seed: 1);
    public List<string> Errors { get; } = [];

    /// <summary>Pages that the browser was sent to.</summary>
    public List<Uri> Visited { get; } = [];

    /// <summary>Address of the web API.</summary>
    public string Address => $"http://{socket.LocalEndPoint}/api/";

    public string Scene => Phone.Scenes.Active?.Name ?? "";

    public void Open()
    {
        socket.Listen();
        Phone.Do(() => WebApi.Serve(socket, House.Backend, (request, error) => Errors.Add($"{request}: {error}"), closing.Token).Detach("Web API"));
    }

    public void Until(Func<bool> test) => Assert.True(Clock.Until(test, 10), $"It did not happen in time. {string.Join('\n', Errors)}");

    public IEnumerable<T> Seen<T>() where T : Widget => Phone.Scenes.All<T>().Where(static widget => widget.Canvas is not null);

    public Button? Find(string button) => Seen<Button>().FirstOrDefault(found => found.Name == button);

    /// <summary>Touches a button as soon as it appears.</summary>
    public void Tap(string button)
    {
        Until(() => Find(button) is not null);
        Clock.Run(.3);
        Phone.Do(() => Phone.The<Input>().TapOn(Find(button)!));
        Clock.Run(.1);
    }

    /// <summary>Signs in as a new guest, and waits for the lobby.</summary>
    public void EnterAsGuest()
    {
        foreach (var button in (string[])["Guest", "Female", "Older"]) Tap(button);
        Until(() => Scene == LobbyScene.Name);
    }

    public (string Id, string Name) Me
    {
        get
        {
            var known = Phone.Scenes.Find<PublicData>()!.dataHandler;
            return (known.Text(PublicDataKeys.UniqId), known.Text(PublicDataKeys.DisplayName));
        }
    }

    public void ClosePopup() => Phone.Do(() => Phone.Scenes.All<PopupGroup>().First(static popup => popup.Request is not null).PressBackground());

    public void Type(string input, string text)
    {
        Phone.Do(() =>
        {
            var found = Seen<TextInput>().First(found => found.Name == input);
            found.Text = "";
            found.Focus();
            Phone.The<Input>().Type(text);
        });
        Clock.Run(.1);
    }

    /// <summary>Gives a birthday as soon as the phone asks for it.</summary>
    public void TellBirthday()
    {
        Until(() => Find("Confirm birthday") is not null);
        Phone.Do(() =>
        {
            foreach (var part in (string[])["Day", "Month", "Year"]) Seen<DropDown>().First(list => list.Name == part).Value = 5;
        });
        Tap("Confirm birthday");
    }

    /// <summary>Whether a text is on the screen.</summary>
    public bool Reads(string text) => Seen<Label>().Any(label => label.Text.Contains(text));

    /// <summary>A browser whose owner knows his Google account and reads his mail.</summary>
    sealed class Browser(Doorstep door) : Device
    {
        protected override bool Open(Uri link)
        {
            door.Visited.Add(link);
            if (!link.Query.Contains("redirect_uri", StringComparison.Ordinal)) return true;
            door.Phone.Outside(async () =>
            {
                using var http = new HttpClient();
                return await http.GetStringAsync(door.Prove(HttpUtility.ParseQueryString(link.Query)));
            }).Detach(this);
            return true;
        }
    }

    /// <summary>Completes the page on which players prove their Google accounts; returns where it sends the browser.</summary>
    string Prove(NameValueCollection asked)
    {
        var page = House.Content.Paths["GoogleAuth"];
        (string, object)[] form = [("mail", "negar@example.com"), ("redirect_uri", asked["redirect_uri"]!), ("state", asked["state"]!)];
        var token = Encoding.UTF8.GetString(House.Send(page, form).Body).Split("name=\"token\" value=\"")[1].Split('"')[0];
        return House.Send(page, [.. form, ("token", token), ("code", House.Code)]).Location!;
    }

    public string ProveGoogle() => Prove(new() { ["redirect_uri"] = "http://127.0.0.1:5000/", ["state"] = "s" }).Split('?')[1];

    public void Dispose()
    {
        closing.Cancel();
        socket.Dispose();
        House.Dispose();
    }
}
