using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;

namespace Tarnwick.Framework;

/// <summary>The address on this machine to which a browser returns, and the random word that it must bring back.</summary>
public sealed record ReturnAddress(string Address, string State)
{
    public static ReturnAddress New() => new($"http://127.0.0.1:{FreePort()}/", RandomNumberGenerator.GetHexString(32));

    /// <summary>The address and the word as the query of a link.</summary>
    public override string ToString() => $"redirect_uri={Uri.EscapeDataString(Address)}&state={State}";

    static int FreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}

/// <summary>Opens a web page in the player's browser, and waits for the result that it sends back. Only one page at a time.</summary>
public sealed class BrowserReturn
{
    const double Timeout = 300;

    const string ClosingPage = """
        <!doctype html><html lang="fa" dir="rtl"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>تارنویک</title>
        <body style="background:#14172b;color:#f5ebdd;font:1.4em sans-serif;text-align:center;padding-top:30vh">
        برگرد سر میز؛ این صفحه را می‌توانی ببندی.
        """;

    CancellationTokenSource visit = new();
    HttpListener? listener;

    /// <summary>Raised with the page's address if no browser could be opened. The player can open it himself, so the wait goes on.</summary>
    public Signal<string> OpeningFailed { get; } = new();

    /// <summary>
    /// Opens the page with the address to which it must return ("redirect_uri") and a random word that it must bring back ("state"). Returns the query with
    /// which the browser comes back; null if it doesn't in time, or the wait was cancelled.
    /// </summary>
    /// <param name="returnTo">The address that the page has known since an earlier visit. It is replaced if another program has taken its port.</param>
    public async Task<string?> Ask(string page, ReturnAddress? returnTo = null, CancellationToken cancel = default)
    {
        visit.Cancel();
        var mine = visit = new CancellationTokenSource();
        using var givenUp = cancel.Register(mine.Cancel);
        var process = GameProcess.Current;
        // The visit before may have used the same port.
        this.listener?.Close();
        using var listener = this.listener = Listen(returnTo ??= ReturnAddress.New()) ?? Listen(returnTo = ReturnAddress.New())
            ?? throw new IOException("The browser can't return: no port is free.");
        var address = $"{page}{(page.Contains('?') ? '&' : '?')}{returnTo}";
        if (!process.The<Device>().OpenLink(address))
        {
            if (!OpeningFailed.IsBound) return null;
            OpeningFailed.Raise(address);
        }
        var tooLate = process.Seconds(Timeout, mine.Token);
        while (true)
        {
            var coming = listener.GetContextAsync();
            if (await Task.WhenAny(coming, tooLate) == tooLate || mine.IsCancellationRequested) return null;
            var context = await coming;
            // Any web page can call this address, but only the opened one knows the word.
            var isExpected = context.Request.QueryString["state"] == returnTo.State;
            context.Response.StatusCode = isExpected ? 200 : 404;
            context.Response.ContentType = "text/html";
            context.Response.Close(isExpected ? Encoding.UTF8.GetBytes(ClosingPage) : [], willBlock: true);
            if (isExpected) return context.Request.Url!.Query.TrimStart('?');
        }
    }

    /// <summary>Null if the port is taken.</summary>
    static HttpListener? Listen(ReturnAddress at)
    {
        var listener = new HttpListener { IgnoreWriteExceptions = true };
        listener.Prefixes.Add(at.Address);
        try
        {
            listener.Start();
            return listener;
        }
        catch (HttpListenerException)
        {
            listener.Close();
            return null;
        }
    }
}
