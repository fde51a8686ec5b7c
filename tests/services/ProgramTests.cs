using System.Diagnostics;
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using System.Text.Json;
using Tarnwick.Services;
using Tarnwick.Tests.Framework.Net;

namespace Tarnwick.Tests.Services;

/// <summary>The real program, on the machine's own network and time.</summary>
public sealed class ProgramTests : IDisposable
{
    /// <summary>Ends a test that waits in vain. Starting a program can take long on a busy machine.</summary>
    static readonly TimeSpan longest = TimeSpan.FromMinutes(1);

    readonly HandClock clock = new();
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();

    /// <summary>First lines that the services print.</summary>
    readonly List<string> greeting = [];

    public ProgramTests() => Assert.SkipUnless(OperatingSystem.IsLinux(), "Looks at processes as Linux shows them.");

    public void Dispose() => folder.Delete(recursive: true);

    void Until(Func<bool> test)
    {
        var (start, watch) = (clock.Time, Stopwatch.StartNew());
        while (!test())
        {
            Assert.True(watch.Elapsed.TotalSeconds < longest.TotalSeconds, "It did not happen in time.");
            Thread.Sleep(5);
            clock.Run(start + watch.Elapsed.TotalSeconds - clock.Time);
        }
    }

    static bool IsFree(int port)
    {
        using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        try { socket.Bind(new IPEndPoint(IPAddress.Any, port)); }
        catch (SocketException) { return false; }
        return true;
    }

    static string Program => Path.Combine(AppContext.BaseDirectory, "tarnwick");

    Process Start(int port, params (string Name, string Value)[] settings) => Start([Program], port, settings);

    Process Start(string[] program, int port, params (string Name, string Value)[] settings)
    {
        var how = new ProcessStartInfo(program[0],
            [.. program[1..], "--services", "--port", port.ToString(CultureInfo.InvariantCulture)])
        {
            RedirectStandardOutput = true, Environment = { ["XDG_DATA_HOME"] = folder.FullName },
        };
        foreach (var (name, value) in settings) how.Environment[name] = value;
        var services = Process.Start(how)!;
        do greeting.Add(services.StandardOutput.ReadLine()!);
        while (!greeting[^1].Contains("Load balancer"));
        return services;
    }

    [Fact]
    public void AMatchServerEndsWithItsServices()
    {
        var port = Ports.Take();
        using var services = Start(port);
        try
        {
            // Without an account nobody is let in.
            var (stranger, member) = (new LobbyPhone(clock, static name => new(name), 1, port), SignUp(port, new()).Phone);
            stranger.Queue(new CustomDynamicData(Regular.Seats, 2));
            var (device, id) = ("", "");
            member.Do(() => (device, id) = (VellApi.DeviceId, VellApi.UniqueId));
            var phone = new LobbyPhone(clock, static name => new(name), 2, port, device, id);
            phone.Queue(new CustomDynamicData(Regular.Seats, 2));
            Until(() => phone.IsInMatch);
            Assert.False(IsFree(phone.Match!.Port));
            // A host opens one small range of ports to his friends.
            Assert.InRange(phone.Match.Port, port + 2, ServicePorts.Last(port, matches: 20));
            Assert.Null(stranger.Match);
            // A match server must not load the services' web server and database.
            static bool Holds(int program, string library) => File.ReadAllText($"/proc/{program}/maps").Contains(library);
            bool IsChild(Process program)
            {
                try { return File.ReadAllText($"/proc/{program.Id}/stat").Split(") ")[1].Split(' ')[1] == $"{services.Id}"; }
                // Another test's program has just ended.
                catch (IOException) { return false; }
            }
            var server = Process.GetProcessesByName("tarnwick").Single(IsChild);
            // Everybody on the machine can read a program's arguments, and a device id gives access to its player's account.
            Assert.DoesNotContain(device, File.ReadAllText($"/proc/{server.Id}/cmdline"));
            foreach (var library in (string[])["Tarnwick.Api.dll", "AspNetCore", "Sqlite"])
                Assert.Equal((library, true, false), (library, Holds(services.Id, library), Holds(server.Id, library)));
            services.Kill();
            Until(() => IsFree(phone.Match.Port));
        }
        finally { services.Kill(); }
    }

    [Fact]
    public void MatchesBeginUnderADebuggerToo()
    {
        var port = Ports.Take();
        using var services = Start(["dotnet", $"{Program}.dll"], port);
        try
        {
            var member = SignUp(port, new()).Phone;
            var (device, id) = ("", "");
            member.Do(() => (device, id) = (VellApi.DeviceId, VellApi.UniqueId));
            var phone = new LobbyPhone(clock, static name => new(name), 1, port, device, id);
            phone.Queue(new CustomDynamicData(Regular.Seats, 2));
            Until(() => phone.IsInMatch);
        }
        finally { services.Kill(); }
    }

