using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using System.Text.Json;

namespace Tarnwick.Tests.Framework.Net;

/// <summary>Connections over the machine's own network.</summary>
public class WebSocketTests
{
    sealed class End
    {
        public End(string name, X509Certificate2? certificate = null)
        {
            Transport = new() { Certificate = certificate };
            Process = new(name);
            Process.Log.Written.Add(entry => { if (entry.Kind == LogKind.Error) Log.Add($"{name}: {entry.Tag} {entry.Text}"); });
            Process.Do(() => Process.Scenes.Kept.Add(new SceneObject(name) { Components = [Transport] }));
            Transport.OnServerConnectedEvent += peer => Log.Add($"+{peer}");
            Transport.OnServerDisconnectedEvent += peer => Log.Add($"-{peer}");
            Transport.OnClientConnectedEvent += () => Log.Add("connected");
            Transport.OnClientDisconnectedEvent += () => Log.Add("disconnected");
        }

        public GameProcess Process { get; }
        public NetworkTransportWebSocket Transport { get; }
        public List<string> Log { get; } = [];
    }

    static bool Until(Func<bool> test, params End[] ends)
    {
        for (var watch = Stopwatch.StartNew(); watch.Elapsed.TotalSeconds < 60; Thread.Sleep(1))
        {
            if (test()) return true;
            foreach (var end in ends) end.Process.Step(watch.Elapsed.Ticks);
        }
        return test();
    }

    [Fact]
    public void APhoneAndAServerExchangeMessages()
    {
        var (server, phone, port) = (new End("server"), new End("phone"), (ushort)Ports.Take());
        server.Process.Step(1);
        phone.Process.Step(1);
        server.Process.Do(() =>
        {
            Assert.True(server.Transport.StartListening(port));
            MessageManager.SubscribeNetSerializableByPeer<MessageSocialStatus>(server, (told, peer) =>
            {
                server.Log.Add($"{peer}: {told.Status}");
                MessageManager.SendPacketToTarget(new MessageSocialNews { Kind = "Echo", About = new string('آ', 30_000) }, peer, server.Transport.NetManager);
            });
        });
        phone.Process.Do(() =>
        {
            (phone.Transport.Ip, phone.Transport.Port) = ("127.0.0.1", port);
            phone.Transport.Connect().Detach(phone);
            MessageManager.SubscribeReusable<MessageSocialNews>(phone, news => phone.Log.Add($"{news.Kind} {news.About.Length}"));
        });
        Assert.True(Until(() => phone.Log.Contains("connected"), server, phone));
        phone.Process.Do(() => MessageManager.SendPacket(new MessageSocialStatus { Status = "سلام" }, phone.Transport.NetManager));
        Assert.True(Until(() => phone.Log.Contains("Echo 30000"), server, phone), string.Join('\n', [.. server.Log, .. phone.Log]));
        phone.Process.Do(() => phone.Transport.Disconnect(0));
        Assert.True(Until(() => server.Log.Contains("-0") && phone.Log.Contains("disconnected"), server, phone));

        // Web pages in a browser may not connect.
        using var page = new TcpClient("127.0.0.1", port);
        page.GetStream().Write(Encoding.ASCII.GetBytes("GET / HTTP/1.1\r\nUpgrade: websocket\r\nOrigin: http://evil\r\nSec-WebSocket-Key: x\r\n\r\n"));
        Assert.True(Until(() => page.Client.Poll(0, SelectMode.SelectRead), server));
        Assert.Equal(["+0", "0: سلام", "-0"], server.Log);

        server.Process.Do(server.Transport.StopListening);
        phone.Process.Do(() => phone.Transport.Connect().Detach(phone));
        phone.Log.Clear();
        Assert.True(Until(() => phone.Log.Contains("disconnected"), server, phone));
    }

