using System.Diagnostics;
using System.Globalization;

namespace Tarnwick.Devtools;

/// <summary>Compares a match server for twelve phones with a bare process that has as many connections.</summary>
public static class MatchServerBench
{
    const int Phones = 12;
    const double Seconds = 10;

    readonly record struct Cost(double Ready, double Memory, double Processor);

    /// <summary>Prints both and their ratios; the exit code tells whether every limit holds.</summary>
    public static int Run()
    {
        var program = Environment.ProcessPath!;
        // Alternates, so that other load on the machine affects both. The first start of each only fills the disk's cache.
        var (match, bare) = (new List<Cost>(), new List<Cost>());
        for (var round = 0; round < 4; round++)
        {
            var measured = round > 0 ? Seconds : 0.5;
            bare.Add(Measure(port => new(program, [BareServer.Argument, port.ToString(CultureInfo.InvariantCulture)]), measured));
            match.Add(Measure(port => MatchServerPrograms.StartInfo(program, Description(port)), measured));
        }
        Console.WriteLine($"{"twelve phones connected",-28}{"match server",14}{"bare process",14}{"ratio",8}{"limit",8}");
        var holds = Compare("ready after, s", match, bare, static cost => cost.Ready, 8);
        holds &= Compare("resident memory, MiB", match, bare, static cost => cost.Memory, 2);
        holds &= Compare("processor time, % of a core", match, bare, static cost => cost.Processor, 1.5);
        return holds ? 0 : 1;
    }

    static bool Compare(string name, List<Cost> match, List<Cost> bare, Func<Cost, double> read, double limit)
    {
        static double Median(IEnumerable<double> values) => values.Order().ElementAt(1);
        var (ours, least) = (Median(match.Skip(1).Select(read)), Median(bare.Skip(1).Select(read)));
        var ratio = ours / least;
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"{name,-28}{ours,14:0.00}{least,14:0.00}{ratio,8:0.0}{limit,8:0.#}{(ratio <= limit ? "  holds" : "  BROKEN")}"));
        return ratio <= limit;
    }

    static MatchData Description(int port) => new()
    {
        MatchId = "bench",
        Port = port,
        SetupName = "Classic",
        Deck = """{"Name":"bench"}""",
        PlayersCount = Phones,
        MaxPlayer = Phones,
        UniqIds = [.. Enumerable.Range(1, Phones).Select(Id)],
        DisplayNames = [.. Enumerable.Range(1, Phones).Select(Id)],
        deviceIds = [""],
    };

    static string Id(int number) => string.Create(CultureInfo.InvariantCulture, $"phone-{number}");

    static Cost Measure(Func<int, ProcessStartInfo> start, double seconds)
    {
        var port = MatchServerPrograms.FreePort();
        var how = start(port);
        how.RedirectStandardOutput = true;
        var watch = Stopwatch.StartNew();
        using var server = Process.Start(how)!;
        using var listens = new ManualResetEventSlim();
        server.OutputDataReceived += (_, line) => { if (line.Data == MatchServerNews.Listening) listens.Set(); };
        server.BeginOutputReadLine();
        if (!listens.Wait(TimeSpan.FromSeconds(20))) throw new TimeoutException($"{how.FileName} {how.Arguments} did not start to listen.");
        var ready = watch.Elapsed.TotalSeconds;
        try
        {
            var phones = new GameProcess("phones");
            var time = Stopwatch.StartNew();
            var ends = new List<IEndpoint>();
            phones.Run(() =>
            {
                for (var number = 1; number <= Phones; number++) ends.Add(Join(port, Id(number)));
            });
            Hold(2);
            var before = server.TotalProcessorTime;
            Hold(seconds);
            server.Refresh();
            return new(ready, server.WorkingSet64 / 1048576.0, (server.TotalProcessorTime - before).TotalSeconds / seconds * 100);

            void Hold(double seconds)
            {
                for (var end = time.Elapsed.TotalSeconds + seconds; time.Elapsed.TotalSeconds < end; Thread.Sleep(30))
                {
                    phones.Step(time.Elapsed.Ticks);
                    phones.Run(() => ends.ForEach(static phone => phone.Poll()));
                }
            }
        }
        finally { server.Kill(); }
    }

    static IEndpoint Join(int port, string id)
    {
        var end = new UdpNetwork().Open();
        end.Connected += peer => MessageManager.SendPacketToTarget(new MessageUserConnectionData { UniqId = id, DisplayName = id }, peer, end);
        end.Connect("127.0.0.1", port);
        return end;
    }
}
