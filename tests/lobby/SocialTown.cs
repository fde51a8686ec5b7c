using System.Net;
using System.Net.Sockets;
using Tarnwick.Lobby;
using Tarnwick.Lobby.Social;
using Tarnwick.Scenes;
using Tarnwick.Services;
using Tarnwick.Services.Api;
using Tarnwick.Tests.Services;
using Tarnwick.Tests.Services.Api;

namespace Tarnwick.Tests.Lobby;

/// <summary>Players with whole phones and all services behind them, who meet in the lobby.</summary>
sealed class SocialTown : IDisposable
{
    readonly CancellationTokenSource end = new();
    readonly string api;
    int phones;

    public SocialTown()
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        socket.Listen();
        var port = ((IPEndPoint)socket.LocalEndPoint!).Port;
        api = $"http://127.0.0.1:{port}/api/";
        Town = new(new() { Port = port });
        var lines = Town.Make("social");
        SocialServer.Begin(lines, House.Backend, 7300);
        Town.Clock.Add(lines);
        Town.Balancer.Do(() =>
        {
            Town.Balancer.Use<IAccounts>(House.Backend);
            WebApi.Serve(socket, House.Backend, (request, error) => Town.Errors.Add($"{request}: {error}"), end.Token).Detach("Web API");
        });
    }

    public House House { get; } = new();
    public Town Town { get; }

    public void Dispose()
    {
        end.Cancel();
        end.Dispose();
        House.Dispose();
    }

    /// <summary>Somebody who stands before the menu, and has told what the house asks of those who want to meet others.</summary>
    public SocialPhone Phone(string name)
    {
        var guest = House.Guest(name);
        var token = guest.Get("RequestToAuthenticateDevice", ("phone_number", $"091212345{10 + phones++}"))["request_token"]!;
        guest.Key = $"{guest.Get("CompleteDeviceAuth", ("request_token", token), ("code", House.Code))["auth_key"]}";
        guest.Get("CompleteProfileAge", ("birth_date", "1380-5-5"), ("age", 25));

        var process = Town.Make(name);
        process.Do(() =>
        {
            process.The<Preferences>().Set("DeviceId", guest.Device);
            process.The<Screen>().Resize(new(450, 1000));
            DataBaseManager.Setup(DataFile.Read<DataBaseUrls>("backend")! with { BaseUrl = api });
        });
        process.Scenes.Define("Street", static () => []);
        Tarnwick.Scenes.Phone.Begin(process, "Street");
        Town.Clock.Add(process);
        Town.Clock.Run(.2);
        Town.Clock.Await(process, async () =>
        {
            PublicData.Instance.dataHandler.Add("ReleaseStore", "bazaar");
            Assert.True((await VellApi.DirectSignin((await VellApi.KnockKnock("-1")).DeviceStatusInfo!.RequestKey, guest.Key)).Success);
            PublicData.Instance.dataHandler.Add(PublicDataKeys.UniqId, VellApi.UniqueId);
            PublicData.Instance.dataHandler.Add(PublicDataKeys.DisplayName, name);
            await MasterJobManager.DoJob(new MasterJobInitAuthorizationManager());
            await GameProcess.Current.Scenes.Load(LobbyScene.Name);
        });
        Town.Clock.Run(1);
        return new(this, guest, process);
    }

    public void Until(Func<bool> test, string what, double seconds = 5) =>
        Assert.True(Town.Clock.Until(test, seconds), $"{what} did not happen in time. {string.Join('\n', Town.Errors)}");
}

/// <summary>One of them, who touches what he sees.</summary>
sealed record SocialPhone(SocialTown Town, Guest Guest, GameProcess Process)
{
    public MasterWorkerSocialApi Client => Process.Scenes.Find<MasterWorkerSocialApi>()!;

    /// <summary>As if it had been drawn: lists make their rows for those who look.</summary>
    public IReadOnlyList<T> Seen<T>() where T : Widget
    {
        List<T> seen = [];
        Process.Do(() =>
        {
            foreach (var canvas in Process.The<Screen>().Canvases().ToArray()) canvas.LayoutNow();
            seen.AddRange(Process.Scenes.All<T>().Where(static widget => widget.Canvas is not null && widget.IsActive));
        });
        return seen;
    }

    public bool Reads(string text) => Seen<Label>().Any(label => label.Text.Contains(text, StringComparison.Ordinal));

    /// <summary>How often a text is to be read.</summary>
    public int Count(string text) => Seen<Label>().Count(label => label.Text.Contains(text, StringComparison.Ordinal));

    /// <summary>Touches a button as soon as it is there.</summary>
    /// <param name="beside">What is read on the same line.</param>
    public void Tap(string button, string beside = "")
    {
        Button? found = null;
        Town.Until(() => (found = Seen<Button>().LastOrDefault(one =>
            (one.Name == button || one.Text == button) && (beside.Length == 0 || Line(one).Below<Label>().Any(label => label.Text.Contains(beside, StringComparison.Ordinal))))) is not null,
            $"A button \"{button}\" for {Guest.Name}");
        Town.Town.Clock.Run(.4);
        Process.Do(() => Process.The<Input>().TapOn(found!));
        Town.Town.Clock.Run(.2);

        static SceneObject Line(SceneObject from)
        {
            for (var at = from; at is not null; at = at.Parent)
                if (at is SocialLine) return at;
            return from;
        }
    }

    /// <summary>Answers what he is asked before everything else.</summary>
    public void Answer(string answer)
    {
        Button? found = null;
        Town.Until(() => (found = Seen<Button>().FirstOrDefault(one => one.Text == answer && one.Canvas!.Name == "Popups")) is not null, $"An answer \"{answer}\" for {Guest.Name}");
        Town.Town.Clock.Run(.4);
        Process.Do(() => Process.The<Input>().TapOn(found!));
        Town.Town.Clock.Run(.2);
    }

    /// <summary>Touches the line of a list on which something is read.</summary>
    public void TapLine(string text)
    {
        SocialLine? found = null;
        Town.Until(() => (found = Seen<SocialLine>().FirstOrDefault(line => line.Below<Label>().Any(label => label.Text.Contains(text, StringComparison.Ordinal)))) is not null,
            $"A line \"{text}\" for {Guest.Name}");
        Town.Town.Clock.Run(.4);
        Process.Do(() => Process.The<Input>().TapOn(found!));
        Town.Town.Clock.Run(.2);
    }

    public void Type(string input, string text)
    {
        Process.Do(() =>
        {
            var found = Seen<TextInput>().Last(found => found.Name == input);
            found.Text = "";
            found.Focus();
            Process.The<Input>().Type(text);
        });
        Town.Town.Clock.Run(.1);
    }

    public void Write(string text)
    {
        Type("Write", text);
        Tap("Send");
    }

    public void Shoot(string file) => Process.Do(() => File.WriteAllBytes(file, Process.The<Screen>().ToPng()));
}
