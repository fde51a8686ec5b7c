using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json.Nodes;
using Tarnwick.Services.Api;

namespace Tarnwick.Tests.Services.Api;

/// <summary>What only requests over the real web can show.</summary>
public sealed class WebApiTests : IDisposable
{
    readonly House house = new();
    readonly CancellationTokenSource end = new();
    readonly GameProcess process = new("web");

    public void Dispose()
    {
        end.Cancel();
        house.Dispose();
    }

    /// <summary>Invalid requests get an answer that a phone can read, and are logged.</summary>
    [Theory]
    [InlineData("application/x-www-form-urlencoded", "device_id=a%00b&unique_id=%00&display_name=%00")]
    [InlineData("application/x-www-form-urlencoded", "device_id=a\0b&unique_id=\0")]
    [InlineData("multipart/form-data; boundary=x", "--x\r\nContent-Disposition: form-data; name=\"device_id\"\r\n\r\nno end")]
    [InlineData("multipart/form-data", "nothing")]
    public void AnInvalidFormIsAnswered(string type, string body)
    {
        var complaints = new List<string>();
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        socket.Listen();
        var address = $"http://{socket.LocalEndPoint}/api/";
        process.Do(() => WebApi.Serve(socket, house.Backend, (request, error) => complaints.Add($"{request}: {error}"), end.Token).Detach("Web API"));
        var clock = new HandClock();
        clock.Add(process);
        using var http = new HttpClient();
        foreach (var tag in (string[])["GetMatchMaker", "KnockKnock", "UpdateDisplayName"])
        {
            complaints.Clear();
            var (status, text) = clock.Await(process, () => process.Outside(async () =>
            {
                using var form = new ByteArrayContent(Encoding.UTF8.GetBytes(body));
                form.Headers.TryAddWithoutValidation("Content-Type", type);
                using var reply = await http.PostAsync(address + House.Content.Paths[tag], form);
                return (reply.StatusCode, await reply.Content.ReadAsStringAsync());
            }));
            Assert.Equal(HttpStatusCode.OK, status);
            var code = (int)JsonNode.Parse(text)!["error_code"]!;
            Assert.Equal(code == (int)VellErrorCode.BackendProblem, complaints.Count > 0);
            // Line breaks could forge entries in the log.
            Assert.All(complaints, static complaint => Assert.DoesNotContain('\n', complaint));
        }
    }
}
