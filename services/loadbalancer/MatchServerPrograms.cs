using System.Diagnostics;
using System.Security.Cryptography;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Tarnwick.Services;

/// <summary>Runs match servers as separate programs: usually this same one, with the match's description as its argument.</summary>
public sealed class MatchServerPrograms(string program, ServicePorts ports) : IMatchServers
{
    /// <summary>Environment variable with the moderators' password, because everybody on the machine can read arguments.</summary>
    public const string PassSetting = "TARNWICK_WATCHMAN_PASS";

    /// <summary>Environment variable with the players' device ids, which must not be in the arguments either.</summary>
    const string DevicesSetting = "TARNWICK_DEVICES";

    /// <summary>Begins the environment variables with the players' looks, one for each. Windows limits the length of arguments and of each variable.</summary>
    const string LookSetting = "TARNWICK_LOOK_";

    /// <summary>Outfits are JSON themselves; fully escaped they would be too long for an environment variable.</summary>
    static readonly JsonSerializerOptions brief = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    readonly List<Server> running = [];

    public IMatchServer Start(MatchData match)
    {
        foreach (var gone in running.Where(static server => server.HasEnded).ToArray())
        {
            ports.Return(gone.Port);
            ports.Return(gone.VoicePort);
            running.Remove(gone);
        }
        var (port, voicePort) = (ports.TakeForMatch(), ports.TakeForMatch());
        var start = StartInfo(program, match with { Port = port, VoicePort = voicePort, deviceIds = [], WatchMenDeviceIds = [] });
        start.RedirectStandardInput = true;
        start.Environment[Leash.Name] = "1";
        start.Environment[PassSetting] = match.WatchManPass;
        start.Environment[DevicesSetting] = JsonSerializer.Serialize<string[][]>([match.deviceIds, match.WatchMenDeviceIds]);
        foreach (var (at, look) in match.Looks.Index()) start.Environment[$"{LookSetting}{at}"] = JsonSerializer.Serialize(look, brief);
        var (process, news) = (Process.Start(start)!, new MatchServerNews());
        process.OutputDataReceived += (_, line) => news.Read(line.Data);
        process.BeginOutputReadLine();
        running.Add(new(port, voicePort, process, news));
        return running[^1];
    }

    /// <summary>Adds the data from the environment variables to a match's description.</summary>
    public static MatchData Complete(MatchData match)
    {
        static string Told(string name) => Environment.GetEnvironmentVariable(name) ?? "";
        var looks = new Dictionary<string, PlayerLook>();
        while (Told($"{LookSetting}{looks.Count}") is { Length: > 0 } told && JsonSerializer.Deserialize<KeyValuePair<string, PlayerLook>>(told) is var (player, look))
            looks.Add(player, look);
        match = match with { WatchManPass = Told(PassSetting), Looks = looks };
        return Told(DevicesSetting) is { Length: > 0 } devices && JsonSerializer.Deserialize<string[][]>(devices) is [var players, var watchMen]
            ? match with { deviceIds = players, WatchMenDeviceIds = watchMen }
            : match;
    }

    /// <summary>
    /// How a match server is started. Tiered compilation is off, because it would cost more than the match itself. Debuggers run this program by dotnet,
    /// which must be told what to run.
    /// </summary>
    public static ProcessStartInfo StartInfo(string program, MatchData match) => new(program,
        Path.GetFileNameWithoutExtension(program) == "dotnet" ? [Environment.GetCommandLineArgs()[0], match.Write()] : [match.Write()])
    {
        RedirectStandardOutput = true, CreateNoWindow = true, Environment = { ["DOTNET_TieredCompilation"] = "0" },
    };

    /// <summary>A free port that the system never assigns by itself, because the program that will listen there may start slowly.</summary>
    public static int FreePort()
    {
        while (true)
            if (2 * RandomNumberGenerator.GetInt32(5_000, 15_000) is var port && ServicePorts.IsFree(port)) return port;
    }

    sealed class Server(int port, int voicePort, Process process, MatchServerNews news) : IMatchServer
    {
        public int Port => port;
        public int VoicePort => voicePort;
        public bool Listens => news.Listens;
        public MatchOutcome? Outcome => news.Outcome;
        public bool HasSeen(string uniqId) => news.HasSeen(uniqId);
        public bool IsThere(string uniqId) => news.IsThere(uniqId);

        // The last output may arrive after the process has ended.
        public bool HasEnded => process.HasExited && news.IsOver;

        /// <summary>Closes the program's input, which ends it. If it hangs, it is killed.</summary>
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
