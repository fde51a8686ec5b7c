using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Tarnwick.Regulars;
using Tarnwick.Scenes;
using Tarnwick.Tests.Framework.Net;
using Tarnwick.Tests.Voice;
using Tarnwick.Voice;

namespace Tarnwick.Tests.Match;

/// <summary>A table that is reached by UDP and by web sockets, on this machine's own network.</summary>
public class OpenNetworkTests(ITestOutputHelper output)
{
    const int Seats = 5;

    /// <summary>How much faster than real time the match runs; slow enough for packets to arrive in time.</summary>
    const double Speed = 40;

    [Fact]
    public void PlayersOverWebSocketsPlayAWholeMatch()
    {
        using var certificate = Certificates.Own();
        var (clock, errors, heard) = (new HandClock(), new List<string>(), new HashSet<int>());
        GameProcess Make(string name, INetwork? network)
        {
            var process = new GameProcess(name, new(2026, 1, 1, 20, 0, 0), seed: name.Length);
            process.Log.Written.Add(entry => { if (entry.Kind == LogKind.Error) errors.Add($"{name}: {entry.Tag}: {entry.Text}"); });
            if (network is not null) process.Use(network);
            return process;
        }

        var server = Make("server", new OpenNetwork(certificate));
        var deck = "";
        server.Do(() => deck = DataFile.Read<DeckInformation[]>("decks/Classic")!.First(static deck => deck.Roles.Length == Seats)
            .WithTimesOf(DataFile.Read<DeckInformation[]>("decks/Local")!.Single()).Write());
        string[] names = [.. new AssetBundle(Tarnwick.Engine.Content.Root).People.Take(Seats).Select(static person => person.displayName)];
        var match = new MatchData
        {
            MatchId = "open", SetupName = "Classic", Deck = deck, Port = Ports.Take(), VoicePort = Ports.Take(),
            PlayersCount = Seats, MaxPlayer = Seats, UniqIds = names, deviceIds = names, DisplayNames = names,
        };
        MatchServer.Begin(server, match);
        clock.Add(server);

        // Two friends and every second regular use web sockets.
        var sockets = 0;
        INetwork Encrypted() => new WebSocketNetwork(isSecure: true, certificate);
        GameProcess[] friends = [.. names[..2].Select(name => Make(name, Encrypted()))];
        foreach (var friend in friends) SeatedPhone.Sit(friend, match, friend.Name, friend.Name, friend.Name);
        var company = new Company(match, [.. names[2..].Select(static name => new Regular(name, name, name))], name =>
        {
            var process = Make(name, ++sockets % 2 == 0 ? Encrypted() : null);
            process.Run(() => process.Use<Microphone>(new SyntheticMicrophone(Speech.Samples)));
            return process;
        });
        company.Sit();
        foreach (var phone in friends.Concat(company.Phones)) clock.Add(phone);

        var winners = new HashSet<TeamNames>();
        var told = 0;
        foreach (var friend in friends)
            friend.Do(() =>
            {
                MasterBroadcast.SubscripBroadcast(company, (PostGameProcessEvent over) =>
                {
                    winners.Add(over.WinnerTeam);
                    told++;
                });
            });
        var watch = Stopwatch.StartNew();
        using var courier = new Courier(server);
        // Connections have time limits.
        Until(() => server.Scenes.Find<MasterWorkerVoiceNetwork>()?.Connections?.Owned.Count() == Seats, speed: 2);
        friends[0].Scenes.Find<VoiceLine>()!.SpeakingChanged.Add(told => heard.Add(told.Speaker));
        Until(() => told == 2, Speed);
        output.WriteLine($"{clock.Time / 60:0.0} minutes in {watch.Elapsed.TotalSeconds:0.0} s");
        Assert.Equal((2, 1), (told, winners.Count));
        Assert.True(heard.Count(static speaker => speaker != VoiceLine.Self) >= 3, "Nobody's voice came.");
        Assert.Empty(errors);

        void Until(Func<bool> test, double speed)
        {
            for (var (start, since) = (clock.Time, watch.Elapsed.TotalSeconds); !test();)
            {
                Assert.True(watch.Elapsed.TotalSeconds < 200, $"It did not happen in time.\n{string.Join('\n', errors)}");
                clock.Run(.02);
                courier.GoAndReturn();
                while (clock.Time - start > speed * (watch.Elapsed.TotalSeconds - since)) Thread.Sleep(0);
            }
        }
    }

    /// <summary>Travels as packets do. When he is back, those sent before him have arrived, too, however busy the machine is.</summary>
    sealed class Courier : IDisposable
    {
        readonly TcpListener goal = new(IPAddress.Loopback, 0);
        readonly TcpClient here = new() { NoDelay = true }, there;

        public Courier(GameProcess process)
        {
            goal.Start();
            here.Connect((IPEndPoint)goal.LocalEndpoint);
            there = goal.AcceptTcpClient();
            there.NoDelay = true;
            process.Do(() => SendBack().Detach("Courier"));
        }

        async Task SendBack()
        {
            var bytes = new byte[1];
            while (await there.GetStream().ReadAsync(bytes).ConfigureAwait(false) > 0) await there.GetStream().WriteAsync(bytes).ConfigureAwait(false);
        }

        public void GoAndReturn()
        {
            here.GetStream().WriteByte(1);
            here.GetStream().ReadByte();
        }

        public void Dispose()
        {
            here.Dispose();
            goal.Dispose();
        }
    }
}
