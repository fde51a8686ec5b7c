using Concentus;

namespace Tarnwick.Voice;

/// <summary>
/// Lets one speaker be heard: puts his frames in order, and mends what is missing once it can't be waited for any longer.
/// </summary>
public sealed class VoiceEar(AudioStream stream)
{
    /// <summary>Frames between the first and the last in hand: more than a second's worth is another story.</summary>
    const int Most = 50;

    /// <summary>Seconds of sound that must be left for a late frame to be waited for.</summary>
    const double Patience = 0.03;

    /// <summary>Seconds of sound that are more than late frames ask for.</summary>
    const double Plenty = 0.08;

    /// <summary>Seconds after the last frame for which he still counts as speaking.</summary>
    const double Pause = 0.3;

    readonly PriorityQueue<byte[], int> arrived = new();
    readonly float[] samples = new float[VoiceCodec.FrameSamples];
    IOpusDecoder? decoder;
    int next;
    float loud;
    double heard = double.NegativeInfinity;

    public bool Speaks => GameProcess.Current.Time - heard < Pause;

    public void Hear(int number, ReadOnlySpan<byte> speech)
    {
        heard = GameProcess.Current.Time;
        // Where nobody listens, as on the phone of a scripted guest, decoding would be wasted.
        if (!GameProcess.Current.The<Sound>().IsHeard) return;
        // His phone was restarted, and counts anew.
        if (number < next - Most) Forget();
        if (number >= next && arrived.Count < Most) arrived.Enqueue(speech.ToArray(), number);
    }

    void Forget()
    {
        arrived.Clear();
        next = 0;
    }

    public void Close() => stream.Destroy();

    /// <summary>Plays what is due.</summary>
    public void Update()
    {
        while (arrived.TryPeek(out var speech, out var number))
        {
            var missing = number - next;
            // After a pause there is nothing to mend.
            if (missing is > 0 and < Most && stream.Waiting is > 0 and var left)
            {
                if (left > Patience) return;
                if (missing == 1) Play(speech, asCopy: true);
                else Play([], asCopy: false);
                next++;
                continue;
            }
            arrived.Dequeue();
            if (missing < 0) continue;
            Play(speech, asCopy: false);
            next = number + 1;
        }
    }

    /// <param name="asCopy">Plays the frame before this one, from the copy that came with it.</param>
    void Play(byte[] speech, bool asCopy)
    {
        decoder ??= VoiceCodec.Decoder(VoiceCodec.Rate);
        try { decoder.Decode(speech, samples, samples.Length, asCopy); }
        catch (OpusException)
        {
            // A relay passes on unopened what a changed phone sends.
            Array.Clear(samples);
        }
        var power = 0f;
        foreach (var sample in samples) power += sample * sample;
        loud = Math.Max(power, loud * .99f);
        // More waits than need be: nobody misses a moment of silence, and all that follows comes sooner.
        if (stream.Waiting <= Plenty || power > loud / 20) stream.Push(samples);
    }
}
