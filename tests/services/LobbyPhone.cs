using System.Globalization;
using Tarnwick.Scenes;

namespace Tarnwick.Tests.Services;

/// <summary>A phone in the lobby that joins its match as soon as it hears the address.</summary>
sealed class LobbyPhone
{
    readonly HandClock clock;
    readonly int balancer;
    readonly List<Message> heard = [];

    public LobbyPhone(HandClock clock, Func<string, GameProcess> make, int number, int balancer, string? device = null, string? id = null)
    {
        (this.clock, this.balancer) = (clock, balancer);
        Id = id ?? string.Create(CultureInfo.InvariantCulture, $"player-{number}");
        Name = $"بازیکن {number}";
        Device = device ?? $"device of {Id}";
        Process = make(Id);
        Process.Scenes.Define(LobbyScene.Name, LobbyScene.Compose);
        MatchScene.Define(Process.Scenes);
        Process.Run(() =>
        {
            Process.The<Preferences>().Set("DeviceId", Device);
            Process.Scenes.Kept.Add(new SceneObject("Blackboard")
            {
                Components =
                [
                    new PublicData
                    {
                        dataHandler = new(
                            [new(PublicDataKeys.IsServer, false), new(PublicDataKeys.UniqId, Id), new(PublicDataKeys.DisplayName, Name)]),
                    },
                ],
            });
            MasterJobManager.Init();
            new MasterWorkerAssetBundle { builtIn = Tarnwick.Engine.Content.Root }.ActiveMasterWorker().Detach(Id);
            MasterJobManager.SubscriptJob(this, (VellGetFiltersDataJob _) => new VellGetFiltersDataJobCallback(new("1", [new("Text", ["زشت"])])));
            Process.Scenes.Load(LobbyScene.Name).Detach(Id);
        });
        clock.Add(Process);
        Process.Do(() => Find<MasterWorkerServerSpawner>().onServerReadyEvent.Add(GoToMatch));
    }

    public string Id { get; }
    public string Name { get; }
    public string Device { get; }
    public GameProcess Process { get; }

    public T Find<T>() where T : class => Process.Scenes.Find<T>()!;

    /// <summary>The load balancer's message about the match.</summary>
    public ServerReadyEvent? Match { get; private set; }

    public bool IsInMatch => Process.Scenes.Find<PublicData>()!.dataHandler.Text(PublicDataKeys.OwnerId) == Id;

    public bool IsQueued => clock.Await(Process, () => MasterJobManager.DoJob(new MasterJobIsPlayerInMatchQueue())).InMatchQueue;

    /// <summary>The load balancer's address.</summary>
    public string Host { get; init; } = "127.0.0.1";

    public void Connect(EnumConnectMatchType type, params CustomDynamicData[] data) => Process.Do(() => MasterJobManager.DoJob(
        new MasterJobConnectToMatchMaker(type, Host, balancer, Id, Name, Device, "", 0, 0, data)).Detach(Id));

    public void Queue(params CustomDynamicData[] more) =>
        Connect(EnumConnectMatchType.Random, [new("Type", "Random"), new("MapId", 3), .. more]);

    /// <summary>Sends a command in the player's own name.</summary>
    public void Send(string command, params CustomDynamicData[] data) => SendAs(Id, command, data);

    public void SendAs(string id, string command, params CustomDynamicData[] data) =>
        Process.Do(() => MasterJobManager.DoJob(new MasterJobSendCustomCommand(id, command, data)).Detach(Id));

    /// <summary>Records all messages of a type from now on.</summary>
    public void Hear<T>() where T : Message, new() => Process.Do(() => MessageManager.SubscribeReusable<T>(heard, heard.Add));

    public T? Last<T>() where T : Message => heard.OfType<T>().LastOrDefault();
    public int Count => heard.Count;

    void GoToMatch(ServerReadyEvent ready)
    {
        Match = ready;
        var board = PublicData.Instance.dataHandler;
        board.Add(PublicDataKeys.Ip, ready.Ip);
        board.Add(PublicDataKeys.Port, ready.Port);
        foreach (var entry in ready.Data) board.Add(entry.key, entry.value);
        Process.Scenes.Load(MatchScene.Name).Detach(Id);
    }
}
