namespace Tarnwick.Tests.Framework;

/// <summary>What each transport must do, on any network.</summary>
public abstract class TransportTests : IDisposable
{
    readonly List<Node> nodes = [];

    protected HandClock Clock { get; } = new();
    protected abstract INetwork Network { get; }
    protected abstract int Port { get; }

    /// <summary>Lets time pass until the condition holds; false if it doesn't in time.</summary>
    protected abstract bool Until(Func<bool> test, double seconds = 2);

    [Message("Tests.Ask", Direction.ToServer)]
    protected sealed class Ask : Message
    {
        public string Text = "";
        public override void Travel(Wire wire) => wire.Text(ref Text);
    }

    [Message("Tests.Tell", Direction.ToPhone)]
    protected sealed class Tell : Message
    {
        public string Text = "";
        public override void Travel(Wire wire) => wire.Text(ref Text);
    }

    /// <summary>A process with a transport, and what it received.</summary>
    protected sealed class Node
    {
        public Node(HandClock clock, INetwork network, string name)
        {
            Process = new(name, DateTime.UnixEpoch, 1);
            Process.Use(network);
            Process.Log.Written.Add(entry => Log.Add($"{entry.Tag}: {entry.Text}"));
            Process.Scenes.Define("scene", () => [new("Network") { Components = [Transport] }]);
            clock.Add(Process);
            Process.Run(() =>
            {
                Process.Scenes.Load("scene").Detach(name);
                MessageManager.SubscribeNetSerializableByPeer<Ask>(this, (ask, peer) => Heard.Add($"{peer}: {ask.Text}"));
                MessageManager.SubscribeNetSerializableByPeer<Tell>(this, (tell, peer) => Heard.Add($"{peer}: {tell.Text}"));
            });
            Transport.OnServerConnectedEvent += peer => Events.Add($"{peer} came");
            Transport.OnServerDisconnectedEvent += peer => Events.Add($"{peer} went");
            Transport.OnClientConnectedEvent += () => Events.Add("connected");
            Transport.OnClientDisconnectedEvent += () => Events.Add("disconnected");
            clock.Run(0.05);
        }

        public GameProcess Process { get; }
        public NetworkTransportUdp Transport { get; } = new();
        public List<string> Heard { get; } = [];
        public List<string> Events { get; } = [];
        public List<string> Log { get; } = [];

        public bool Listen(int port)
        {
            var success = false;
            Process.Run(() => success = Transport.StartListening((ushort)port));
            return success;
        }

        public Task<bool> Connect(int port, string address = "127.0.0.1")
        {
            Task<bool>? answer = null;
            Process.Run(() =>
            {
                (Transport.Ip, Transport.Port) = (address, port);
                answer = Transport.Connect();
            });
            return answer!;
        }

        public void Send(Message message) => Process.Run(() => MessageManager.SendPacket(message, Transport.NetManager));
        public void Send(Message message, int peer) =>
            Process.Run(() => MessageManager.SendPacketToTarget(message, peer, Transport.NetManager));
        public void Disconnect() => Process.Run(Transport.Disconnect);
        public void Disconnect(int peer) => Process.Run(() => Transport.Disconnect(peer));
    }

    protected Node Start(string name)
    {
        var node = new Node(Clock, Network, name);
        nodes.Add(node);
        return node;
    }

    public virtual void Dispose()
    {
        foreach (var node in nodes) node.Process.Run(node.Transport.StopListening);
    }

    protected bool Answer(Task<bool> connecting, double seconds = 7)
    {
        Assert.True(Until(() => connecting.IsCompleted, seconds), "Connecting did not end.");
#pragma warning disable VSTHRD002 // The task is complete.
        var isConnected = connecting.GetAwaiter().GetResult();
#pragma warning restore VSTHRD002
        // A server may accept a connection a little later than the phone learns of it.
        if (isConnected) Until(static () => false, .1);
        return isConnected;
    }

    protected (Node Server, Node Phone) Connected()
    {
        var (server, phone) = (Start("server"), Start("phone"));
        Assert.True(server.Listen(Port));
        Assert.True(Answer(phone.Connect(Port)));
        return (server, phone);
    }

    [Fact]
    public void AnUnreliablePacketIsNotReadAsAMessage()
    {
        var (server, phone) = Connected();
        var heard = new List<string>();
        server.Transport.NetManager.ReceivedOnce += (peer, bytes, start, length) => heard.Add($"{peer}: {Convert.ToHexString(bytes, start, length)}");
        var wire = Wire.Writer();
        phone.Process.Do(() => MessageManager.WriteSerialized(wire, new Ask { Text = "not heard" }));
        phone.Process.Do(() => phone.Transport.NetManager.SendOnce(0, wire.Written));
        phone.Process.Do(() => phone.Transport.NetManager.SendOnce(5, wire.Written));
        Assert.True(Until(() => heard.Count > 0));
        Assert.Equal([$"0: {Convert.ToHexString(wire.Written)}"], heard);
        Assert.Empty(server.Heard);
    }

