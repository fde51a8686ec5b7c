using System.Diagnostics;
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using Tarnwick.Engine;
using Tarnwick.Lobby.Balancer;
using Tarnwick.Services;

namespace Tarnwick.App;

/// <summary>The program as the services: alone for several phones, or beside the one phone that needs them.</summary>
static class ServicesProgram
{
    /// <summary>Seats in a match against regulars only. Everybody speaks in turn, so more seats would make it long for one person.</summary>
    const int AloneAtTable = 8;

    /// <summary>File that running services keep open.</summary>
    const string Sign = "services/open";

    static readonly TimeSpan longestEnd = TimeSpan.FromSeconds(3);

    public static int Run(int port)
    {
        using var data = Reserve(out _);
        if (data is null) return 1;
        Socket socket;
        try { socket = Listen(IPAddress.Any, port); }
        catch (SocketException)
        {
            Console.Error.WriteLine($"Port {port} is used by another program, or the services are running already. Choose another port with --port.");
            return 1;
        }
        var settings = Settings(port);
        var last = ServicePorts.Last(port, settings.MostMatches);
        var process = Open(settings, new(port)
        {
            Taken = taken =>
            {
                if (taken > last) ConsoleLog.Tell($"Other programs use some of the ports, so a match gets port {taken}. Your firewall must allow it, too.");
            },
        });
        // Not logged, because a code belongs to the player who asked for it. The host reads it out.
        ApiProgram.Begin(process, socket, static (to, message) => ConsoleLog.Tell($"{to}: {Digits(message)}   {message}"), HostKey(port));
        if (process.ExitCode is not null) return Drive(process);
        foreach (var address in NetworkSettings.Addresses(port)) Console.WriteLine($"Friends join with --balancer {address}");
        Console.WriteLine("When friends need a code, it appears here after their telephone number. Tell it to them.");
        Console.WriteLine($"All data is in {process.The<DataFolder>().Root}. Stop the services before you copy it.");
        Console.WriteLine($"Your firewall must allow the ports {port} to {last}, for UDP and TCP.");
        using var signals = new EndSignals(process);
        return Drive(process);
    }

    /// <summary>The digits of a message in Latin, because some consoles can't show Persian.</summary>
    static string Digits(string message) =>
        string.Concat(message.Where(char.IsDigit).Select(static digit => CharUnicodeInfo.GetDecimalDigitValue(digit).ToString(CultureInfo.InvariantCulture)));

    static int Drive(GameProcess services)
    {
        var exitCode = Clock.Drive(services);
        // Closed last, because the results of matches are booked until the end.
        if (services.Has<IAccounts>(out var accounts)) (accounts as IDisposable)?.Dispose();
        return exitCode;
    }

    /// <summary>Runs a part of the services on a thread of its own, and ends it with them.</summary>
    public static void DriveBeside(GameProcess services, GameProcess part)
    {
        var thread = new Thread(() => Clock.Drive(part)) { Name = part.Name, IsBackground = true };
        thread.Start();
        services.Ended.Add(() =>
        {
            part.Post(_ => part.Quit(), null);
            // Meanwhile it closes its connections.
            thread.Join(longestEnd);
        });
    }

