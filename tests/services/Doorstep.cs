using System.Net;
using System.Net.Sockets;
using Tarnwick.Scenes;
using Tarnwick.Services.Api;
using Tarnwick.Tests.Services.Api;

namespace Tarnwick.Tests.Services;

/// <summary>A phone from the start of its program on, worked by touches, before the web API with its real books.</summary>
sealed class Doorstep : IDisposable
{
    readonly CancellationTokenSource closing = new();
    readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);

    public Doorstep(bool isOpen = true, Action<GameProcess>? before = null)
    {
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        if (isOpen) Open();
        Phone.Log.Written.Add(entry =>
        {
            if (entry.Kind == LogKind.Error) Errors.Add($"{entry.Tag}: {entry.Text}");
        });
        Phone.Do(() =>
        {
            DataBaseManager.Setup(DataFile.Read<DataBaseUrls>("backend")! with { BaseUrl = $"http://{socket.LocalEndPoint}/api/" });
            Phone.The<Screen>().Resize(new(450, 1000));
        });
        before?.Invoke(Phone);
        Tarnwick.Scenes.Phone.Begin(Phone, LoginScene.Name);
        Clock.Add(Phone);
    }

    public House House { get; } = new();
    public HandClock Clock { get; } = new();
    public GameProcess Phone { get; } = new("phone", new(2026, 1, 1, 20, 0, 0), seed: 1);
    public List<string> Errors { get; } = [];

    public string Scene => Phone.Scenes.Active?.Name ?? "";

    public void Open()
    {
        socket.Listen();
        Phone.Do(() => WebApi.Serve(socket, House.Backend, (request, error) => Errors.Add($"{request}: {error}"), closing.Token).Detach("Web API"));
    }

    public void Until(Func<bool> test) => Assert.True(Clock.Until(test, 10), $"It did not happen in time. {string.Join('\n', Errors)}");

    public IEnumerable<T> Seen<T>() where T : Widget => Phone.Scenes.All<T>().Where(static widget => widget.Canvas is not null);

    public Button? Find(string button) => Seen<Button>().FirstOrDefault(found => found.Name == button);

    /// <summary>Touches a button as soon as it is there.</summary>
    public void Tap(string button)
    {
        Until(() => Find(button) is not null);
        Clock.Run(.3);
        Phone.Do(() => Phone.The<Input>().TapOn(Find(button)!));
        Clock.Run(.1);
    }

    /// <summary>Whether a text is to be read somewhere.</summary>
    public bool Reads(string text) => Seen<Label>().Any(label => label.Text.Contains(text));

    public void Dispose()
    {
        closing.Cancel();
        socket.Dispose();
        House.Dispose();
    }
}