    [Fact]
    public void MessagesArriveInOrderOnBothSides()
    {
        var (server, phone) = Connected();
        var second = Start("second");
        Assert.True(Answer(second.Connect(Port)));
        Assert.True(Until(() => server.Transport.GetClients() is [0, 1]));
        Assert.Equal([0], second.Transport.GetClients());

        // The last text needs many packets.
        string[] texts = [.. Enumerable.Range(0, 300).Select(i => $"{i}"), new('س', 16_000)];
        foreach (var text in texts)
        {
            second.Send(new Ask { Text = text });
            server.Send(new Tell { Text = text }, peer: 1);
        }
        server.Send(new Tell { Text = "all" });
        // Both sides ignore messages meant for the other.
        second.Send(new Tell { Text = "forged" });
        server.Send(new Ask { Text = "forged" });

        Assert.True(Until(() => server.Log.Count > 0 && second.Log.Count > 1 && phone.Log.Count > 1));
        Assert.Equal(texts.Select(text => $"1: {text}"), server.Heard);
        Assert.Equal([.. texts.Select(text => $"0: {text}"), "0: all"], second.Heard);
        Assert.Equal(["0: all"], phone.Heard);
        Assert.Contains("wrong way", server.Log[0]);
    }

    [Fact]
    public void MessagesThatAreTooLongAreNotSent()
    {
        var (server, phone) = Connected();
        foreach (var length in new[] { 270_000, 250_000 }) server.Send(new Tell { Text = new('a', length) });
        foreach (var length in new[] { 40_000, 32_000 }) phone.Send(new Ask { Text = new('a', length) });
        Assert.True(Until(() => server.Heard.Count + phone.Heard.Count == 2));
        Assert.Equal((32_003, 250_003), (server.Heard[0].Length, phone.Heard[0].Length));
        Assert.Contains("too long", Assert.Single(server.Log));
        Assert.Contains("too long", phone.Log[^1]);
    }

    [Fact]
    public void NewConnectionsReplaceOnlyUnidentifiedOnes()
    {
        var server = Start("server");
        server.Transport.MostUnidentified = 2;
        Assert.True(server.Listen(Port));
        Node[] phones = [.. Enumerable.Range(0, 4).Select(i => Start($"phone {i}"))];
        foreach (var phone in phones)
        {
            Assert.True(Answer(phone.Connect(Port)));
            if (phone == phones[0]) server.Transport.MarkIdentified(0);
        }
        Assert.True(Until(() => phones[1].Events is ["connected", "disconnected"]));
        Assert.Equal([0, 2, 3], server.Transport.GetClients());
        Assert.Equal(["connected"], phones[0].Events);
    }

    [Fact]
    public void OnlyOneConnectionIsMadeAtATime()
    {
        var (server, phone) = (Start("server"), Start("phone"));
        server.Listen(Port);
        var first = phone.Connect(Port);
        Assert.False(Answer(phone.Connect(Port), seconds: 0));
        Assert.True(Answer(first));
        Assert.False(Answer(phone.Connect(Port), seconds: 0));
        Assert.Equal(["connected"], phone.Events);
        Assert.Equal(["0 came"], server.Events);
    }

    [Fact]
    public void APortBelongsToOneServerUntilItEnds()
    {
        var (first, second) = (Start("first"), Start("second"));
        Assert.True(first.Listen(Port));
        Assert.False(second.Listen(Port));
        Assert.Contains($"Port {Port}", string.Concat(second.Log));
        first.Process.Run(() => first.Transport.Object.DestroyNow());
        // Another test that starts a program holds the port a moment longer.
        Assert.True(Until(() => second.Listen(Port)));
        Assert.True(Answer(Start("phone").Connect(Port)));
        Assert.True(Until(() => second.Events is ["0 came"]));
    }

    [Fact]
    public void AServerThatListensAgainDropsItsPhones()
    {
        var (server, phone) = Connected();
        Assert.True(Until(() => server.Listen(Port)));
        Assert.Empty(server.Transport.GetClients());
        Assert.True(Until(() => phone.Events is ["connected", "disconnected"]));
        Assert.True(Answer(phone.Connect(Port)));
        Assert.Equal(["0 came", "0 came"], server.Events);
    }
}
