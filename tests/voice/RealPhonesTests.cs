using System.Diagnostics;
using System.Runtime.InteropServices;
using Tarnwick.Devtools;
using Tarnwick.Scenes;

namespace Tarnwick.Tests.Voice;

/// <summary>Two programs and a server talk over the machine's own network, with files as microphones and speakers.</summary>
public sealed class RealPhonesTests : IDisposable
{
    const int FileRate = 44100;

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();
    readonly List<Process> phones = [];

    public void Dispose()
    {
        foreach (var phone in phones)
        {
            phone.Kill();
            phone.WaitForExit();
            phone.Dispose();
        }
        folder.Delete(recursive: true);
    }

    string FileOf(string phone, string what) => Path.Combine(folder.FullName, $"{phone}.{what}");

    void Start(MatchData match, string id, int hertz)
    {
        // In bursts, because a steady tone is removed as noise.
        var says = Enumerable.Range(0, FileRate * 30).Select(i => i / (FileRate / 5) % 2 * .3f * MathF.Sin(MathF.Tau * i * hertz / FileRate)).ToArray();
        File.WriteAllBytes(FileOf(id, "says"), MemoryMarshal.AsBytes(says.AsSpan()));
        phones.Add(Process.Start(new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "tarnwick"), [PhoneAtMatch.Argument, match.Write(), id])
        {
            RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true,
            Environment =
            {
                [Leash.Name] = "1",
                ["SDL_AUDIO_DRIVER"] = "disk",
                ["SDL_AUDIO_DISK_INPUT_FILE"] = FileOf(id, "says"),
                ["SDL_AUDIO_DISK_OUTPUT_FILE"] = FileOf(id, "hears"),
            },
        })!);
    }

    /// <summary>Loudness of a tone in the last half second that a phone has played.</summary>
    double Hears(string phone, int hertz)
    {
        if (!File.Exists(FileOf(phone, "hears"))) return 0;
        using var file = new FileStream(FileOf(phone, "hears"), FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        var bytes = new byte[Sound.Rate * 4];
        if (file.Length < bytes.Length) return 0;
        file.Position = (file.Length - bytes.Length) / 8 * 8;
        file.ReadExactly(bytes);
        return Tones.Loudness(Speech.Mono(MemoryMarshal.Cast<byte, float>(bytes).ToArray()), hertz);
    }

    [Fact]
    public void RealPhonesHearTheCurrentSpeaker()
    {
        var match = new MatchData
        {
            MatchId = "real", SetupName = "Classic", Port = Ports.Take(), VoicePort = Ports.Take(),
            PlayersCount = 2, MaxPlayer = 2, UniqIds = ["a", "b"], DisplayNames = ["a", "b"], deviceIds = ["a", "b"],
        };
        var server = new GameProcess("server");
        MatchServer.Begin(server, match);
        Start(match, "a", 600);
        Start(match, "b", 900);

        var watch = Stopwatch.StartNew();
        bool Until(Func<bool> test)
        {
            for (var end = watch.Elapsed.TotalSeconds + 30; !test(); Thread.Sleep(5))
            {
                if (watch.Elapsed.TotalSeconds > end) return false;
                server.Step(watch.Elapsed.Ticks);
            }
            return true;
        }

        MasterWorkerVoiceNetwork? voices = null;
        Assert.True(Until(() => (voices ??= server.Scenes.Find<MasterWorkerVoiceNetwork>())?.Connections?.Owned.Count() == 2));
        var communication = server.Scenes.Find<MasterWorkerCommunicationLocal>()!;
        GiveWord("a");
        Assert.True(Until(() => Hears("b", 600) > .03));
        Assert.Equal(0, Hears("a", 900), .001);
        GiveWord("b");
        Assert.True(Until(() => Hears("a", 900) > .03 && Hears("b", 600) < .001));

        void GiveWord(string id) => server.Do(() =>
        {
            communication.SetEnableAllIo(deaf: false, mute: true);
            communication.Of(id)!.Change(mute: false);
        });
        server.Run(server.Scenes.Close);
    }
}
