using Concentus;
using Tarnwick.Voice;

namespace Tarnwick.Match.Systems;

/// <summary>Records what a player says in a turn, as the compressed frames that arrive. They are decoded only for a report.</summary>
public sealed class AudioRenderer
{
    const int FrameSamples = Sound.Rate / 50;

    /// <summary>Frames decoded in one go. More would delay everybody's voice.</summary>
    const int AtOnce = 250;

    /// <summary>Frames by which a number may differ from the clock.</summary>
    const int MostApart = 250;

    /// <summary>Frames by their place in the turn, which is the time when they were spoken.</summary>
    readonly Dictionary<int, byte[]> frames = [];
    double startTime;

    /// <summary>The phone's number for the beginning of the turn.</summary>
    long? firstNumber;

    public bool Rendering { get; private set; }

    public bool ThereIsData => frames.Count > 0;

    /// <summary>Starts a new recording and discards the last one.</summary>
    public void StartRecord()
    {
        frames.Clear();
        Rendering = true;
        startTime = GameProcess.Current.Time;
        firstNumber = null;
    }

    public void EndRecord() => Rendering = false;

    public void Add(int number, byte[] speech)
    {
        if (!Rendering) return;
        var now = (int)((GameProcess.Current.Time - startTime) * 50);
        // Frame numbers come from the phone. One that returns during the turn counts from the beginning.
        if (firstNumber is not { } first || Math.Abs(number - first - now) > MostApart) firstNumber = first = number - now;
        frames[(int)(number - first)] = speech;
    }

    /// <summary>Writes the recording to a file. A failure is logged and returns false.</summary>
    public async Task<bool> Save(string filename)
    {
        var process = GameProcess.Current;
        if (!ThereIsData)
        {
            process.Log.Warning("AudioRenderer", "There is no audio data to save!");
            return false;
        }
        if (File.Exists(filename)) process.Log.Warning("AudioRenderer", $"Overwriting {filename}...");
        try
        {
            var samples = await Decode(frames.ToDictionary());
            await process.Outside(() => File.WriteAllBytesAsync(filename, Wav.Write(samples, Sound.Rate)));
            process.Log.Info("AudioRenderer", $"Finished saving to {filename}.");
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            process.Log.Error($"Recording {filename}", e);
            return false;
        }
    }

    static async Task<float[]> Decode(Dictionary<int, byte[]> frames)
    {
        var (from, to) = (frames.Keys.Min(), frames.Keys.Max());
        var samples = new float[(to - from + 1) * FrameSamples];
        var decoder = VoiceCodec.Decoder(Sound.Rate);
        for (var i = from; i <= to; i++)
        {
            // A lost frame has a copy in the next one. Otherwise a missing frame was silence.
            var isCopy = !frames.TryGetValue(i, out var speech) && frames.TryGetValue(i + 1, out speech);
            if (speech is not null)
                try { decoder.Decode(speech, samples.AsSpan((i - from) * FrameSamples, FrameSamples), FrameSamples, isCopy); }
                catch (OpusException) { }
            if ((i - from) % AtOnce == AtOnce - 1) await Wait.NextFrame();
        }
        return samples;
    }
}
