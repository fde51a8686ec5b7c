using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Tarnwick.Tests.Framework;

/// <summary>A web server on this machine that answers as the test says and records the requests.</summary>
sealed class WebServer : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly Thread thread;
    readonly List<TcpClient> left = [];

    public WebServer()
    {
        listener.Start();
        Root = $"http://{listener.LocalEndpoint}/";
        thread = new(Serve);
        thread.Start();
    }

    public string Root { get; }

    public int Status { get; set; } = 200;
    public byte[] Reply { get; set; } = [];

    /// <summary>Replies for single addresses.</summary>
    public Func<string, byte[]?> Pages { get; set; } = static _ => null;

    /// <summary>Announces more bytes than it sends, then closes the connection.</summary>
    public bool BreaksOff { get; set; }

    /// <summary>Leaves each connection open after its first reply, and hears nothing more there, as if the client had changed to another network.</summary>
    public bool IsLeft { get; set; }

    /// <summary>Pause between the tenths of a reply.</summary>
    public TimeSpan Pause { get; set; }

    public List<(string Path, string Body)> Requests { get; } = [];

    void Serve()
    {
        try
        {
            while (true)
            {
                var client = listener.AcceptTcpClient();
                left.Add(client);
                try { Answer(client.GetStream()); }
                catch (IOException)
                {
                    // The client has closed the connection.
                }
                if (!IsLeft) client.Dispose();
            }
        }
        catch (Exception e) when (e is SocketException or InvalidOperationException or NullReferenceException)
        {
            // The server was stopped while it waited for a client, or just before. A listener that is stopped at that very moment finds its socket gone.
        }
    }

    void Answer(NetworkStream stream)
    {
        var request = new StringBuilder();
        var next = new byte[1];
        while (!request.ToString().EndsWith("\r\n\r\n"))
        {
            stream.ReadExactly(next);
            request.Append((char)next[0]);
        }
        var lines = request.ToString().Split("\r\n");
        var length = Array.Find(lines, static line => line.StartsWith("Content-Length: "))?.Split(' ')[1];
        var body = new byte[int.Parse(length ?? "0")];
        stream.ReadExactly(body);
        Requests.Add((lines[0].Split(' ')[1], Encoding.UTF8.GetString(body)));

        var reply = Pages(Requests[^1].Path) ?? Reply;
        var announced = reply.Length + (BreaksOff ? 1 : 0);
        stream.Write(Encoding.ASCII.GetBytes($"HTTP/1.1 {Status} Told\r\nContent-Length: {announced}\r\nConnection: {(IsLeft ? "keep-alive" : "close")}\r\n\r\n"));
        foreach (var piece in Pause == default ? [reply] : reply.Chunk(Math.Max(1, reply.Length / 10)))
        {
            Thread.Sleep(Pause);
            stream.Write(piece);
        }
    }

    public void Dispose()
    {
        listener.Stop();
        thread.Join();
        foreach (var client in left) client.Dispose();
    }
}
