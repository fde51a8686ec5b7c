using System.Diagnostics;
using System.Globalization;
using System.Net;
using System.Net.Sockets;

namespace Tarnwick.Devtools;

/// <summary>Measures what many online players cost the services, and how fast messages arrive, even while one player floods the services.</summary>
public static class SocialBench
{
    /// <summary>Argument that makes the program the measured services.</summary>
    public const string Argument = "--measured-house";

    const int Phones = 1000, Pairs = 50, Lines = 4;

    /// <summary>Groups are free here, and players need no phone number.</summary>
    public static int Serve()
    {
        var (house, lines) = (new GameProcess("house"), new GameProcess("social"));
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        socket.Listen();
        house.Log.Written.Add(ConsoleLog.Print);
        lines.Log.Written.Add(ConsoleLog.Print);
        house.Run(() =>
        {
            var content = new ApiContent();
            content = new() { Features = [], Groups = content.Groups with { Price = 0 } };
            var backend = new Services.Api.Backend(Path.GetTempFileName(), content, static () => Clock.Date, static (_, _) => { });
            SocialServer.Begin(lines, backend, MatchServerPrograms.FreePort());
            WebApi.Serve(socket, backend, (request, error) => house.Post(_ => house.Log.Error(request, error), null)).Detach("Web API");
        });
        new Thread(() => Clock.Drive(lines)) { IsBackground = true }.Start();
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{Argument} {((IPEndPoint)socket.LocalEndPoint!).Port}"));
        return Clock.Drive(house);
    }