    /// <summary>A message's data is the packet itself, as any web socket client would send it. Empty messages are ignored.</summary>
    [Fact]
    public void AnyStandardClientIsUnderstood()
    {
        var (server, stop) = (Listening(out var port), TestContext.Current.CancellationToken);
        using var friend = new ClientWebSocket();
        var call = friend.ConnectAsync(new($"ws://localhost:{port}"), stop);
        Assert.True(Until(() => call.IsCompletedSuccessfully, server));
        var wire = Wire.Writer();
        server.Process.Do(() => MessageManager.WriteSerialized(wire, new MessageSocialStatus { Status = "سلام" }));
        server.Process.Do(() => Send().Detach(this));
        async Task Send()
        {
            foreach (var message in (byte[][])[[], [1], wire.Written.ToArray()]) await friend.SendAsync(message, WebSocketMessageType.Binary, true, stop);
        }
        Assert.True(Until(() => server.Log.Count == 2, server));
        Assert.Equal(["+0", "0: سلام"], server.Log);
    }

    /// <summary>The stranger needs no account for it.</summary>
    [Theory]
    [InlineData("a ping after the other", new byte[] { 0x89, 0x80, 0, 0, 0, 0 }, false)]
    [InlineData("a message of nothing that never ends", new byte[] { 0, 0x80, 0, 0, 0, 0 }, true)]
    public void AFloodingClientDelaysNobody(string flood, byte[] frame, bool isShownOut)
    {
        var (server, phone) = (Listening(out var port), new End("phone"));
        phone.Process.Step(1);
        phone.Process.Do(() => phone.Transport.Connect("127.0.0.1", port).Detach(phone));
        // Until it knows of its connection, the phone sends nothing.
        Assert.True(Until(() => server.Log.Contains("+0") && phone.Log.Contains("connected"), server, phone));
        var undisturbed = SecondsToSay(20);
        using var stranger = new TcpClient("127.0.0.1", port);
        stranger.GetStream().Write("GET / HTTP/1.1\r\nUpgrade: websocket\r\nSec-WebSocket-Key: x\r\n\r\n"u8);
        Assert.True(Until(() => server.Log.Contains("+1"), server, phone));
        var thread = new Thread(() =>
        {
            byte[] frames = [.. Enumerable.Repeat(frame, 1000).SelectMany(static one => one)];
            try
            {
                // A continuation frame needs the beginning of a message before it.
                if (frame[0] == 0) stranger.GetStream().Write([2, 0x81, 0, 0, 0, 0, 0]);
                while (true) stranger.GetStream().Write(frames);
            }
            catch (Exception e) when (e is IOException or InvalidOperationException) { }
        });
        thread.Start();
        Thread.Sleep(200);

        Assert.InRange(SecondsToSay(20), 0, 5 + 20 * undisturbed);
        if (isShownOut) Assert.True(Until(() => server.Log.Contains("-1"), server, phone));
        stranger.Close();
        thread.Join();

        double SecondsToSay(int messages)
        {
            var watch = Stopwatch.StartNew();
            for (var all = Said() + messages; Said() < all;)
            {
                var before = Said();
                phone.Process.Do(() => MessageManager.SendPacket(new MessageSocialStatus { Status = "سلام" }, phone.Transport.NetManager));
                Assert.True(Until(() => Said() > before, server, phone), flood);
            }
            return watch.Elapsed.TotalSeconds;
        }

        int Said() => server.Log.Count(static line => line == "0: سلام");
    }

    /// <summary>What he doesn't read would fill the server's memory.</summary>
    [Fact]
    public void AClientWhoReadsNothingIsShownOut()
    {
        var (server, sent) = (Listening(out var port), 0);
        using var stranger = new TcpClient("127.0.0.1", port);
        stranger.GetStream().Write("GET / HTTP/1.1\r\nUpgrade: websocket\r\nSec-WebSocket-Key: x\r\n\r\n"u8);
        Assert.True(Until(() => server.Log.Contains("+0"), server));
        var news = new MessageSocialNews { About = new string('آ', 30_000) };
        // The system takes the first few megabytes. Much later, he would be shown out because he doesn't answer.
        Assert.True(Until(() =>
        {
            server.Process.Do(() => MessageManager.SendPacketToTarget(news, 0, server.Transport.NetManager));
            return server.Log.Contains("-0") || ++sent == 3000;
        }, server));
        Assert.Equal(["+0", "-0"], server.Log);
    }

