using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;

namespace Tarnwick.Framework;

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
    ReturnAddress? next;

    /// <summary>The address to which the browser returns, and the random word that it must bring back.</summary>
    sealed record ReturnAddress(string Address, string State)
    {
        public override string ToString() => $"redirect_uri={Uri.EscapeDataString(Address)}&state={State}";
    }

    static ReturnAddress NewAddress() => new($"http://127.0.0.1:{FreePort()}/", RandomNumberGenerator.GetHexString(32));

    /// <summary>Raised with the page's address if no browser could be opened. The player can open it himself, so the wait goes on.</summary>
    public Signal<string> OpeningFailed { get; } = new();

    /// <summary>The return address for the next page, as a query, for pages that need it before their own address is known.</summary>
    public string Prepare() => $"{next = NewAddress()}";

    /// <summary>
    /// Opens the page with the address to which it must return ("redirect_uri") and a random word that it must bring back ("state"). Returns the query with
    /// which the browser comes back; null if it doesn't in time, or the wait was cancelled.
    /// </summary>
    public async Task<string?> Ask(string page, CancellationToken cancel = default)
    {
        visit.Cancel();
        var mine = visit = new CancellationTokenSource();
        using var givenUp = cancel.Register(mine.Cancel);
        var process = GameProcess.Current;
        using var listener = new HttpListener { IgnoreWriteExceptions = true };
        var returnTo = next ?? NewAddress();
        next = null;
        listener.Prefixes.Add(returnTo.Address);
        listener.Start();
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
            if (await Task.WhenAny(coming, tooLate) == tooLate) return null;
            var context = await coming;
            // Any web page can call this address, but only the opened one knows the word.
            var isExpected = context.Request.QueryString["state"] == returnTo.State;
            context.Response.StatusCode = isExpected ? 200 : 404;
            context.Response.ContentType = "text/html";
            context.Response.Close(isExpected ? Encoding.UTF8.GetBytes(ClosingPage) : [], willBlock: true);
            if (isExpected) return context.Request.Url!.Query.TrimStart('?');
        }
    }

    static int FreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}
