using System.Collections.Concurrent;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Security.Authentication;
using System.Security.Cryptography.X509Certificates;

namespace Tarnwick.Framework;

/// <summary>
/// An endpoint whose connections are web sockets. They are accepted and read outside of the process, which handles them only when polled, so that no amount of
/// data can keep it busy.
/// </summary>
/// <param name="certificate">If set, a server's connections are encrypted, and clients trust this certificate.</param>
/// <param name="above">Added to every port.</param>
/// <param name="carriesVoices">Whether each message begins with a byte that marks it as unreliable, because voices must be sent here, too.</param>
sealed class WebSocketEndpoint(Func<bool> callsSecurely, X509Certificate2? certificate, int above = 0, bool carriesVoices = false) : IEndpoint
{
    /// <summary>Most unsent bytes for a peer, and most unsent datagrams at which an unreliable one is still added.</summary>
    const int MostUnsent = 1 << 20, LatestPlace = 8;

    /// <summary>Messages from one connection that wait for the process. Further ones aren't read until then.</summary>
    const int MostUnread = 64;

    /// <summary>Most connections whose handshake isn't complete. A new one displaces the oldest.</summary>
    const int MostHandshakes = 200;

    const byte Reliable = 0, Unreliable = 1;

    const string Left = "DisconnectPeerCalled";

    /// <summary>Time for a client to complete the handshake, and to disconnect when asked to.</summary>
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(5);

    /// <summary>Interval and time limit of pings. Clients send more than servers, which have many connections.</summary>
    public (TimeSpan AsCaller, TimeSpan AsServer) Checks { get; init; } = (TimeSpan.FromSeconds(10), TimeSpan.FromSeconds(20));

    sealed class Line(int id, WebSocket socket, CancellationToken end)
    {
        public int Id => id;
        public WebSocket Socket => socket;
        public IPAddress? From { get; init; }
        public CancellationTokenSource Stop { get; } = CancellationTokenSource.CreateLinkedTokenSource(end);

        /// <summary>Counts the free places for messages that the process hasn't handled yet.</summary>
        public SemaphoreSlim Room { get; } = new(MostUnread);

        // Only used by the process.
        public Queue<byte[]> Unsent { get; } = [];
        public int UnsentBytes { get; set; }
        public bool Sends { get; set; }
    }

    /// <param name="Line">Null if the connection couldn't be opened.</param>
    /// <param name="Stopped">Cancelled if the endpoint was restarted since, which makes the event obsolete.</param>
    readonly record struct Happening(CancellationToken Stopped, Line? Line, byte[]? Data = null, string? End = null);

    readonly GameProcess process = GameProcess.Current;
    readonly Dictionary<int, Line> lines = [];
    readonly ConcurrentQueue<Happening> happened = [];
    readonly List<TcpClient> handshakes = [];
    CancellationTokenSource stop = new();
    TcpListener? listener;
    bool listens;
    int nextId;

    public IReadOnlyList<int> Peers { get; private set; } = [];
    public IPAddress? AddressOf(int peer) => lines.GetValueOrDefault(peer)?.From;

    public event Action<int>? Connected;
    public event Action<int, string>? Disconnected;
    public event Action<int, byte[], int, int>? Received;
    public event Action<int, byte[], int, int>? ReceivedOnce;

    /// <summary>Starts work outside of the process.</summary>
    void Begin(Func<Task> work)
    {
        SynchronizationContext.SetSynchronizationContext(null);
        Task begun;
        try { begun = work(); }
        finally { SynchronizationContext.SetSynchronizationContext(process); }
        begun.Detach(this);
    }

