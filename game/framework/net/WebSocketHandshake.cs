using System.Security.Cryptography;
using System.Text;

namespace Tarnwick.Framework;

/// <summary>Answers the handshake of a web socket.</summary>
static class WebSocketHandshake
{
    const int LongestRequest = 3000;

    /// <summary>False for any other request.</summary>
    public static async Task<bool> Answer(Stream stream, CancellationToken timeout)
    {
        if (await ReadKey(stream, timeout) is not { } key) return false;
#pragma warning disable CA5350 // The protocol demands this algorithm; it doesn't protect anything.
        var accept = Convert.ToBase64String(SHA1.HashData(Encoding.ASCII.GetBytes(key + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11")));
#pragma warning restore CA5350
        await stream.WriteAsync(Encoding.ASCII.GetBytes(
            $"HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Accept: {accept}\r\n\r\n"), timeout);
        return true;
    }

    /// <summary>Clients wait for the answer before they send more. Web pages in browsers, which send their origin, are refused.</summary>
    static async Task<string?> ReadKey(Stream stream, CancellationToken timeout)
    {
        var (bytes, length) = (new byte[LongestRequest], 0);
        while (!bytes.AsSpan(0, length).EndsWith("\r\n\r\n"u8))
        {
            var got = await stream.ReadAsync(bytes.AsMemory(length), timeout);
            if (got == 0) return null;
            length += got;
        }
        var head = Encoding.ASCII.GetString(bytes, 0, length).Split("\r\n");
        string? Field(string name) => Array.Find(head, line => line.StartsWith($"{name}:", StringComparison.OrdinalIgnoreCase))?[(name.Length + 1)..].Trim();
        return head[0].StartsWith("GET ", StringComparison.Ordinal) && Field("Origin") is null
            && "websocket".Equals(Field("Upgrade"), StringComparison.OrdinalIgnoreCase) ? Field("Sec-WebSocket-Key") : null;
    }
}
