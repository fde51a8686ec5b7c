using System.Net;
using System.Net.Sockets;
using Tarnwick.Lobby;
using Tarnwick.Scenes;
using Tarnwick.Services;
using Tarnwick.Services.Api;
using Tarnwick.Tests.Services.Api;

namespace Tarnwick.Tests.Services;

/// <summary>All services, and players who start at the menu and press what they see.</summary>
public abstract class Quarter : IDisposable
{
    private protected const string HostKey = "a key of the house";

    readonly CancellationTokenSource end = new();
    readonly string api;

    /// <param name="watcher">Name of a player who may watch matches.</param>
    private protected Quarter(ApiContent? content = null, string? watcher = null)
    {
        House = new(content: content, hostKey: HostKey);
        // The web API and the load balancer use the same port number, as phones expect.
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        socket.Listen();
        var port = ((IPEndPoint)socket.LocalEndPoint!).Port;
        api = $"http://127.0.0.1:{port}/api/";
        Watcher = watcher is null ? null : House.Friend(watcher);
        Town = new(new() { Port = port, Agents = Watcher is null ? [] : [Watcher.Id] });
        Town.Balancer.Do(() =>
        {
            Town.Balancer.Use<IAccounts>(House.Backend);
            WebApi.Serve(socket, House.Backend, (request, error) => Town.Errors.Add($"{request}: {error}"), end.Token).Detach("Web API");
        });
        var lines = Town.Make("social");
        SocialServer.Begin(lines, House.Backend, 7300);
        Town.Clock.Add(lines);
    }

    private protected House House { get; }
    private protected Town Town { get; }
    private protected Guest? Watcher { get; }

    public void Dispose()
    {
        end.Cancel();
        end.Dispose();
        House.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>A player who has signed up and sees the menu.</summary>
    /// <param name="account">His account, if he has signed up before.</param>
    /// <param name="data">The folder of a phone that is started again.</param>
    private protected GameProcess Phone(string name, Guest? account = null, DataFolder? data = null)
    {
        var phone = Town.Make(name);
        if (data is not null) phone.Use(data);
        phone.Do(() =>
        {
            phone.The<Preferences>().Set("DeviceId", $"device of {name}");
            phone.The<Screen>().Resize(new(450, 1000));
            DataBaseManager.Setup(DataFile.Read<DataBaseUrls>("backend")! with { BaseUrl = api });
        });
        phone.Scenes.Define("Street", static () => []);
        Tarnwick.Scenes.Phone.Begin(phone, "Street");
        Town.Clock.Add(phone);
        Town.Clock.Run(.2);
        Town.Clock.Await(phone, async () =>
        {
            PublicData.Instance.dataHandler.Add("ReleaseStore", "bazaar");
            var known = await VellApi.KnockKnock("-1");
            var key = known.DeviceStatusInfo!.RequestKey;
            Assert.True(account is null ? (await VellApi.TryToSignup(key, true, "Female", name)).Success
                : (await VellApi.DirectSignin(key, account.Key)).Success);
            PublicData.Instance.dataHandler.Add(PublicDataKeys.UniqId, VellApi.UniqueId);
            PublicData.Instance.dataHandler.Add(PublicDataKeys.DisplayName, name);
            await MasterJobManager.DoJob(new MasterJobInitAuthorizationManager());
            await GameProcess.Current.Scenes.Load(LobbyScene.Name);
        });
        Town.Clock.Run(1);
        return phone;
    }

    private protected static void Press(GameProcess phone, string button) =>
        phone.Do(() => phone.The<Input>().TapOn(phone.Scenes.All<Button>().First(one => one.Name == button)));

    private protected static bool IsInMatch(GameProcess phone) => phone.Scenes.Find<PublicData>()!.dataHandler.Text(PublicDataKeys.OwnerId).Length > 0;
}
