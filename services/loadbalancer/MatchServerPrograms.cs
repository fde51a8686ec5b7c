using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text.Json;

namespace Tarnwick.Services;

/// <summary>Match servers as programs of their own: usually this same one, with the match's description as its argument.</summary>
public sealed class MatchServerPrograms(string program) : IMatchServers
{
    /// <summary>The line by which such a program says that phones can join.</summary>
    public const string Listens = "The match server listens.";

    /// <summary>Begins a line that names somebody who has come.</summary>
    public const string Came = "Came: ";

    /// <summary>Tells such a program the pass of those who may watch: its arguments can be read by everybody on the machine.</summary>
    public const string PassSetting = "TARNWICK_WATCHMAN_PASS";

    /// <summary>The same for the devices by which players prove who they are, also to the web API.</summary>
    const string DevicesSetting = "TARNWICK_DEVICES";

    public IMatchServer Start(MatchData match)
    {
        var (port, voicePort) = (FreePort(), FreePort());
        var start = How(program, match with { Port = port, VoicePort = voicePort, deviceIds = [], WatchMenDeviceIds = [] });
        start.RedirectStandardInput = true;
        start.Environment[Leash.Name] = "1";
        start.Environment[PassSetting] = match.WatchManPass;
        start.Environment[DevicesSetting] = JsonSerializer.Serialize<string[][]>([match.deviceIds, match.WatchMenDeviceIds]);
        return new Server(port, voicePort, Process.Start(start)!);
    }

    /// <summary>The description together with what such a program was told beside it.</summary>
    public static MatchData Complete(MatchData match)
    {
        static string Told(string name) => Environment.GetEnvironmentVariable(name) ?? "";
        match = match with { WatchManPass = Told(PassSetting) };
        return Told(DevicesSetting) is { Length: > 0 } devices && JsonSerializer.Deserialize<string[][]>(devices) is [var players, var watchMen]
            ? match with { deviceIds = players, WatchMenDeviceIds = watchMen }
            : match;
    }

    /// <summary>How such a program is started. Compiling its code anew to make it faster would cost more than its match.</summary>
    public static ProcessStartInfo How(string program, MatchData match) => new(program, [match.Write()])
    {
        RedirectStandardOutput = true, Environment = { ["DOTNET_TieredCompilation"] = "0" },
    };

    /// <summary>
    /// A port that nobody uses at the moment, neither for UDP nor for TCP, and that the system gives to nobody by itself: who is to
    /// listen there may need a while to begin. It is even: the one above is for its web sockets.
    /// </summary>
    public static int FreePort()
    {
        for (var tries = 1; ; tries++)
        {
            var port = 2 * RandomNumberGenerator.GetInt32(5_000, 15_000);
            using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
            using var other = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
            using var above = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
            try
            {
                socket.Bind(new IPEndPoint(IPAddress.Any, port));
                other.Bind(new IPEndPoint(IPAddress.Any, port));
                above.Bind(new IPEndPoint(IPAddress.Any, port + WebSocketNetwork.Above));
                return port;
            }
            catch (SocketException) when (tries < 100) { }
        }
    }

    sealed class Server : IMatchServer
    {
        readonly Process process;
        volatile bool listens, isSilent;
        volatile MatchOutcome? outcome;
        readonly ConcurrentDictionary<string, bool> visitors = new();

        public Server(int port, int voicePort, Process process)
        {
            (Port, VoicePort, this.process) = (port, voicePort, process);
            process.OutputDataReceived += (_, line) => Hear(line.Data);
            process.BeginOutputReadLine();
        }

        public int Port { get; }
        public int VoicePort { get; }
        public bool Listens => listens;
        public MatchOutcome? Outcome => outcome;
        public bool HasSeen(string uniqId) => visitors.ContainsKey(uniqId);

        // What it said last may arrive after its end.
        public bool HasEnded => process.HasExited && isSilent;

        void Hear(string? line)
        {
            if (line is null) isSilent = true;
            else if (line == MatchServerPrograms.Listens) listens = true;
            else if (line.StartsWith(Came, StringComparison.Ordinal)) visitors[line[Came.Length..]] = true;
            else outcome ??= MatchOutcome.Read(line);
        }

        /// <summary>It ends with its input. Nobody waits for one that hangs.</summary>
        public void End()
        {
            process.StandardInput.Close();
            new Thread(() =>
            {
                if (!process.WaitForExit(TimeSpan.FromSeconds(2))) process.Kill();
            }).Start();
        }
    }
}
