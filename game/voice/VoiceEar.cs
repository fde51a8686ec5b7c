using Concentus;

namespace Tarnwick.Voice;

/// <summary>Plays one speaker's voice: sorts his frames and replaces those that are missing when they are needed.</summary>
public sealed class VoiceEar(AudioStream stream)
{
    /// <summary>Most frames to keep, about a second. A larger gap in the numbers is a new beginning.</summary>
    const int Most = 50;

    /// <summary>Waits for a late frame while more than these seconds of sound are left to play.</summary>
    const double LeastWaiting = 0.03;

    /// <summary>Seconds of waiting sound that are enough to bridge late frames.</summary>
    const double Plenty = 0.08;

    /// <summary>Seconds without frames after which the speaker counts as silent.</summary>
    const double Pause = 0.3;

    readonly PriorityQueue<byte[], int> arrived = new();
    readonly float[] samples = new float[VoiceCodec.FrameSamples];
    IOpusDecoder? decoder;
    int nextNumber;
    float recentPeak;
    double lastHeard = double.NegativeInfinity;

    public bool Speaks => GameProcess.Current.Time - lastHeard < Pause;

    public void Hear(int number, ReadOnlySpan<byte> speech)
    {
        lastHeard = GameProcess.Current.Time;
        // Without a loudspeaker, as on the phone of a scripted guest, decoding is a waste.
        if (!GameProcess.Current.The<Sound>().IsHeard) return;
        // The speaker's phone was restarted and counts from the beginning.
        if (number < nextNumber - Most) Forget();
        if (number >= nextNumber && arrived.Count < Most) arrived.Enqueue(speech.ToArray(), number);
    }

    void Forget()
    {
        arrived.Clear();
        nextNumber = 0;
    }

    public void Close() => stream.Destroy();

    /// <summary>Passes on the frames that are due.</summary>
    public void Update()
    {
        while (arrived.TryPeek(out var speech, out var number))
        {
            var missing = number - nextNumber;
            // Replaces missing frames, except after a pause, when there is nothing to bridge.
            if (missing is > 0 and < Most && stream.Waiting is > 0 and var left)
            {
                if (left > LeastWaiting) return;
                if (missing == 1) Play(speech, asCopy: true);
                else Play([], asCopy: false);
                nextNumber++;
                continue;
            }
            arrived.Dequeue();
            if (missing < 0) continue;
            Play(speech, asCopy: false);
            nextNumber = number + 1;
        }
    }

    /// <param name="asCopy">Plays the previous frame, from the copy in this one.</param>
    void Play(byte[] speech, bool asCopy)
    {
        decoder ??= VoiceCodec.Decoder(VoiceCodec.Rate);
        try { decoder.Decode(speech, samples, samples.Length, asCopy); }
        catch (OpusException)
        {
            // The relay doesn't check frames, so a manipulated phone can send anything.
            Array.Clear(samples);
        }
        var power = 0f;
        foreach (var sample in samples) power += sample * sample;
        recentPeak = Math.Max(power, recentPeak * .99f);
        // Drops silence while too much sound is waiting, to reduce the delay.
        if (stream.Waiting <= Plenty || power > recentPeak / 20) stream.Push(samples);
    }
}
