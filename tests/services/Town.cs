using Tarnwick.Regulars;
using Tarnwick.Scenes;
using Tarnwick.Services;

namespace Tarnwick.Tests.Services;

/// <summary>A load balancer, its match servers, and phones in the lobby, on one clock driven by hand.</summary>
sealed class Town : IMatchServers, IRegulars
{
    public const int Port = 7001;

    /// <summary>Seed for the next process. With the same seed, phones would generate the ids that the server has given.</summary>
    int made;

    static readonly DateTime evening = new(2026, 1, 1, 20, 0, 0);

    public Town(LoadBalancerSettings? settings = null)
    {
        Network = new(Clock, seed: 1) { Delay = 0.02, Jitter = 0.03 };
        Balancer = Make("balancer");
        LoadBalancer.Begin(Balancer, settings ?? new() { Port = Port, PlayersToStart = 4, LongestWait = 0 }, this, this);
        Clock.Add(Balancer);
    }

    public HandClock Clock { get; } = new();
    public MemoryNetwork Network { get; }
    public GameProcess Balancer { get; }
    public List<GameProcess> Servers { get; } = [];

    /// <summary>The regulars of each match that has some.</summary>
    public List<Company> Companies { get; } = [];
    public List<string> Errors { get; } = [];

    /// <summary>Result reported by match servers when they end.</summary>
    public MatchOutcome? Outcome { get; set; }

    /// <summary>Makes new match servers end before anybody can join.</summary>
    public bool ServersFail { get; set; }

    /// <summary>Makes new match servers start slowly.</summary>
    public bool ServersStartLate { get; set; }

    public GameProcess Make(string name)
    {
        var process = new GameProcess(name, evening, seed: ++made);
        process.Use<INetwork>(Network);
        process.Log.Written.Add(entry =>
        {
            if (entry.Kind == LogKind.Error) Errors.Add($"{name}: {entry.Tag}: {entry.Text}");
        });
        return process;
    }

    public LobbyPhone Phone(int number, string? device = null) => new(Clock, Make, number, Port, device);

    /// <summary>Lets time pass until the condition holds.</summary>
    public void Until(Func<bool> test, double seconds = 5) => Assert.True(Clock.Until(test, seconds), "It did not happen in time.");

    public IMatchServer Start(MatchData match)
    {
        var port = 9100 + Servers.Count;
        var process = Make($"server {port}");
        var server = new Server(this, process, port);
        Servers.Add(process);
        MatchServer.Begin(process,
            MatchData.Read((match with { Port = port, VoicePort = server.VoicePort }).Write()) with { WatchManPass = match.WatchManPass, Looks = match.Looks });
        if (ServersFail) process.Quit(code: 1);
        else if (!ServersStartLate) Clock.Add(process);
        return server;
    }

    public IDisposable Seat(MatchData match, Regular[] regulars)
    {
        var company = new Company(match, regulars, Make);
        Companies.Add(company);
        company.Sit();
        foreach (var phone in company.Phones) Clock.Add(phone);
        return company;
    }

    sealed class Server : IMatchServer
    {
        readonly Town town;
        readonly GameProcess process;
        readonly MatchServerNews news = new();

        public Server(Town town, GameProcess process, int port)
        {
            (this.town, this.process, Port) = (town, process, port);
            MatchServerNews.Write(process, news.Read);
        }

        public int Port { get; }
        public int VoicePort => Port + 100;
        public bool Listens => news.Listens;
        public MatchOutcome? Outcome => town.Outcome;
        public bool HasSeen(string uniqId) => news.HasSeen(uniqId);
        public bool IsThere(string uniqId) => news.IsThere(uniqId);
        public bool HasEnded => process.ExitCode is not null;
        public void End() => process.Quit();
    }
}