    static void End(Process program)
    {
        const int terminate = 15;
        Assert.Equal(0, kill(program.Id, terminate));
        Assert.True(program.WaitForExit(longest));
    }

    [DllImport("libc")]
    static extern int kill(int program, int signal);

    [Fact]
    public void EndingServicesTellTheirPhonesAndCloseTheirData()
    {
        var port = Ports.Take();
        using var services = Start(port);
        try
        {
            var member = SignUp(port, new()).Phone;
            var (device, id) = ("", "");
            member.Do(() => (device, id) = (VellApi.DeviceId, VellApi.UniqueId));
            var phone = new LobbyPhone(clock, static name => new(name), 1, port, device, id);
            phone.Queue();
            Until(() => phone.IsQueued);
            End(services);
            Assert.Equal(0, services.ExitCode);
            // By itself it would need some seconds to notice.
            clock.Run(.5);
            Assert.False(phone.IsQueued);
            // An open database has more files.
            Assert.Equal(["tarnwick.db"], Directory.GetFiles(Path.Combine(folder.FullName, "tarnwick/services"), "*.db*").Select(Path.GetFileName));
        }
        finally { services.Kill(); }
    }

    [Fact]
    public void APlayerSeesTheDoorAloneAndAtAFriends()
    {
        var port = Ports.Take();
        using var services = Start(port);
        try
        {
            foreach (var arguments in (string[][])[[], ["--balancer", $"127.0.0.1:{port}"]])
            {
                using var phone = Process.Start(new ProcessStartInfo(Program, arguments)
                {
                    RedirectStandardOutput = true,
                    Environment =
                    {
                        ["XDG_DATA_HOME"] = folder.CreateSubdirectory($"phone {arguments.Length}").FullName, ["SDL_VIDEO_DRIVER"] = "dummy",
                        // The player's proxy knows no way back to this machine.
                        ["http_proxy"] = "http://127.0.0.1:9",
                    },
                })!;
                using var limit = new CancellationTokenSource(longest);
                using var end = limit.Token.Register(phone.Kill);
                var said = new List<string>();
                do said.Add(phone.StandardOutput.ReadLine() ?? "It ended.");
                while (said[^1] != "It ended." && !said[^1].StartsWith("First sight: Door", StringComparison.Ordinal));
                Assert.True(said[^1] != "It ended.", string.Join('\n', said));
                End(phone);
            }
        }
        finally { services.Kill(); }
    }

    /// <summary>Two instances with the same data or the same port would disturb each other.</summary>
    [Fact]
    public void ASecondStartIsRefusedWithAClearMessage()
    {
        var port = Ports.Take();
        using var services = Start(port);
        try
        {
            (string Home, int Port, string Word)[] starts =
            [
                (folder.FullName, Ports.Take(), "already running"), (folder.CreateSubdirectory("other").FullName, port, "is used"),
            ];
            foreach (var (home, wish, word) in starts)
            {
                using var second = Process.Start(new ProcessStartInfo(Program, ["--services", "--port", $"{wish}"])
                {
                    RedirectStandardError = true, RedirectStandardOutput = true, Environment = { ["XDG_DATA_HOME"] = home },
                })!;
                Assert.Contains(word, second.StandardError.ReadToEnd());
                Assert.True(second.WaitForExit(longest));
                Assert.Equal(1, second.ExitCode);
            }
        }
        finally { services.Kill(); }
    }

    /// <summary>They would seem to run, and let in everybody.</summary>
    [Fact]
    public void ServicesThatCantUseTheirDataSaySoAndEnd()
    {
        File.WriteAllText(Path.Combine(folder.CreateSubdirectory("damaged/tarnwick/services").FullName, "tarnwick.db"), "no database");
        File.WriteAllText(Path.Combine(folder.CreateSubdirectory("closed").FullName, "tarnwick"), "no folder");
        foreach (var (home, word) in ((string, string)[])[("damaged", "accounts can't be opened"), ("closed", "Nothing can be written")])
        {
            using var services = Process.Start(new ProcessStartInfo(Program, ["--services", "--port", $"{Ports.Take()}"])
            {
                RedirectStandardError = true, RedirectStandardOutput = true, Environment = { ["XDG_DATA_HOME"] = Path.Combine(folder.FullName, home) },
            })!;
            using var limit = new CancellationTokenSource(longest);
            using var end = limit.Token.Register(services.Kill);
            Assert.Contains(word, services.StandardError.ReadToEnd());
            Assert.DoesNotContain("Friends join", services.StandardOutput.ReadToEnd());
            services.WaitForExit();
            Assert.Equal(1, services.ExitCode);
        }
    }

