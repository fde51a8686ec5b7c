using System.Text;
using Tarnwick.Tests.Framework;

namespace Tarnwick.Tests.Services;

/// <summary>How a phone learns the load balancer's address.</summary>
public sealed class AddressTests : IDisposable
{
    readonly WebServer server = new();
    readonly Town town = new();
    readonly LobbyPhone phone;

    public AddressTests()
    {
        phone = town.Phone(1);
        phone.Process.Do(VellApi.Initialize);
    }

    public void Dispose() => server.Dispose();

    MasterJobConnectToMatchMakerCallback Ask() => town.Clock.Await(phone.Process, () => MasterJobManager.DoJob(
        new MasterJobConnectToMatchMaker(
            EnumConnectMatchType.Random, phone.Id, phone.Name, phone.Device, "", 0, 0, [new("Type", "Random")])));

    [Theory]
    [InlineData("""{"error_code":0,"response":{"match_maker_data":{"ip":"a","server_port":7002,"player_port":7001},"black_list":[{"unique_id":"foe"}]}}""",
        true, 0)]
    [InlineData("""{"error_code":"","response":"{\"match_maker_data\":\"{\\\"ip\\\":\\\"a\\\",\\\"player_port\\\":\\\"7001\\\"}\",\"black_list\":[]}"}""", true,
        0)]
    [InlineData("""{"error_code":118,"response":null}""", false, 118)]
    [InlineData("""{"error_code":0,"response":{"match_maker_data":{"ip":"a"},"black_list":[]}}""", false, 0)]
    [InlineData("""{"error_code":0,"response":{"match_maker_data":{"ip":"a","player_port":7001}}}""", false, 1)]
    [InlineData("""{"error_code":0,"response":{"match_maker_data":null,"black_list":[]}}""", false, 1)]
    [InlineData("""{"error_code":0}""", false, 1)]
    [InlineData("[]", false, 1)]
    [InlineData("<html>", false, 1)]
    [InlineData(" ", false, 1)]
    public void AnyReplyWithAnAddressIsHandled(string reply, bool connected, int code)
    {
        server.Reply = Encoding.UTF8.GetBytes(reply);
        phone.Process.Do(() => DataBaseManager.Setup(new(server.Root, new Dictionary<string, string> { ["GetMatchMaker"] = "where" })));
        var hello = "";
        town.Network.Sent.Add(datagram => hello += Encoding.UTF8.GetString(datagram.Bytes));

        var answer = Ask();
        Assert.Equal((connected, (VellErrorCode)code), (answer.Connected, answer.ErrorCode));
        Assert.Equal($"device_id=device+of+{phone.Id}&unique_id={phone.Id}&identifier=Random", Assert.Single(server.Requests).Body);
        Assert.Equal(reply.Contains("foe"), hello.Contains("foe"));
    }

    [Fact]
    public void WithoutAWebApiThereIsNoAddress() => Assert.Equal(new(false, VellErrorCode.PostFailed, "", 0), Ask());

    [Theory]
    [InlineData("<html><body>Current IP Address: 203.0.113.7</body></html>", "203.0.113.7")]
    [InlineData("203.0.113.7", "203.0.113.7")]
    [InlineData("Busy: 7", "")]
    [InlineData("<p>Sorry: come back later.</p>", "")]
    [InlineData("", "")]
    public void ThePublicAddressIsReadFromAnEchoPage(string page, string address)
    {
        server.Reply = Encoding.UTF8.GetBytes(page);
        Assert.Equal(address, town.Clock.Await(phone.Process, () => IpExt.GetPublicIp(server.Root)));
    }

    [Fact]
    public void OnlyValidWebPicturesAreLoaded()
    {
        var running = phone.Process;
        Picture? Get() => town.Clock.Await(running, () => DownloadExt.GetRemoteTexture2d(server.Root));
        server.Reply = Convert.FromBase64String("iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==");
        Assert.Equal(1, Get()?.Width);
        server.Status = 404;
        Assert.NotNull(Get());
        Assert.Single(server.Requests);
        // In its next run, the program asks again whether the picture was replaced, and else shows the old one.
        void Restart()
        {
            running = new("phone");
            running.Use(phone.Process.The<DataFolder>());
            town.Clock.Add(running);
        }
        Restart();
        Assert.Equal(1, Get()?.Width);
        server.Status = 200;
        using (var other = new SkiaSharp.SKBitmap(2, 2)) server.Reply = other.Encode(SkiaSharp.SKEncodedImageFormat.Png, 100).ToArray();
        Restart();
        Assert.Equal(2, Get()?.Width);
        server.Status = 404;
        Assert.Null(town.Clock.Await(phone.Process, () => DownloadExt.GetRemoteTexture2d(server.Root + "none")));
        foreach (var address in new[] { "", "http://", "not an address", "file:///none" })
            Assert.Null(town.Clock.Await(phone.Process, () => DownloadExt.GetRemoteTexture2d(address)));
        Assert.Equal(5, town.Errors.Count);
    }
}
