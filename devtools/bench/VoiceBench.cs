using System.Diagnostics;
using System.Globalization;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using System.Text.Json;
using Tarnwick.Voice;

namespace Tarnwick.Devtools;

/// <summary>Measures what voices cost: a match server while all twelve players speak, and a listening phone.</summary>
public static class VoiceBench
{
    /// <summary>Argument that makes the program a match server on which everybody may speak.</summary>
    public const string Argument = "--talking-server";

    const int Phones = 12;
    const double Seconds = 10;

    sealed class Talk : BaseState
    {
        public override Task Start() => new TaskCompletionSource().Task;
    }

    /// <param name="open">Sets the process's network.</param>
    public static int Serve(string description, Action<GameProcess> open)
    {
        var process = new GameProcess("talk");
        open(process);
        process.Use(new BaseDynamicStateMachine { States = [new Talk()] });
        MatchServer.Begin(process, MatchData.Read(description));
        process.Run(() => Open().Detach("talk"));
        return Clock.Drive(process);

        async Task Open()
        {
            // Phones with web sockets don't try again if the connection is refused.
            await Wait.Until(() => process.Scenes.Find<MasterWorkerVoiceNetwork>()?.Connections is not null);
            Console.WriteLine(MatchServerNews.Listening);
            for (; ; await Wait.Seconds(1))
                process.Scenes.Find<MasterWorkerCommunicationLocal>()?.SetEnableAllIo(deaf: false, mute: false);
        }
    }

    /// <summary>Prints both; the exit code tells whether every limit holds.</summary>
    public static int Run()
    {
        // Alternates, so that other load on the machine affects both.
        var more = Enumerable.Range(0, 3).Select(static _ => -Serving(speakers: 0, new UdpNetwork()) + Serving(Phones, new UdpNetwork())).Order().ElementAt(1);
        var holds = Print("twelve speak at once, more than silence", more, 2);
        // The first runs include compilation.
        for (var round = 0; round < 2; round++) _ = Listening(0) + Listening(3000);
        holds &= Print("a phone hears one voice", Listening(3000) - Listening(0), 1);
        return holds ? 0 : 1;
    }

