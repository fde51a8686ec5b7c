using System.Globalization;
using Tarnwick.Lobby;
using Tarnwick.Match.Net.Origin;
using Tarnwick.Scenes;
using Tarnwick.Services;

namespace Tarnwick.Tests.Services;

/// <summary>A load balancer, the match servers that it starts, and phones in the lobby, all in one test on one clock driven by hand.</summary>
sealed class Town : IMatchServers
{
    public const int Port = 7001;

    static readonly DateTime evening = new(2026, 1, 1, 20, 0, 0);

    public Town(LoadBalancerSettings? settings = null)
    {
        Network = new(Clock, seed: 1) { Delay = 0.02, Jitter = 0.03 };
        Balancer = Make("balancer");
        LoadBalancer.Begin(Balancer, settings ?? new() { Port = Port, PlayersToStart = 4 }, this);
        Clock.Add(Balancer);
    }

    public HandClock Clock { get; } = new();
    public MemoryNetwork Network { get; }
    public GameProcess Balancer { get; }
    public List<GameProcess> Servers { get; } = [];
    public List<string> Errors { get; } = [];

    /// <summary>New match servers end before anybody can join.</summary>
    public bool ServersFail { get; set; }

    public GameProcess Make(string name)
    {
        var process = new GameProcess(name, evening, seed: 1);
        process.Use<INetwork>(Network);
        process.Log.Written.Add(entry =>
        {
            if (entry.Kind == LogKind.Error) Errors.Add($"{name}: {entry.Tag}: {entry.Text}");
        });
        return process;
    }

    /// <summary>Lets time pass until the test holds.</summary>
    public void Until(Func<bool> test, double seconds = 5) => Assert.True(Clock.Until(test, seconds), "It did not happen in time.");

    public IMatchServer Start(MatchData match)
    {
        var port = 9100 + Servers.Count;
        var process = Make($"server {port}");
        var server = new Server(process, port);
        Servers.Add(process);
        MatchServer.Begin(process, MatchData.Read((match with { Port = port }).Write()));
        if (ServersFail) process.Quit(code: 1);
        else Clock.Add(process);
        return server;
    }

    sealed class Server : IMatchServer
    {
        readonly GameProcess process;

        public Server(GameProcess process, int port)
        {
            (this.process, Port) = (process, port);
            process.Log.Written.Add(entry => Listens |= entry.Tag == "Listen");
        }

        public int Port { get; }
        public bool Listens { get; private set; }
        public bool HasEnded => process.ExitCode is not null;
        public void End() => process.Quit();
    }
}

/// <summary>A phone in the lobby; it goes to its match as soon as it is told where that is.</summary>
sealed class LobbyPhone
{
    readonly Town town;
    readonly List<Message> heard = [];

    public LobbyPhone(Town town, int number, string? device = null)
    {
        this.town = town;
        Id = string.Create(CultureInfo.InvariantCulture, $"player-{number}");
        Name = $"بازیکن {number}";
        Device = device ?? $"device of {Id}";
        Process = town.Make(Id);
        Process.Scenes.Define(LobbyScene.Name, LobbyScene.Compose);
        Process.Scenes.Define(MatchScene.Name, MatchScene.Compose);
        Process.Run(() =>
        {
            Process.The<Preferences>().Set("DeviceId", Device);
            Process.Scenes.Kept.Add(new SceneObject("Blackboard")
            {
                Components = [new PublicData { dataHandler = new([new("IsServer", false), new("UniqId", Id), new("DisplayName", Name)]) }],
            });
            Process.Scenes.Load(LobbyScene.Name).Detach(Id);
        });
        town.Clock.Add(Process);
        Process.Do(() =>
        {
            Find<MasterWorkerServerSpawner>().onServerReadyEvent.Add(GoToMatch);
            MasterJobManager.SubscriptJob(this, (MasterJobFilter job) => new MasterJobFilterCallback(
                new TextFilterCallback(false, ((TextFilterArgs)job.FilterArgs).Statement.Replace("زشت", "***"))));
        });
    }

    public string Id { get; }
    public string Name { get; }
    public string Device { get; }
    public GameProcess Process { get; }

    public T Find<T>() where T : class => Process.Scenes.Find<T>()!;

    /// <summary>What the load balancer said when it told of the match.</summary>
    public ServerReadyEvent? Match { get; private set; }

    public bool Sits => Process.Scenes.Find<PublicData>()!.dataHandler.Text("OwnerId") == Id;

    public MasterJobConnectToMatchMakerCallback Connect(EnumConnectMatchType type, params CustomDynamicData[] data) =>
        town.Clock.Await(Process, () => MasterJobManager.DoJob(
            new MasterJobConnectToMatchMaker(type, "127.0.0.1", Town.Port, Id, Name, Device, "", 0, 0, data)));

    public void Queue(params CustomDynamicData[] more) => Connect(EnumConnectMatchType.Random, [new("Type", "Random"), new("MapId", 3), .. more]);

    /// <summary>Sends a command, under another's name if the test says so.</summary>
    public void Send(string command, params CustomDynamicData[] data) => SendAs(Id, command, data);

    public void SendAs(string id, string command, params CustomDynamicData[] data) =>
        Process.Do(() => MasterJobManager.DoJob(new MasterJobSendCustomCommand(id, command, data)).Detach(Id));

    /// <summary>Notes the messages of a kind from now on.</summary>
    public void Hear<T>() where T : Message, new() => Process.Do(() => MessageManager.SubscribeReusable<T>(heard, heard.Add));

    public T? Last<T>() where T : Message => heard.OfType<T>().LastOrDefault();
    public int Count => heard.Count;

    void GoToMatch(ServerReadyEvent ready)
    {
        Match = ready;
        var board = PublicData.Instance.dataHandler;
        board.Add("Ip", ready.Ip);
        board.Add("Port", ready.Port);
        Enter().Detach(Id);

        async Task Enter()
        {
            await Process.Scenes.Load(MatchScene.Name);
            await MasterBroadcast.Broadcast(new SetupReadyEvent(ready.Data.GetData("SetupId")!.value.stringValue));
        }
    }
}