    /// <summary>If somebody plays alone, others on his network can't reach his servers.</summary>
    [Fact]
    public void AServerCanListenOnItsOwnMachineOnly()
    {
        Assert.SkipWhen(OperatingSystem.IsMacOS(), "There, a machine can call itself by no other address than 127.0.0.1.");
        var (server, udp, port) = (new End("server"), new NetworkTransportUdp(), (ushort)Ports.Take());
        server.Process.Use(new UdpNetwork { Address = IPAddress.Loopback });
        server.Process.Do(() => server.Process.Scenes.Kept.Add(new SceneObject("UDP") { Components = [udp] }));
        server.Process.Step(1);
        server.Process.Do(() => Assert.True(server.Transport.StartListening(port) && udp.StartListening(port)));
        foreach (var (kind, protocol) in new[] { (SocketType.Stream, ProtocolType.Tcp), (SocketType.Dgram, ProtocolType.Udp) })
        {
            using Socket own = new(AddressFamily.InterNetwork, kind, protocol), other = new(AddressFamily.InterNetwork, kind, protocol);
            Assert.Throws<SocketException>(() => own.Bind(new IPEndPoint(IPAddress.Loopback, port)));
            other.Bind(new IPEndPoint(IPAddress.Parse("127.0.0.2"), port));
        }
        server.Process.Do(server.Transport.StopListening);
    }

    static End Listening(out ushort port)
    {
        var (server, free) = (new End("server"), (ushort)Ports.Take());
        server.Process.Step(1);
        server.Process.Do(() =>
        {
            Assert.True(server.Transport.StartListening(free));
            MessageManager.SubscribeNetSerializableByPeer<MessageSocialStatus>(server, (told, peer) => server.Log.Add($"{peer}: {told.Status}"));
        });
        port = free;
        return server;
    }

    /// <summary>Otherwise a friend's line would open only after minutes, and he would see and hear of nobody.</summary>
    [Fact]
    public void AHostIsCalledAtTheIPv4AddressOfHisName()
    {
        var (server, phone) = (Listening(out var port), new End("phone"));
        using var silent = Ports.Silence(port);
        phone.Process.Step(1);
        phone.Process.Do(() =>
        {
            (phone.Transport.Ip, phone.Transport.Port) = ("localhost", port);
            phone.Transport.Connect().Detach(phone);
        });
        Assert.True(Until(() => phone.Log.Contains("connected"), server, phone));
    }

    /// <summary>Clients connect if they trust the server's certificate. A phone sends nothing to a server that it can't verify.</summary>
    [Fact]
    public void AConnectionCanBeEncrypted()
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            string At(string name) => Path.Combine(folder.FullName, name);
            File.WriteAllText(At("none.json"), """{ "password": "" }""");
            Assert.Throws<InvalidDataException>(() => SslConfigLoader.LoadCertJson(At("none.json")));
            using (var own = Certificates.Own()) File.WriteAllBytes(At("cert.pfx"), own.Export(X509ContentType.Pfx, "گل"));
            File.WriteAllText(At("cert.json"), JsonSerializer.Serialize(new { path = At("cert.pfx"), password = "گل" }));

            var server = new End("server", SslConfigLoader.LoadCertJson(At("cert.json")));
            var (phone, port) = (new End("phone"), (ushort)Ports.Take());
            server.Process.Step(1);
            phone.Process.Step(1);
            server.Process.Do(() => Assert.True(server.Transport.StartListening(port)));
            using var friend = new ClientWebSocket();
            friend.Options.RemoteCertificateValidationCallback = static (_, _, _, _) => true;
            var call = friend.ConnectAsync(new($"wss://localhost:{port}"), TestContext.Current.CancellationToken);
            Assert.True(Until(() => call.IsCompletedSuccessfully && server.Log.Contains("+0"), server));

            phone.Process.Do(() =>
            {
                (phone.Transport.Ip, phone.Transport.Port, phone.Transport.ClientUseWss) = ("localhost", port, true);
                phone.Transport.Connect().Detach(phone);
            });
            Assert.True(Until(() => phone.Log.Contains("disconnected"), server, phone));
            Assert.Equal(["+0"], server.Log);
        }
        finally { folder.Delete(recursive: true); }
    }
}