    /// <summary>Prints what a match server costs with each network, while nobody speaks and while everybody does.</summary>
    public static int CompareNetworks()
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            using var key = RSA.Create(2048);
            using var certificate = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1)
                .CreateSelfSigned(Clock.Date.AddDays(-1), Clock.Date.AddDays(1));
            var file = Path.Combine(folder.FullName, "cert");
            File.WriteAllBytes($"{file}.pfx", certificate.Export(X509ContentType.Pfx));
            File.WriteAllText($"{file}.json", JsonSerializer.Serialize(new { path = $"{file}.pfx" }));
            (string Name, INetwork Network, (string, string)[] Settings)[] ways =
            [
                ("UDP", new UdpNetwork(), []),
                ("web sockets", new WebSocketNetwork(isSecure: false), [("TARNWICK_WEB_SOCKETS", "1")]),
                ("encrypted", new WebSocketNetwork(isSecure: true, certificate), [("TARNWICK_WEB_SOCKETS", "1"), ("TARNWICK_CERTIFICATE", $"{file}.json")]),
            ];
            Console.WriteLine($"{"% of a core, twelve phones",-28}{"silent",8}{"speaking",10}");
            // Alternates, so that other load on the machine affects all.
            var rounds = Enumerable.Range(0, 3).Select(_ =>
                ways.Select(way => (Silent: Serving(0, way.Network, way.Settings), Speaking: Serving(Phones, way.Network, way.Settings))).ToArray()).ToArray();
            foreach (var (index, way) in ways.Index())
            {
                // The median of the three rounds.
                var silent = rounds.Select(round => round[index].Silent).Order().ElementAt(1);
                var speaking = rounds.Select(round => round[index].Speaking).Order().ElementAt(1);
                Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{way.Name,-28}{silent,8:0.00}{speaking,10:0.00}"));
            }
            return 0;
        }
        finally { folder.Delete(recursive: true); }
    }

    static bool Print(string name, double cost, double limit)
    {
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"{name,-42}{cost,6:0.00} % of a core, limit {limit}{(cost <= limit ? "  holds" : "  BROKEN")}"));
        return cost <= limit;
    }

    static string Id(int number) => string.Create(CultureInfo.InvariantCulture, $"phone-{number}");

    static byte[][] Speech(int frames)
    {
        var random = new Random(1);
        var said = new List<byte[]>();
        var mouth = new VoiceMouth(frame => said.Add(frame.ToArray())) { IsOpen = true };
        for (var i = 0; i < 50; i++) mouth.Hear(new float[VoiceCodec.FrameSamples]);
        for (var i = 0; i < frames; i++)
            mouth.Hear([.. Enumerable.Range(0, VoiceCodec.FrameSamples)
                .Select(j => MathF.Sin((i * 320 + j) * .08f) * .3f + (random.NextSingle() - .5f) * .05f)]);
        return [.. said];
    }

    /// <summary>Percentage of a core that a match server needs while a number of players speak.</summary>
    static double Serving(int speakers, INetwork network, params (string Name, string Value)[] settings)
    {
        var match = new MatchData
        {
            MatchId = "bench", SetupName = "Classic", Port = MatchServerPrograms.FreePort(), VoicePort = MatchServerPrograms.FreePort(),
            PlayersCount = Phones, MaxPlayer = Phones, deviceIds = [""],
            UniqIds = [.. Enumerable.Range(1, Phones).Select(Id)], DisplayNames = [.. Enumerable.Range(1, Phones).Select(Id)],
        };
        var how = new ProcessStartInfo(Environment.ProcessPath!, [Argument, match.Write()]) { RedirectStandardOutput = true };
        foreach (var (name, value) in settings) how.Environment[name] = value;
        using var server = Process.Start(how)!;
        try
        {
            server.StandardOutput.ReadLine();
            var phones = new GameProcess("phones");
            var (lines, voices) = (new List<IEndpoint>(), new List<IEndpoint>());
            phones.Run(() =>
            {
                foreach (var id in match.UniqIds) Join(match, id, network, lines, voices);
            });
            var (speech, said, watch) = (Speech(500), 0, Stopwatch.StartNew());
            var heard = 0;
            foreach (var voice in voices) voice.ReceivedOnce += (_, _, _, _) => heard++;
            Hold(4);
            var before = server.TotalProcessorTime;
            Hold(Seconds);
            if (heard < speakers * (Phones - 1) * 50 * Seconds) throw new InvalidOperationException($"Of what {speakers} said only {heard} frames arrived.");
            server.Refresh();
            return (server.TotalProcessorTime - before).TotalSeconds / Seconds * 100;

            void Hold(double seconds)
            {
                for (var end = watch.Elapsed.TotalSeconds + seconds; watch.Elapsed.TotalSeconds < end; Thread.Sleep(5))
                {
                    phones.Step(watch.Elapsed.Ticks);
                    phones.Run(() =>
                    {
                        for (; said * VoiceCodec.FrameTime < watch.Elapsed.TotalSeconds; said++)
                            foreach (var voice in voices.Take(speakers)) voice.SendOnce(0, speech[said % speech.Length]);
                        foreach (var line in lines.Concat(voices)) line.Poll();
                    });
                }
            }
        }
        finally { server.Kill(); }
    }

    static void Join(MatchData match, string id, INetwork network, List<IEndpoint> lines, List<IEndpoint> voices)
    {
        var (line, voice, word) = (network.Open(), network.Open(), id.PadRight(32));
        line.Connected += peer =>
        {
            MessageManager.SendPacketToTarget(new MessageUserConnectionData { UniqId = id, DisplayName = id }, peer, line);
            MessageManager.SendPacketToTarget(new MessageMapPlayerUniqId { UniqId = id, CommunicationId = word }, peer, line);
        };
        voice.Connected += peer => voice.Send(peer, Encoding.ASCII.GetBytes(word));
        line.Connect("127.0.0.1", match.Port);
        voice.Connect("127.0.0.1", match.VoicePort);
        lines.Add(line);
        voices.Add(voice);
    }

    /// <summary>Percentage of a core that a listening phone needs for receiving, decoding and mixing.</summary>
    static double Listening(int frames)
    {
        var clock = new HandClock();
        var network = new MemoryNetwork(clock);
        var (speaker, phone) = (new GameProcess("speaker"), new GameProcess("phone"));
        IEndpoint Open(GameProcess process)
        {
            IEndpoint? end = null;
            process.Run(() => end = network.Open());
            clock.Add(process);
            return end!;
        }
        var (from, to, line) = (Open(speaker), Open(phone), new VoiceLine());
        speaker.Run(() => from.Listen(1));
        phone.Run(() =>
        {
            phone.Scenes.Kept.Add(new SceneObject("Line") { Components = [line] });
            to.Connect("", 1);
            line.Begin(to);
        });
        var (speech, block) = (Speech(frames), new float[Sound.Rate / 50 * 2]);
        var watch = Stopwatch.StartNew();
        for (var i = 0; i < 3000; i++)
        {
            speaker.Run(() =>
            {
                from.Poll();
                if (frames > 0 && from.Peers.Count > 0) from.SendOnce(0, speech[i % speech.Length]);
            });
            phone.Run(to.Poll);
            clock.Run(VoiceCodec.FrameTime);
            phone.The<Sound>().Mix(block);
        }
        return watch.Elapsed.TotalSeconds / (3000 * VoiceCodec.FrameTime) * 100;
    }
}