    public bool Listen(int port)
    {
        Stop();
        listens = true;
        var opened = listener = new(process.The<UdpNetwork>().Address, port + above);
        try { opened.Start(); }
        catch (SocketException) { return false; }
        var end = stop.Token;
        Begin(() => Accept(opened, end));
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
                // The client has already gone, or the system has no free socket.
                await Clock.Pause(TimeSpan.FromMilliseconds(20), end);
                continue;
            }
            lock (handshakes)
            {
                handshakes.Add(client);
                if (handshakes.Count > MostHandshakes) handshakes[0].Dispose();
            }
            var greeting = ShakeHands(client, end);
            process.Post(_ => greeting.Detach(this), null);
        }
    }

    async Task ShakeHands(TcpClient client, CancellationToken end)
    {
        using var late = CancellationTokenSource.CreateLinkedTokenSource(end);
        late.CancelAfter(timeout);
        WebSocket? socket = null;
        IPAddress? from = null;
        try
        {
            (client.NoDelay, from) = (true, (client.Client.RemoteEndPoint as IPEndPoint)?.Address);
            Stream stream = client.GetStream();
            if (certificate is not null)
            {
                var secured = new SslStream(stream);
                await secured.AuthenticateAsServerAsync(new SslServerAuthenticationOptions { ServerCertificate = certificate }, late.Token);
                stream = secured;
            }
            if (await WebSocketHandshake.Answer(stream, late.Token))
                socket = WebSocket.CreateFromStream(new PacedStream(stream),
                    new() { IsServer = true, KeepAliveInterval = Checks.AsServer, KeepAliveTimeout = Checks.AsServer });
        }
        // A displaced connection has no stream any more.
        catch (Exception e) when (e is IOException or SocketException or InvalidOperationException or OperationCanceledException or AuthenticationException) { }
        finally
        {
            lock (handshakes) handshakes.Remove(client);
            if (socket is null) client.Dispose();
        }
        if (socket is not null) await Receive(new(Interlocked.Increment(ref nextId) - 1, socket, end) { From = from }, end);
    }

    public void Connect(string address, int port)
    {
        Stop();
        listens = false;
        var (server, end) = (new Uri($"{(callsSecurely() ? "wss" : "ws")}://{address}:{port + above}"), stop.Token);
        Begin(() => Call(server, end));
    }

    async Task Call(Uri server, CancellationToken end)
    {
        var socket = new ClientWebSocket();
        (socket.Options.KeepAliveInterval, socket.Options.KeepAliveTimeout) = (Checks.AsCaller, Checks.AsCaller);
        using var handler = new SocketsHttpHandler { ConnectCallback = HostCall.Connect };
        if (certificate is not null)
            handler.SslOptions.RemoteCertificateValidationCallback = (_, shown, _, errors) =>
                errors == SslPolicyErrors.None || shown is not null && shown.GetRawCertData().AsSpan().SequenceEqual(certificate.RawDataMemory.Span);
        using var caller = new HttpMessageInvoker(handler);
        try { await socket.ConnectAsync(server, caller, end); }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException)
        {
            socket.Dispose();
            happened.Enqueue(new(end, null, End: e.Message));
            return;
        }
        await Receive(new(0, socket, end), end);
    }

    async Task Receive(Line line, CancellationToken end)
    {
        happened.Enqueue(new(end, line));
        var (bytes, length, why) = (new byte[1024], 0, "RemoteConnectionClose");
        var longest = LongestDatagram.Bytes(fromServer: !listens) + 1;
        try
        {
            while (true)
            {
                var got = await line.Socket.ReceiveAsync(bytes.AsMemory(length), line.Stop.Token);
                if (got.MessageType == WebSocketMessageType.Close) break;
                length += got.Count;
                if (got.EndOfMessage)
                {
                    // None of our messages is so short.
                    if (length > 1)
                    {
                        await line.Room.WaitAsync(line.Stop.Token);
                        happened.Enqueue(new(end, line, bytes[..length]));
                    }
                    length = 0;
                }
                // An empty part of a longer message is only an attempt to keep us busy.
                else if (got.Count == 0) break;
                else if (length < bytes.Length) continue;
                else if (length >= longest) break;
                else Array.Resize(ref bytes, Math.Min(bytes.Length * 2, longest));
            }
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or ObjectDisposedException) { why = IEndpoint.TimeoutReason; }
        line.Socket.Dispose();
        happened.Enqueue(new(end, line, End: why));
    }

    public void Poll()
    {
        // Events that arrive meanwhile wait for the next frame.
        for (var left = happened.Count; left > 0 && happened.TryDequeue(out var next); left--)
            if (!next.Stopped.IsCancellationRequested) Tell(next);
    }

    void Tell(Happening next)
    {
        var (_, line, data, end) = next;
        var isKnown = line is not null && lines.GetValueOrDefault(line.Id) == line;
        if (data is not null)
        {
            line!.Room.Release();
            if (!isKnown) return;
            if (!carriesVoices) Received?.Invoke(line.Id, data, 0, data.Length);
            else (data[0] == Unreliable ? ReceivedOnce : Received)?.Invoke(line.Id, data, 1, data.Length - 1);
        }
        else if (end is null)
        {
            lines[line!.Id] = line;
            Peers = [.. Peers, line.Id];
            Connected?.Invoke(line.Id);
        }
        // If this side has closed the connection, its end was already announced.
        else if (isKnown || line is null || end == Left)
        {
            if (isKnown) Forget(line!.Id);
            Disconnected?.Invoke(line?.Id ?? 0, end);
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
        Send(line, carriesVoices ? [Reliable, .. datagram] : [.. datagram]);
    }

    public void SendOnce(int peer, ReadOnlySpan<byte> datagram)
    {
        if (carriesVoices && lines.TryGetValue(peer, out var line) && line.Unsent.Count < LatestPlace) Send(line, [Unreliable, .. datagram]);
    }

    void Send(Line line, byte[] bytes)
    {
        line.Unsent.Enqueue(bytes);
        line.UnsentBytes += bytes.Length;
        // A peer that doesn't read must not fill our memory.
        if (line.UnsentBytes > MostUnsent) line.Socket.Abort();
        else if (!line.Sends) SendAll(line).Detach(this);
    }

    static async Task SendAll(Line line)
    {
        line.Sends = true;
        try
        {
            while (line.Unsent.TryDequeue(out var next))
            {
                await line.Socket.SendAsync(next, WebSocketMessageType.Binary, true, line.Stop.Token);
                line.UnsentBytes -= next.Length;
            }
        }
        // The reading side reports why the connection has ended.
        catch (Exception e) when (e is WebSocketException or ObjectDisposedException or OperationCanceledException) { }
        finally { line.Sends = false; }
    }

    public void Disconnect(int peer)
    {
        var line = Forget(peer);
        if (line is not null) Close(line).Detach(this);
        else if (listens) return;
        else
        {
            stop.Cancel();
            stop = new();
        }
        happened.Enqueue(new(stop.Token, line, End: Left));
    }

    static async Task Close(Line line)
    {
        line.Stop.CancelAfter(timeout);
        try { await line.Socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, line.Stop.Token); }
        catch (Exception e) when (e is WebSocketException or ObjectDisposedException or InvalidOperationException or OperationCanceledException) { }
    }

    public void Stop()
    {
        stop.Cancel();
        stop = new();
        listener?.Dispose();
        foreach (var line in lines.Values) line.Socket.Dispose();
        lines.Clear();
        Peers = [];
        nextId = 0;
    }
}
