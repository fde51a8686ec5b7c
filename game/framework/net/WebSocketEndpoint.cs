using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace Tarnwick.Framework;

/// <summary>An end of lines that are web sockets. Its work goes on between the frames of the process, which hears of it while it polls.</summary>
/// <param name="certificate">With one a server's lines are encrypted, and whoever calls trusts it.</param>
/// <param name="above">Is added to every port.</param>
sealed class WebSocketEndpoint(Func<bool> callsSecurely, X509Certificate2? certificate, int above = 0) : IEndpoint
{
    const int LongestHandshake = 3000, MostAtOnce = 1000;

    /// <summary>Bytes that wait for somebody who doesn't take them, and how many datagrams may wait before one that is worthless when late.</summary>
    const int MostUnsent = 1 << 20, LatestPlace = 8;

    /// <summary>Begins each datagram: it must arrive, or was sent once.</summary>
    const byte Sure = 0, Once = 1;

    /// <summary>Seconds in which whoever calls must have said what he wants.</summary>
    const double Patience = 5;

    /// <summary>
    /// How often each side makes sure of the other, and how long it waits for the answer. Who calls minds more whether his line still lives,
    /// and a server pays for each question as many times as it has lines.
    /// </summary>
    public (TimeSpan AsCaller, TimeSpan AsServer) Checks { get; init; } = (TimeSpan.FromSeconds(10), TimeSpan.FromSeconds(20));

    sealed class Line(int id, WebSocket socket)
    {
        public int Id => id;
        public WebSocket Socket => socket;
        public Queue<byte[]> Unsent { get; } = [];
        public int UnsentBytes { get; set; }
        public bool Sends { get; set; }
    }

    readonly record struct Happening(int Peer, byte[]? Data = null, string? End = null);

    readonly Dictionary<int, Line> lines = [];
    readonly Queue<Happening> happened = [];
    CancellationTokenSource stop = new();
    TcpListener? listener;
    bool listens;
    int most, nextId, calling;

    public IReadOnlyList<int> Peers { get; private set; } = [];

    public event Action<int>? Connected;
    public event Action<int, string>? Disconnected;
    public event Action<int, byte[], int, int>? Received;
    public event Action<int, byte[], int, int>? ReceivedOnce;

    public bool Listen(int port, int most)
    {
        Stop();
        (listens, this.most) = (true, most);
        listener = new(IPAddress.Any, port + above);
        try { listener.Start(); }
        catch (SocketException) { return false; }
        Accept(listener, stop.Token).Detach(this);
        return true;
    }

    async Task Accept(TcpListener listener, CancellationToken end)
    {
        while (true)
        {
            TcpClient client;
            try { client = await listener.AcceptTcpClientAsync(end); }
            catch (Exception e) when (e is SocketException or ObjectDisposedException)
            {
                end.ThrowIfCancellationRequested();
                // He has gone already, or there is no room for anybody at the moment.
                await Wait.NextFrame();
                continue;
            }
            if (lines.Count + calling >= most) client.Dispose();
            else Greet(client, end).Detach(this);
        }
    }

