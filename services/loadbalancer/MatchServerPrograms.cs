using System.Diagnostics;
using System.Security.Cryptography;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Tarnwick.Services;

/// <summary>Match servers as programs of their own: usually this same one, with the match's description as its argument.</summary>
public sealed class MatchServerPrograms(string program, ServicePorts ports) : IMatchServers
{
    /// <summary>Tells such a program the pass of those who may watch: its arguments can be read by everybody on the machine.</summary>
    public const string PassSetting = "TARNWICK_WATCHMAN_PASS";

    /// <summary>The players' device ids, which must not stand in a command line.</summary>
    const string DevicesSetting = "TARNWICK_DEVICES";

    /// <summary>The players' looks, beside the match's description.</summary>
    const string LooksSetting = "TARNWICK_LOOKS";

    /// <summary>Outfits are JSON themselves: escaped in full they would be too long for a setting.</summary>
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
        var (port, voicePort) = (ports.Take(), ports.Take());
        var start = How(program, match with { Port = port, VoicePort = voicePort, deviceIds = [], WatchMenDeviceIds = [] });
        start.RedirectStandardInput = true;
        start.Environment[Leash.Name] = "1";
        start.Environment[PassSetting] = match.WatchManPass;
        start.Environment[DevicesSetting] = JsonSerializer.Serialize<string[][]>([match.deviceIds, match.WatchMenDeviceIds]);
        start.Environment[LooksSetting] = JsonSerializer.Serialize(match.Looks, brief);
        var (process, news) = (Process.Start(start)!, new MatchServerNews());
        process.OutputDataReceived += (_, line) => news.Read(line.Data);
        process.BeginOutputReadLine();
        running.Add(new(port, voicePort, process, news));
        return running[^1];
    }

    /// <summary>The description together with what such a program was told beside it.</summary>
    public static MatchData Complete(MatchData match)
    {
        static string Told(string name) => Environment.GetEnvironmentVariable(name) ?? "";
        match = match with { WatchManPass = Told(PassSetting) };
        if (Told(LooksSetting) is { Length: > 0 } looks) match = match with { Looks = JsonSerializer.Deserialize<Dictionary<string, PlayerLook>>(looks)! };
        return Told(DevicesSetting) is { Length: > 0 } devices && JsonSerializer.Deserialize<string[][]>(devices) is [var players, var watchMen]
            ? match with { deviceIds = players, WatchMenDeviceIds = watchMen }
            : match;
    }

    /// <summary>How a match server is started. Tiered compilation is off: it would cost more than the match.</summary>
    public static ProcessStartInfo How(string program, MatchData match) => new(program, [match.Write()])
    {
        RedirectStandardOutput = true, Environment = { ["DOTNET_TieredCompilation"] = "0" },
    };

    /// <summary>
    /// A port that nobody uses at the moment, and that the system gives to nobody by itself: who is to listen there may need a while to begin.
    /// </summary>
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

        // The last output may arrive after the process has ended.
        public bool HasEnded => process.HasExited && news.IsOver;

        /// <summary>Closes the program's input, which ends it; one that hangs is killed.</summary>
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
