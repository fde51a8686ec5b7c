using System.Globalization;
using static Tarnwick.Devtools.GalleryPage;

namespace Tarnwick.Devtools;

/// <summary>
/// A server and any number of phones that exchange messages over web sockets. Each phone is shown as a glass of tea that moves when it receives one.
/// </summary>
sealed class NetworkPage
{
    const int MostClients = 50;

    readonly SceneObject table = new("Lines");
    readonly Grid glasses = new("Glasses") { Columns = 10, Spacing = 10 };
    readonly Label news = new() { Style = Styles.Small };
    readonly Slider count = new() { Name = "Clients", Max = MostClients, Whole = true, Value = 3 };
    readonly Button run = new("شروع") { Name = "Connect", Icon = "icons/wifi", Grow = 1 };
    TestServer? server;
    int came;

    /// <summary>Parent of the server and the phones.</summary>
    public SceneObject World => table;

    public Widget Compose()
    {
        var guests = new Label($"{count.Value}") { Style = Styles.Heading };
        count.Changed = value => guests.Text = $"{value}";
        run.Pressed = () =>
        {
            if (server is null) Begin((int)count.Value);
            else End();
        };
        return new Widget("Network")
        {
            Anchor = Anchor.Fill, Components = [new Counting(this)],
            Children = [Scrolled(Card("وب‌سوکت", Line(new Label("گوشی‌ها") { Style = Styles.Body, Grow = 1 }, guests), count, run, glasses, news))],
        };
    }

    void Begin(int phones)
    {
        (came, run.Text) = (0, "پایان");
        // Any free port.
        var port = GameProcess.Current.Random.Next(20_000, 60_000);
        var line = new NetworkTransportWebSocket { Port = port };
        server = new() { transport = line };
        server.PhoneConnected.Add(_ => came++);
        table.Add(new SceneObject("Server") { Components = [line, server] });
        for (var id = 0; id < phones; id++) table.Add(Phone(id, port));
    }

    SceneObject Phone(int id, int port)
    {
        var line = new NetworkTransportWebSocket { Ip = "127.0.0.1", Port = port };
        var glass = new Image("room/tea-glass-empty") { Size = new(0, 90) };
        line.OnClientConnectedEvent += () => glass.Picture = "room/tea-glass";
        line.OnClientDisconnectedEvent += () => glass.Picture = "room/tea-glass-empty";
        line.OnClientDataReceivedEvent += _ => glass.Animate("Beat", 1.3f, 1, .3, scale => glass.Scale = new(scale, scale, 1));
        glasses.Add(glass);
        return new($"Client - {id}") { Components = [line, new TestNetworkClient(id, "1") { transport = line }] };
    }

    void End()
    {
        table.DestroyChildren();
        glasses.DestroyChildren();
        (server, run.Text, news.Text) = (null, "شروع", "");
    }

    /// <summary>Ends the network when the page closes.</summary>
    sealed class Counting(NetworkPage page) : Component
    {
        protected override void OnEnabled() => Run(async me =>
        {
            for (; ; await me.Seconds(.5))
                if (page.server is { } server)
                    page.news.Text = string.Create(CultureInfo.InvariantCulture,
                        $"{page.came} گوشی آمده، سرور {server.Heard} پیام گرفته و گوشی‌ها {server.MessagesReceived} پیام.");
        });

        protected override void OnDisabled()
        {
            if (page.server is not null) page.End();
        }
    }
}
