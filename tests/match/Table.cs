using System.Globalization;
using Tarnwick.Scenes;

namespace Tarnwick.Tests.Match;

/// <summary>A match server and its phones in one test, on a clock driven by hand and a network in memory. The same seed gives the same course.</summary>
sealed class Table
{
    public const int Port = 9100;

    static readonly CharacterNames[] roles =
    [
        CharacterNames.Dun, CharacterNames.Detective, CharacterNames.Doctor, CharacterNames.Citizen, CharacterNames.Citizen,
        CharacterNames.MafiaSimple, CharacterNames.Sniper, CharacterNames.Citizen, CharacterNames.MafiaNegotiator,
        CharacterNames.Armored, CharacterNames.Reporter, CharacterNames.Citizen,
    ];

    readonly Action<LogEntry>? listen;

    /// <summary>A state that never ends: most tests call single systems, and a match that goes on by itself would disturb them.</summary>
    sealed class Standstill : BaseState
    {
        public override Task Start() => new TaskCompletionSource().Task;
    }

    /// <param name="listen">Hears all log entries of the server and the phones, from the beginning.</param>
    public Table(
        int players, int seed = 1, Func<MatchData, MatchData>? change = null, bool plays = false,
        BaseDynamicStateMachine? scenario = null, MatchScripts? scripts = null, IReadOnlyList<ActionTestInfo>? tests = null, Action<LogEntry>? listen = null)
    {
        Network = new(Clock, seed) { Delay = 0.02, Jitter = 0.03 };
        Match = new()
        {
            MatchId = $"test-{seed}",
            SetupName = "Classic",
            Deck = new DeckInformation("میز", [.. roles.Take(players)], DeckInformationSettings.Create(), []).Write(),
            Port = Port,
            PlayersCount = players,
            MaxPlayer = players,
            UniqIds = [.. Enumerable.Range(1, players).Select(Id)],
            deviceIds = [.. Enumerable.Range(1, players).Select(number => $"device of {Id(number)}")],
            DisplayNames = [.. Enumerable.Range(1, players).Select(Name)],
        };
        if (change is not null) Match = change(Match);
        this.listen = listen;
        Server = new("server", new DateTime(2026, 1, 1, 20, 0, 0), seed);
        Watch(Server);
        Server.Use<INetwork>(Network);
        if (scripts is not null) Server.Use(scripts);
        if (tests is not null) Server.Use(tests);
        if (!plays) Server.Use(scenario ?? new BaseDynamicStateMachine { States = [new Standstill()] });
        _ = new Secrecy(Server, Network, Errors.Add);
        MatchServer.Begin(Server, Match);
        Clock.Add(Server);
        for (var number = 1; number <= players; number++) Phones.Add(new(this, Id(number), Name(number), seed + number));
    }

    public HandClock Clock { get; } = new();
    public MemoryNetwork Network { get; }
    public MatchData Match { get; }
    public GameProcess Server { get; }
    public List<Phone> Phones { get; } = [];

    /// <summary>All errors that a process of this table logged, and all secrets sent to players who may not know them.</summary>
    public List<string> Errors { get; } = [];

    public static string Id(int number) => string.Create(CultureInfo.InvariantCulture, $"player-{number}");

    static string Name(int number) => $"بازیکن {number}";

    public void Watch(GameProcess process) => process.Log.Written.Add(entry =>
    {
        listen?.Invoke(entry);
        if (entry.Kind == LogKind.Error) Errors.Add($"{process.Name}: {entry.Tag}: {entry.Text}");
        // A phone that lacks the receiver for a message also loses those after it.
        if (process != Server && entry.Tag.StartsWith("Dropped Packet", StringComparison.Ordinal))
            Errors.Add($"{process.Name} {SentMessages.Named(entry.Text)}");
    });

    /// <summary>Lets all phones join, and be told what they have missed.</summary>
    public void JoinAll()
    {
        foreach (var phone in Phones) phone.Join();
        Clock.Run(2.5);
    }

    /// <summary>Runs a job on the server, and moves the clock until it is answered.</summary>
    public T Ask<T>(IMasterJobArgs<T> job, double seconds = 60) where T : IMasterJobCallback => Clock.Ask(Server, job, seconds);

    public void Ask(IMasterJobArgs job, double seconds = 60) => Clock.Ask(Server, job, seconds);

    /// <summary>A phone's program ends without a goodbye, and a new one takes its place.</summary>
    public Phone Restart(int seat)
    {
        Clock.Remove(Phones[seat].Process);
        return Phones[seat] = new(this, Id(seat + 1), Name(seat + 1), Phones[seat].Process.Random.Next());
    }
}

/// <summary>A player's phone at the table, driven by the same commands that its huds send.</summary>
sealed class Phone
{
    readonly Table table;

    public Phone(Table table, string id, string name, int seed, string? device = null)
    {
        this.table = table;
        Id = id;
        Process = new(id, new DateTime(2026, 1, 1, 20, 0, 0), seed);
        table.Watch(Process);
        Process.Use<INetwork>(table.Network);
        if (table.Server.Has<MatchScripts>(out var scripts)) Process.Use(scripts);
        Process.Run(() => Process.The<Preferences>().Set("DeviceId", device ?? $"device of {id}"));
        MatchScene.Define(Process.Scenes);
        Process.Run(() => Process.Scenes.Kept.Add(new SceneObject("Blackboard")
        {
            Components =
            [
                new PublicData
                {
                    dataHandler = new(
                    [
                        new(PublicDataKeys.IsServer, false), new(PublicDataKeys.UniqId, id), new(PublicDataKeys.DisplayName, name),
                        new(PublicDataKeys.Port, Table.Port), new(PublicDataKeys.SetupId, table.Match.SetupName),
                    ]),
                },
            ],
        }));
        Process.Run(() => Process.Scenes.Kept.Add(StarterScene.Lasting()));
        table.Clock.Add(Process);
    }

    public string Id { get; }
    public GameProcess Process { get; }
    public CustomDynamicDataHandler Blackboard => table.Clock.Await(Process, () => Task.FromResult(PublicData.Instance.dataHandler));

    /// <summary>Opens the match scene, which connects once it knows the setup.</summary>
    public void Join() => Process.Run(() => Process.Scenes.Load(MatchScene.Name).Detach(Id));

    /// <summary>Runs a job on the phone, and moves the clock until it is answered.</summary>
    public T Ask<T>(IMasterJobArgs<T> job) where T : IMasterJobCallback => table.Clock.Ask(Process, job);

    public void Ask(IMasterJobArgs job) => table.Clock.Ask(Process, job);

    public void Send(CommandNames command, params CustomDynamicData[] data) =>
        Process.Run(() => MasterJobManager.DoJob(new MasterJobSendCommand(command, data)).Detach(Id));
}