    /// <summary>
    /// Keeps other services from using the same data, because they would undo each other's changes. Null if there are some already, or if nothing can be
    /// written, which is printed.
    /// </summary>
    static FileStream? Reserve(out bool isTaken)
    {
        var (folder, why) = (DataFolder.Of("tarnwick"), "");
        isTaken = false;
        // Services that were just closed may need some seconds to end.
        for (var watch = Stopwatch.StartNew(); watch.Elapsed < longestEnd; Thread.Sleep(100))
            try { return new(folder.PathOf(Sign), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { why = e.Message; }
        isTaken = IsHeld(Path.Combine(folder.Root, Sign));
        Console.Error.WriteLine(isTaken
            ? $"Tarnwick is already running with the data in {folder.Root}. Close it first, or join it with --balancer."
            : $"Nothing can be written to the data in {folder.Root}: {why}");
        return null;
    }

    static bool IsHeld(string file)
    {
        try
        {
            if (File.Exists(file)) File.OpenRead(file).Dispose();
            return false;
        }
        catch (UnauthorizedAccessException) { return false; }
        catch (IOException) { return true; }
    }

    /// <summary>A new key for each start, unless the host has set one that is hard to guess.</summary>
    static string HostKey(int port)
    {
        const int shortest = 16;
        var page = $"http://127.0.0.1:{port}/api/host/";
        if (Setting("TARNWICK_HOST_KEY") is { Length: >= shortest } chosen)
        {
            Console.WriteLine($"Players' letters, reports and errors: {page}, with the key that you have set");
            return chosen;
        }
        if (Setting("TARNWICK_HOST_KEY").Length > 0) Console.WriteLine($"TARNWICK_HOST_KEY needs at least {shortest} characters, so a new key is used.");
        var key = RandomNumberGenerator.GetHexString(32, lowercase: true);
        Console.WriteLine($"Players' letters, reports and errors: {page}?key={key}");
        return key;
    }

    /// <summary>Serves while the phone runs, on a thread of its own, so that neither delays the other.</summary>
    public static int RunBeside(Func<OriginAddress, Action<Action<string>>, int> phone)
    {
        using var data = Reserve(out var isTaken);
        if (data is null)
        {
            if (isTaken) AlreadyOpen.Tell();
            else MessageBox.Show($"بازی نمی‌تواند در پوشه‌ی خودش چیزی بنویسد:\n{DataFolder.Of("tarnwick").Root}");
            return 1;
        }
        NetworkSettings.StayAlone();
        var socket = ListenAnywhere();
        var address = new OriginAddress("127.0.0.1", ((IPEndPoint)socket.LocalEndPoint!).Port, IsOwn: true);
        var process = Open(Settings(address.Port) with { PlayersToStart = AloneAtTable }, new());
        Action<string>? reader = null;
        // The phone needs the web API before it can show the menu, so both start at the same time.
        process.Post(_ => ApiProgram.Begin(process, socket, (_, message) => reader?.Invoke(message)), null);
        var thread = new Thread(() => Drive(process)) { Name = process.Name };
        thread.Start();
        try { return phone(address, read => reader = read); }
        finally
        {
            process.Post(_ => process.Quit(), null);
            thread.Join();
        }
    }

    /// <summary>Another program may take a free port before we do.</summary>
    static Socket ListenAnywhere()
    {
        while (true)
            try { return Listen(IPAddress.Loopback, MatchServerPrograms.FreePort()); }
            catch (SocketException) { }
    }

    static Socket Listen(IPAddress address, int port)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(address, port));
        socket.Listen();
        return socket;
    }

    /// <summary>The talk service has a thread of its own, because voices can't wait for the other services.</summary>
    static TalkSettings OpenTalk(GameProcess services, int port)
    {
        var settings = new TalkSettings(port);
        var talk = new GameProcess("talk");
        talk.Log.Written.Add(ConsoleLog.Print);
        NetworkSettings.Open(talk);
        TalkServer.Begin(talk, settings);
        DriveBeside(services, talk);
        return settings;
    }

    static LoadBalancerSettings Settings(int port)
    {
        var settings = new LoadBalancerSettings
        {
            Port = port, Encoder = Setting("TARNWICK_ENCODER"),
            Agents = Setting("TARNWICK_WATCHERS").Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries),
        };
        return int.TryParse(Setting("TARNWICK_MATCHES"), CultureInfo.InvariantCulture, out var most) ? settings with { MostMatches = most } : settings;
    }

    static GameProcess Open(LoadBalancerSettings settings, ServicePorts ports)
    {
        var process = new GameProcess("services");
        process.Log.Written.Add(ConsoleLog.Print);
        process.Use(DataFolder.Of("tarnwick"));
        process.Use(ports);
        process.Use(OpenTalk(process, ports.Take()));
        NetworkSettings.Open(process);
        LoadBalancer.Begin(process, settings, new MatchServerPrograms(Environment.ProcessPath!, ports), new RegularsBeside());
        return process;
    }

    public static string Setting(string name) => Environment.GetEnvironmentVariable(name) ?? "";
}