    /// <summary>Prints all measurements; the exit code tells whether every limit holds.</summary>
    public static int Run()
    {
        using var house = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [Argument]) { RedirectStandardOutput = true })!;
        try
        {
            var line = "";
            while (line is not null && !line.StartsWith(Argument, StringComparison.Ordinal)) line = house.StandardOutput.ReadLine();
            new Thread(() => Complain(house.StandardOutput)) { IsBackground = true }.Start();
            IReadOnlyDictionary<string, string> paths = new Dictionary<string, string>();
            new GameProcess("phones").Run(() => paths = DataFile.Read<DataBaseUrls>("backend")!.Urls);
            // Runs outside of any process, because waiting for a frame would distort the measured times.
            using var end = new ManualResetEventSlim();
            var code = 1;
            _ = Measure();
            end.Wait();
            return code;

            async Task Measure()
            {
                try { code = await SocialBench.Measure(house, new($"http://127.0.0.1:{line!.Split(' ')[1]}/api/"), paths); }
                catch (Exception e) { Console.Error.WriteLine(e); }
                finally { end.Set(); }
            }
        }
        finally { house.Kill(); }
    }

    /// <summary>Shows the errors of the services.</summary>
    static void Complain(StreamReader said)
    {
        while (said.ReadLine() is { } line) Console.Error.WriteLine(line);
    }

    static async Task<int> Measure(Process house, Uri api, IReadOnlyDictionary<string, string> paths)
    {
        using var web = new HttpClient { BaseAddress = api };
        // The first request includes compilation.
        await (await BenchPhone.Open(web, paths, "The first")).Ask("GetFriends");

        Rest(house);
        var alone = Rest(house);
        Print("the house alone", alone, "% of a core");
        var (phones, watch) = (new List<BenchPhone>(), Stopwatch.StartNew());
        var before = Memory(house);
        for (var i = 0; i < Phones; i++) phones.Add(await BenchPhone.Open(web, paths, $"Name {i}"));
        var opening = watch.Elapsed.TotalSeconds;
        Thread.Sleep(3000);
        var holds = Print($"{Phones} players are here", opening, "s");
        holds &= Print("each costs the house", (Memory(house) - before) / 1024.0 / Phones, "KiB", 200);
        holds &= Print("all together, while nobody speaks", Rest(house) - alone, "% of a core", 20);

        await MeasureGroups(phones);
        var channels = new string[Pairs];
        for (var i = 0; i < Pairs; i++)
        {
            var (one, other) = (phones[i * 2], phones[i * 2 + 1]);
            await Befriend(one, other);
            await Join(other, one);
            channels[i] = await Join(one, other);
        }
        holds &= Show("from sending to reading", await Read(phones, channels));
        holds &= await MeasureFlood(phones, channels);
        return holds ? 0 : 1;
    }

    /// <summary>Typical requests, for each player in turn.</summary>
    static async Task MeasureGroups(List<BenchPhone> phones)
    {
        var groups = new string[Phones];
        await Step("found a group", async (phone, i) =>
        {
            var made = await phone.Ask(
                "RequestToCreateGroup", ("group_name", $"Group {i}"), ("group_description", "aaa"), ("group_is_open", "true"));
            groups[i] = $"{made.GetProperty("group_id")}";
        });
        await Step("join another's", (phone, i) => phone.Ask("GroupRequest", ("request", "Join"), ("group_id", groups[(i + 1) % Phones])));
        await Step("write to a group twice", async (phone, i) =>
        {
            var channel = $"{(await phone.Ask("JoinChannel", ("kind", "3"), ("target", groups[i]))).GetProperty("channel_id")}";
            for (var line = 0; line < 2; line++) await phone.Ask("WriteMessage", ("channel_id", channel), ("text", $"First Temp Message From - {i}"));
            await phone.Ask("LeaveChannel", ("channel_id", channel));
        });
        var together = Stopwatch.StartNew();
        await Task.WhenAll(phones.Select((phone, i) => phone.Ask("GetMessages", ("channel_id", $"3.{groups[i]}"))));
        Print($"{Phones} read a group's newest at the same moment", together.Elapsed.TotalMilliseconds, "ms");
        await Step("leave the other's", (phone, i) => phone.Ask("GroupRequest", ("request", "Leave"), ("group_id", groups[(i + 1) % Phones])));
        await Step("close the own", (phone, i) => phone.Ask("RequestToRemoveGroup", ("group_id", groups[i])));

        async Task Step(string name, Func<BenchPhone, int, Task> act)
        {
            var watch = Stopwatch.StartNew();
            foreach (var (i, phone) in phones.Index()) await act(phone, i);
            Print($"{Phones} {name}, each", watch.Elapsed.TotalMilliseconds / Phones, "ms");
        }
    }

    static async Task Befriend(BenchPhone one, BenchPhone other)
    {
        await one.Ask("FriendRequest", ("request", "Add"), ("target_unique_id", other.Id));
        await other.Ask("FriendRequest", ("request", "Accept"), ("target_unique_id", one.Id));
    }

    /// <summary>Opens the chat with a friend, and returns its channel.</summary>
    static async Task<string> Join(BenchPhone me, BenchPhone friend) =>
        $"{(await me.Ask("JoinChannel", ("kind", "2"), ("target", friend.Id))).GetProperty("channel_id")}";

    /// <summary>Milliseconds from sending a message until the friend has it, for each message of all pairs.</summary>
    static async Task<double[]> Read(List<BenchPhone> phones, string[] channels)
    {
        var (times, watch) = (new List<double>(), new Stopwatch());
        for (var line = 0; line < Lines; line++)
            for (var i = 0; i < Pairs; i++)
            {
                var text = $"{line}.{i}.{Stopwatch.GetTimestamp()}";
                watch.Restart();
                var heard = phones[i * 2 + 1].Hear(text);
                await phones[i * 2].Ask("WriteMessage", ("channel_id", channels[i]), ("text", text));
                await heard;
                times.Add(watch.Elapsed.TotalMilliseconds);
            }
        return [.. times.Order()];
    }

    /// <summary>Measures how long messages between friends take while another player floods the services.</summary>
    static async Task<bool> MeasureFlood(List<BenchPhone> phones, string[] channels)
    {
        using var end = new CancellationTokenSource();
        var (flood, refused) = (phones[^1], 0);
        await Befriend(flood, phones[^2]);
        var target = await Join(flood, phones[^2]);
        var watch = Stopwatch.StartNew();
        Task[] flooding = [.. Enumerable.Range(0, 8).Select(async _ =>
        {
            while (!end.IsCancellationRequested)
                if (await flood.Try("WriteMessage", ("channel_id", target), ("text", "های!")) != 0) Interlocked.Increment(ref refused);
        })];
        Thread.Sleep(1000);
        var noisy = await Read(phones, channels);
        await end.CancelAsync();
        await Task.WhenAll(flooding);
        var holds = Show("while one floods the house", noisy);
        Print("of that, refused", refused / watch.Elapsed.TotalSeconds, "a second");
        return holds;
    }

    /// <summary>Percent of a core that the services need during some seconds.</summary>
    static double Rest(Process house)
    {
        const int seconds = 5;
        var busy = Busy(house);
        Thread.Sleep(seconds * 1000);
        return (Busy(house) - busy) / seconds * 100;
    }

    static bool Show(string name, double[] times) =>
        Print($"{name}, mostly", times[times.Length / 2], "ms") & Print($"{name}, at worst", times[^1], "ms", 100);

    static long Memory(Process house)
    {
        house.Refresh();
        return house.WorkingSet64;
    }

    static double Busy(Process house)
    {
        house.Refresh();
        return house.TotalProcessorTime.TotalSeconds;
    }

    internal static bool Print(string name, double value, string unit, double limit = double.PositiveInfinity)
    {
        var verdict = double.IsInfinity(limit) ? "" : $", limit {limit}{(value <= limit ? "  holds" : "  BROKEN")}";
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name,-48}{value,9:0.0} {unit}{verdict}"));
        return value <= limit;
    }
}