    /// <summary>The friend uses another address of this machine, and his network lets only web pages through.</summary>
    [Fact]
    public void AFriendJoinsOverEncryptedWebSockets()
    {
        var (port, file) = (Ports.Take(), Path.Combine(folder.FullName, "cert"));
        using var certificate = Certificates.Own();
        File.WriteAllBytes($"{file}.pfx", certificate.Export(X509ContentType.Pfx, "گل"));
        File.WriteAllText($"{file}.json", JsonSerializer.Serialize(new { path = $"{file}.pfx", password = "گل" }));
        using var services = Start(port, ("TARNWICK_WEB_SOCKETS", "1"), ("TARNWICK_CERTIFICATE", $"{file}.json"));
        try
        {
            Assert.Contains($"Friends join with --balancer wss://localhost:{port}", greeting);
            var (device, id) = ("", "");
            SignUp(port, new(), "127.0.0.2").Phone.Do(() => (device, id) = (VellApi.DeviceId, VellApi.UniqueId));
            GameProcess Make(string name)
            {
                var process = new GameProcess(name);
                process.Use<INetwork>(new WebSocketNetwork(isSecure: true, certificate));
                return process;
            }
            var friend = new LobbyPhone(clock, Make, 1, port, device, id) { Host = "127.0.0.2" };
            friend.Queue(new CustomDynamicData(Regular.Seats, 4));
            Until(() => friend.IsInMatch);
            Assert.Equal("127.0.0.2", friend.Match!.Ip);
        }
        finally { services.Kill(); }
    }

    /// <summary>Signs up a phone with the real client, over the real web.</summary>
    (GameProcess Phone, VellTryToTutorialSignupJobCallback Joined) SignUp(int port, StringBuilder said, string host = "127.0.0.1")
    {
        var phone = new GameProcess("phone");
        phone.Log.Written.Add(entry => said.AppendLine(entry.Text));
        clock.Add(phone);
        phone.Do(() =>
        {
            phone.Scenes.Kept.Add(new SceneObject("Blackboard") { Components = [new PublicData { dataHandler = new([new("ReleaseStore", "house")]) }] });
            MasterJobManager.Init();
            DataBaseManager.Setup(DataFile.Read<DataBaseUrls>("backend")! with { BaseUrl = $"http://{host}:{port}/api/" });
            VellApi.Initialize();
        });
        var joined = clock.Await(phone, () => VellApi.TryToTutorialSignup(Knock(phone, "-1"), 20, "Female"));
        Assert.True(joined.Success);
        return (phone, joined);
    }

    string Knock(GameProcess phone, string key) => clock.Await(phone, () => VellApi.KnockKnock(key)).DeviceStatusInfo!.RequestKey;

    [Fact]
    public void SigningUpAndInLogsNoSecrets()
    {
        var port = Ports.Take();
        using var services = Start(port);
        try
        {
            var said = new StringBuilder();
            var (phone, joined) = SignUp(port, said);
            Assert.True(clock.Await(phone, () => VellApi.DirectSignin(Knock(phone, joined.AuthKey), joined.AuthKey)).Success);
            var profile = clock.Await(phone, VellApi.SyncProfile).ProfileInfo!.Display;
            Assert.Equal((true, 200, 20), (profile.DisplayName.StartsWith("مهمان ", StringComparison.Ordinal), profile.Gold, profile.Gem));
            Assert.Empty(clock.Await(phone, () => VellApi.SyncMatchHistory(0, 10)).MatchHistoryInfos);

            var times = Enumerable.Range(0, 200).Select(_ =>
            {
                var watch = Stopwatch.StartNew();
                clock.Await(phone, VellApi.SyncProfile);
                return watch.Elapsed.TotalMilliseconds;
            }).Order().ToArray();
            // Other tests slow some requests down: the fastest ones show the real time.
            Assert.InRange(times[10], 0, 30);
            TestContext.Current.TestOutputHelper?.WriteLine($"A request takes {times[100]:0.00} ms.");
            End(services);
            said.Append(services.StandardOutput.ReadToEnd());
            foreach (var secret in (string[])[phone.The<Device>().Id, joined.AuthKey, profile.SocialKey]) Assert.DoesNotContain(secret, said.ToString());
        }
        finally { services.Kill(); }
    }
}