    async Task Greet(TcpClient client, CancellationToken end)
    {
        client.NoDelay = true;
        using var late = CancellationTokenSource.CreateLinkedTokenSource(end);
        late.CancelAfter(TimeSpan.FromSeconds(Patience));
        calling++;
        try
        {
            Stream stream = client.GetStream();
            if (certificate is not null)
            {
                var secured = new SslStream(stream);
                await secured.AuthenticateAsServerAsync(new SslServerAuthenticationOptions { ServerCertificate = certificate }, late.Token);
                stream = secured;
            }
            if (await ReadKey(stream, late.Token) is not { } key)
            {
                client.Dispose();
                return;
            }
#pragma warning disable CA5350 // The handshake asks for it; nothing is protected by it.
            var accept = Convert.ToBase64String(SHA1.HashData(Encoding.ASCII.GetBytes(key + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11")));
#pragma warning restore CA5350
            await stream.WriteAsync(Encoding.ASCII.GetBytes(
                $"HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Accept: {accept}\r\n\r\n"), late.Token);
            end.ThrowIfCancellationRequested();
            Open(nextId++, WebSocket.CreateFromStream(stream, new() { IsServer = true, KeepAliveInterval = Checks.AsServer, KeepAliveTimeout = Checks.AsServer }));
        }
        catch (Exception e) when (e is IOException or OperationCanceledException or System.Security.Authentication.AuthenticationException) { client.Dispose(); }
        finally { calling--; }
    }

    /// <summary>Nothing comes after the greeting before it was answered. Pages of browsers, which name their origin, have no business here.</summary>
    static async Task<string?> ReadKey(Stream stream, CancellationToken late)
    {
        var (bytes, length) = (new byte[LongestHandshake], 0);
        while (!bytes.AsSpan(0, length).EndsWith("\r\n\r\n"u8))
        {
            var got = await stream.ReadAsync(bytes.AsMemory(length), late);
            if (got == 0) return null;
            length += got;
        }
        var head = Encoding.ASCII.GetString(bytes, 0, length).Split("\r\n");
        string? Field(string name) => Array.Find(head, line => line.StartsWith($"{name}:", StringComparison.OrdinalIgnoreCase))?[(name.Length + 1)..].Trim();
        return head[0].StartsWith("GET ", StringComparison.Ordinal) && Field("Origin") is null
            && "websocket".Equals(Field("Upgrade"), StringComparison.OrdinalIgnoreCase) ? Field("Sec-WebSocket-Key") : null;
    }

    public void Connect(string address, int port)
    {
        Stop();
        listens = false;
        Call(new($"{(callsSecurely() ? "wss" : "ws")}://{address}:{port + above}"), stop.Token).Detach(this);
    }

    async Task Call(Uri server, CancellationToken end)
    {
        var socket = new ClientWebSocket();
        (socket.Options.KeepAliveInterval, socket.Options.KeepAliveTimeout) = (Checks.AsCaller, Checks.AsCaller);
        if (certificate is not null)
            socket.Options.RemoteCertificateValidationCallback = (_, shown, _, errors) =>
                errors == SslPolicyErrors.None || shown is not null && shown.GetRawCertData().AsSpan().SequenceEqual(certificate.RawDataMemory.Span);
        try
        {
            await socket.ConnectAsync(server, end);
            end.ThrowIfCancellationRequested();
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException)
        {
            socket.Dispose();
            if (!end.IsCancellationRequested) happened.Enqueue(new(0, End: e.Message));
            return;
        }
        Open(0, socket);
    }

    void Open(int id, WebSocket socket)
    {
        var line = lines[id] = new(id, socket);
        happened.Enqueue(new(id));
        Hear(line, stop.Token).Detach(this);
    }

    async Task Hear(Line line, CancellationToken end)
    {
        var (bytes, length, why) = (new byte[1024], 0, "RemoteConnectionClose");
        var heard = 0;
        var longest = LongestDatagram.Bytes(fromServer: !listens) + 1;
        try
        {
            while (true)
            {
                var got = await line.Socket.ReceiveAsync(bytes.AsMemory(length), end);
                if (got.MessageType == WebSocketMessageType.Close) break;
                length += got.Count;
                if (got.EndOfMessage)
                {
                    if (length == 0) break;
                    happened.Enqueue(new(line.Id, bytes[..length]));
                    length = 0;
                    // Whoever talks without a pause must not keep the frame from ending.
                    if (++heard % MostAtOnce == 0) await Wait.NextFrame();
                }
                else if (length < bytes.Length) continue;
                else if (length >= longest) break;
                else Array.Resize(ref bytes, Math.Min(bytes.Length * 2, longest));
            }
        }
        catch (WebSocketException) { why = IEndpoint.Silence; }
        catch (OperationCanceledException) when (!end.IsCancellationRequested) { why = IEndpoint.Silence; }
        line.Socket.Dispose();
        if (lines.GetValueOrDefault(line.Id) == line && !end.IsCancellationRequested) happened.Enqueue(new(line.Id, End: why));
    }

    public void Poll()
    {
        while (happened.TryDequeue(out var next))
        {
            var (peer, data, end) = next;
            if (data is not null)
            {
                if (lines.ContainsKey(peer)) (data[0] == Once ? ReceivedOnce : Received)?.Invoke(peer, data, 1, data.Length - 1);
            }
            else if (end is not null)
            {
                Forget(peer);
                Disconnected?.Invoke(peer, end);
            }
            else
            {
                Peers = [.. Peers, peer];
                Connected?.Invoke(peer);
            }
        }
    }

    Line? Forget(int peer)
    {
        lines.Remove(peer, out var gone);
        Peers = [.. Peers.Where(id => id != peer)];
        return gone;
    }

    public void Send(int peer, ReadOnlySpan<byte> datagram)
    {
        if (!lines.TryGetValue(peer, out var line)) return;
        LongestDatagram.Check(datagram.Length, listens);
        Send(line, [Sure, .. datagram]);
    }

    public void SendOnce(int peer, ReadOnlySpan<byte> datagram)
    {
        if (lines.TryGetValue(peer, out var line) && line.Unsent.Count < LatestPlace) Send(line, [Once, .. datagram]);
    }

    void Send(Line line, byte[] bytes)
    {
        line.Unsent.Enqueue(bytes);
        line.UnsentBytes += bytes.Length;
        // Whoever doesn't take what he is told must not have it kept for him.
        if (line.UnsentBytes > MostUnsent) line.Socket.Abort();
        else if (!line.Sends) SendAll(line, stop.Token).Detach(this);
    }

    static async Task SendAll(Line line, CancellationToken end)
    {
        line.Sends = true;
        try
        {
            while (line.Unsent.TryDequeue(out var next))
            {
                await line.Socket.SendAsync(next, WebSocketMessageType.Binary, true, end);
                line.UnsentBytes -= next.Length;
            }
        }
        // Whoever hears on this line learns why it ended.
        catch (Exception e) when (e is WebSocketException or ObjectDisposedException or OperationCanceledException) { }
        finally { line.Sends = false; }
    }

    public void Disconnect(int peer)
    {
        if (Forget(peer) is { } line) Close(line.Socket).Detach(this);
        else if (!listens) stop.Cancel();
        else return;
        happened.Enqueue(new(peer, End: "DisconnectPeerCalled"));
    }

    static async Task Close(WebSocket socket)
    {
        try { await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, CancellationToken.None); }
        catch (Exception e) when (e is WebSocketException or ObjectDisposedException or InvalidOperationException) { }
    }

    public void Stop()
    {
        stop.Cancel();
        stop = new();
        listener?.Dispose();
        foreach (var line in lines.Values) line.Socket.Dispose();
        lines.Clear();
        happened.Clear();
        Peers = [];
        nextId = 0;
    }
}
