using System.Net;
using System.Net.Sockets;
using Tarnwick.Lobby;
using Tarnwick.Services;
using Tarnwick.Services.Api;
using Tarnwick.Tests.Services.Api;

namespace Tarnwick.Tests.Services;

/// <summary>Phones that hear of each other, over connections that are cut.</summary>
public sealed class SocialPhoneTests : IDisposable
{
    readonly House house = new();
    readonly HandClock clock = new();
    readonly MemoryNetwork network;
    readonly CancellationTokenSource end = new();
    readonly List<string> errors = [];
    readonly GameProcess social;
    readonly string api;
    int phones;

    public SocialPhoneTests()
    {
        network = new(clock, seed: 1) { Delay = .02, Jitter = .03 };
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        socket.Listen();
        api = $"http://127.0.0.1:{((IPEndPoint)socket.LocalEndPoint!).Port}/api/";
        social = Make("social");
        SocialServer.Begin(social, house.Backend, 7300);
        clock.Add(social);
        social.Do(() => WebApi.Serve(socket, house.Backend, (request, error) => errors.Add($"{request}: {error}"), end.Token).Detach("Web API"));
    }

    public void Dispose()
    {
        end.Cancel();
        house.Dispose();
    }

    GameProcess Make(string name)
    {
        var process = new GameProcess(name, new DateTime(2026, 1, 1, 20, 0, 0), seed: 1);
        process.Use<INetwork>(network);
        process.Log.Written.Add(entry => { if (entry.Kind == LogKind.Error) errors.Add($"{name}: {entry.Tag} {entry.Text}"); });
        return process;
    }

    sealed record Phone(GameProcess Process, Guest Guest, MasterWorkerSocialApi Client, List<string> Heard);

    Phone Open(string name)
    {
        var guest = house.Guest(name);
        var token = guest.Get("RequestToAuthenticateDevice", ("phone_number", $"091212345{10 + phones++}"))["request_token"]!;
        guest.Key = $"{guest.Get("CompleteDeviceAuth", ("request_token", token), ("code", house.Code))["auth_key"]}";
        guest.Get("CompleteProfileAge", ("birth_date", "1380-5-5"), ("age", 25));
        var process = Make(name);
        var (client, heard) = (new MasterWorkerSocialApi(), new List<string>());
        process.Do(() =>
        {
            DataBaseManager.Setup(DataFile.Read<DataBaseUrls>("backend")! with { BaseUrl = api });
            process.Scenes.Kept.Add(new SceneObject("Blackboard") { Components = [new PublicData()] });
            process.Scenes.Kept.Add(WorkerScene.Lasting([new MasterWorkerStaticsInitiator(), new MasterWorkerVellInitializer(), client]));
            MasterBroadcast.SubscripBroadcast(this, (SocialMessageReceivedEvent said) => heard.Add($"{said.Message.SenderName}: {said.Message.Text}"));
            MasterBroadcast.SubscripBroadcast(this, (SocialConnectedEvent _) => heard.Add("connected"));
            MasterBroadcast.SubscripBroadcast(this, (SocialDisconnectedEvent _) => heard.Add("disconnected"));
        });
        clock.Add(process);
        clock.Run(.1);
        SignIn(process, guest);
        Until(() => client.IsConnected);
        return new(process, guest, client, heard);
    }

    void SignIn(GameProcess process, Guest guest) => clock.Await(process, async () =>
    {
        process.The<Preferences>().Set("DeviceId", guest.Device);
        var known = await VellApi.KnockKnock("-1");
        Assert.True((await VellApi.DirectSignin(known.DeviceStatusInfo!.RequestKey, guest.Key)).Success);
    });

    void Until(Func<bool> test, double seconds = 5) => Assert.True(clock.Until(test, seconds), $"It did not happen in time. {string.Join('\n', errors)}");

    [Fact]
    public void WhoeverHidesLeavesOthersOnHisComputerVisible()
    {
        var (phone, other) = (Open("مهسا"), house.Guest("بابک"));
        bool IsVisible() => clock.Await(phone.Process, () => Task.FromResult(phone.Client.VisibilityMode));
        phone.Process.Do(() => phone.Client.VisibilityMode = false);
        SignIn(phone.Process, other);
        Assert.True(IsVisible());
        phone.Process.Do(() => phone.Client.VisibilityMode = true);
        SignIn(phone.Process, phone.Guest);
        Assert.False(IsVisible());
    }

    /// <summary>The web API fails just after the connection has opened.</summary>
    [Fact]
    public void FailedListsAreLoadedAgain()
    {
        var (a, b) = (Open("مهسا"), Open("بابک"));
        clock.Await(a.Process, () => VellApi.FriendRequest("Add", b.Guest.Id));
        b.Process.Do(() =>
        {
            MasterJobManager.DoJob(new MasterJobSocialDisconnect()).Detach(this);
            b.Client.transport.OnClientConnectedEvent += static () => DataBaseManager.SetUrl("http://127.0.0.1:1/");
            b.Client.Restart();
        });
        Until(() => b.Client is { IsConnected: true, IsLost: true });
        Assert.False(b.Client.IsCurrent);
        b.Process.Do(() => DataBaseManager.SetUrl(api));
        Until(() => b.Client is { IsCurrent: true, IsLost: false } && b.Client.Friends.ContainsKey(a.Guest.Id));
    }

    [Fact]
    public void TwoPhonesBecomeFriendsAndWriteToEachOther()
    {
        var (a, b) = (Open("مهسا"), Open("بابک"));
        clock.Await(a.Process, () => VellApi.FriendRequest("Add", b.Guest.Id));
        Until(() => b.Client.Notices.Count == 1 && b.Client.Friends.GetValueOrDefault(a.Guest.Id)?.Relation == EnumFriendStatus.Pending);
        clock.Await(b.Process, () => VellApi.FriendRequest("Accept", a.Guest.Id));
        Until(() => a.Client.Friends.GetValueOrDefault(b.Guest.Id) is { Relation: EnumFriendStatus.Friend, Online: true });

        var channel = clock.Await(a.Process, () => VellApi.JoinChat(ChannelType.Direct, b.Guest.Id)).ChannelId;
        clock.Await(b.Process, () => VellApi.JoinChat(ChannelType.Direct, a.Guest.Id));
        clock.Await(a.Process, () => VellApi.ChatSendMessage(channel, "چای؟"));
        Until(() => b.Heard.Contains("مهسا: چای؟"));

        // A hidden player looks offline to his friends. Messages that were read leave no badge.
        a.Process.Do(() => a.Client.VisibilityMode = false);
        Until(() => !b.Client.Friends[a.Guest.Id].Online);
        a.Process.Do(() => a.Client.VisibilityMode = true);
        Until(() => b.Client.Friends[a.Guest.Id].Online && b.Client.Notices.Count == 0);

        // A cut connection is noticed and opened again, and nothing written meanwhile is lost.
        network.Cut(b.Process);
        Until(() => !a.Client.Friends[b.Guest.Id].Online && b.Heard.Contains("disconnected"), 12);
        clock.Await(a.Process, () => VellApi.ChatSendMessage(channel, "هستی؟"));
        network.Restore(b.Process);
        Until(() => a.Client.Friends[b.Guest.Id].Online, 40);
        Until(() => b.Client.Notices.Values.Any(static notice => notice is { Code: EnumNotificationCode.DirectMessageReceived, Count: 1 }));
        Assert.Equal(["هستی؟", "چای؟"], clock.Await(b.Process, () => VellApi.GetChannelChatHistory(channel)).Messages.Select(static one => one.Text));
        Assert.Empty(errors);
    }
}
